import { make } from '../../platform/dom';
import type { ZuxNode } from '../../runtime';

export function createView(node: ZuxNode): HTMLElement {
  return make('div', null, ...node.renderSubNodes());
}
