import { make } from '../../platform/dom';
import type { ZuxNode } from '../../runtime';

/** Shows the markup that the page's author wrote; it never holds anything from the model. */
export function createVerbatim(node: ZuxNode): HTMLElement {
  const element = make('div');
  element.innerHTML = node.getTag().getTextContent();
  return element;
}
