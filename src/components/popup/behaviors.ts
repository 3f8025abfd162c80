import { getLocalValue } from '../../core';
import { byId, getData } from '../../platform/dom';
import {
  getTextValue,
  log,
  markNodeForUpdate,
  type VisitCallback,
  VisitContext,
  VisitResult,
  type ZuxNode,
  ZuxNodeUpdateArguments,
  type ZuxTag,
} from '../../runtime';
import { getOpenPopup } from './open-popups';

/** How a popup was last asked for. */
export interface ShowPopupAttributes {
  popupId: string;
  /** The id of the element to align with; empty for the page. */
  alignId: string;
  align: string;
  /** Names the popup as long as it has no heading. */
  triggerId: string;
}

export function processShowPopupBehavior(trigger: ZuxNode, behavior: ZuxTag): void {
  const popupId = read(behavior, 'popupId');
  const popup = findNode(trigger, popupId);
  if (!popup) return;
  const request: ShowPopupAttributes = {
    popupId,
    alignId: findNode(trigger, read(behavior, 'alignId'))?.getId() ?? '',
    align: read(behavior, 'align'),
    triggerId: trigger.getId(),
  };
  popup.setAttributeResolvedValue('_showPopupAttributes', request);
  popup.setAttributeResolvedValue('_renderPopup', true);
  popup.setAttributeResolvedValue('_isClosed', false);
  const update = new ZuxNodeUpdateArguments();
  update.setAffectedAttribute(popup, '_showPopupAttributes');
  update.setAffectedAttribute(popup, '_renderPopup');
  markNodeForUpdate(update);
}

export function processClosePopupBehavior(trigger: ZuxNode, behavior: ZuxTag): void {
  const popupId = read(behavior, 'popupId');
  const named = findNode(trigger, popupId);
  const popup = (named && getOpenPopup(named)) ?? findPopupAround(trigger, popupId);
  if (popup) {
    popup.close();
    popup.node.setAttributeResolvedValue('_isClosed', true);
  } else {
    log.debug('No nearest popup found for closing');
  }
}

function findPopupAround(trigger: ZuxNode, popupId: string) {
  const triggerId = trigger.getId();
  log.debug(
    `No element with the closePopupBehavior popupId found: ${popupId} so using the triggerNodeId=${triggerId} instead`,
  );
  const element = byId(triggerId)?.closest('.zux-popup');
  const node = element && getData(element, 'zuxNode');
  return node && getOpenPopup(node);
}

function read(behavior: ZuxTag, name: string): string {
  const text = behavior.getAttribute(name);
  return text ? getTextValue(getLocalValue(text)) : '';
}

/**
 * The node with this id: in a list each row has one, and that of the trigger's own row counts. So each step looks
 * through what stands in the same row, and only the last one through the whole page.
 */
function findNode(trigger: ZuxNode, id: string): ZuxNode | null {
  if (!id) return null;
  let found: ZuxNode | null = null;
  const context = new VisitContext();
  const check: VisitCallback = (_context, node) => {
    if (node.getAttribute('id') !== id) return VisitResult.ACCEPT;
    found = node;
    return VisitResult.COMPLETE;
  };
  let node = trigger;
  for (let parent = node.getParent(); parent && !found; parent = node.getParent()) {
    parent.visitStampedChildren(node.getStampKey(), null, null, context, check);
    node = parent;
  }
  if (!found) node.visit(context, check);
  return found;
}
