import type { ZuxNode } from '../tree/zux-node';
import { isValueFalse } from '../util/values';

/** Whether the user can see the node, as far as the page's author and the popups decide it. */
export function isNodeRendered(node: ZuxNode): boolean {
  if (!node.isRendered()) {
    return false;
  }
  return node.tag.prefixedName === 'zux:popup'
    ? node.getAttribute('_renderPopup') === true
    : !isValueFalse(node.getAttribute('visible'));
}
