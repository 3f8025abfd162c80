/*
 * Draws an empty div that takes up room by its margins, or a bare span when the node isn't
 * rendered.
 */
import { make } from '../../platform/dom';
import { getTextValue, isNodeRendered, type ZuxNode } from '../../runtime';

export function createSpacer(node: ZuxNode): HTMLElement {
  if (!isNodeRendered(node)) return make('span');
  const width = getTextValue(node.getAttribute('width'));
  const height = getTextValue(node.getAttribute('height'));
  const spacer = make('div');
  if (width) {
    spacer.style.display = 'inline-block';
    spacer.style.marginRight = `${width}px`;
  }
  // A width alone also sets a top margin of 0px.
  if (width || height) spacer.style.marginTop = `${height || 0}px`;
  return spacer;
}
