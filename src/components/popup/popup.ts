import { make } from '../../platform/dom';
import { type Renderer, type ZuxNode, ZuxNodeChangeResult } from '../../runtime';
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

  create(node) {
    const holder = make('div', { class: 'popup-holder' });
    const open = getOpenPopup(node);
    if (open) open.holder = holder;
    return holder;
  },

  postDisplay(_holder, node) {
    getOpenPopup(node)?.draw();
  },

  arrange: (_holder, node) => getOpenPopup(node)?.arrange(),

  refresh(node) {
    if (isWanted(node)) openPopup(node);
  },

  destroy([holder], node) {
    const open = getOpenPopup(node);
    // When the node is only drawn anew, the next holder has come already.
    if (open?.holder === holder) open.close();
  },
};

/** From the request to show it until it is closed. */
function isWanted(node: ZuxNode): boolean {
  return node.getAttribute('_renderPopup') === true;
}
