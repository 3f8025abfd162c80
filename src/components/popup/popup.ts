import { make } from '../../platform/dom';
import { type Renderer, withUpkeep, type ZuxNode, ZuxNodeChangeResult } from '../../runtime';
import { getOpenPopup, openPopup } from './open-popups';

/** Where its tag stands a popup has a hidden holder only; its content is made when it is first shown. */
export const popup: Renderer<HTMLElement> = {
  createChildrenNodes(node) {
    getOpenPopup(node)?.moveTo(node);
    if (isWanted(node)) node.createStampedChildren(null, null);
    return true;
  },

  updateChildren(node, change) {
    const isAsked = change.hasChanged('_renderPopup');
    if (isAsked && isWanted(node) && node.getChildren().length === 0) node.createStampedChildren(null, null);
    return isAsked && change.hasChanged('_showPopupAttributes') && change.getSize() === 2
      ? ZuxNodeChangeResult.REFRESH
      : ZuxNodeChangeResult.RERENDER;
  },

  create: withUpkeep(() => make('div', { class: 'popup-holder' }), {
    arrange: (_holder, node) => getOpenPopup(node)?.arrange(),
  }),

  postDisplay(_holder, node) {
    getOpenPopup(node)?.draw();
  },

  refresh(node) {
    if (isWanted(node)) openPopup(node);
  },

  destroy([holder], node) {
    const open = getOpenPopup(node);
    // When the node is only drawn anew, the next holder has come already.
    if (open?.node.element === holder) open.close();
  },
};

/** From the request to show it until it is closed. */
function isWanted(node: ZuxNode): boolean {
  return node.getAttribute('_renderPopup') === true;
}
