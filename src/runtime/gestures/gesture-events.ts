import { type ElementSet, getData } from '../../platform/dom';
import { ActionEvent } from '../events/event-objects';
import { resolveEventType } from '../events/event-type';
import { processZuxEvent } from '../events/process-event';

/** Turns swipes into component events where the component's tag has a child for them. */
export function enableSwipe(elements: ElementSet, selector?: string | null): void {
  elements.swipe(selector, (_event, { swipeType }, element) =>
    raiseIfWanted(element, swipeType) ? 'consumeSwipe' : undefined,
  );
}

export function enableTapHold(elements: ElementSet, selector?: string | null): void {
  elements.tapHold(selector, (_event, element) =>
    raiseIfWanted(element, 'tapHold') ? 'consumeTapHold' : undefined,
  );
}

function raiseIfWanted(element: HTMLElement, type: string): boolean {
  const node = getData(element, 'zuxNode');
  const isWanted = node?.tag.children.some((tag) => resolveEventType(tag.getAttribute('type')) === type);
  if (node && isWanted) {
    processZuxEvent(node, type, undefined, undefined, new ActionEvent());
    return true;
  }
  return false;
}
