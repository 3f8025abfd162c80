import { ActionEvent } from '../events/event-objects';
import { resolveEventType } from '../events/event-type';
import { processZuxEvent } from '../events/process-event';
import { findComponent } from './follow-element';
import { onSwipe } from './swipe';
import { onTapHold } from './tap-hold';

/** Turns swipes into component events where the component's tag has a child for them. */
export function enableSwipe(element: HTMLElement, selector?: string): void {
  onSwipe(element, selector, (_event, { swipeType }, swiped) =>
    raiseIfWanted(swiped, swipeType) ? 'consumeSwipe' : undefined,
  );
}

export function enableTapHold(element: HTMLElement, selector?: string): void {
  onTapHold(element, selector, (_event, held) =>
    raiseIfWanted(held, 'tapHold') ? 'consumeTapHold' : undefined,
  );
}

function raiseIfWanted(element: HTMLElement, type: string): boolean {
  const node = findComponent(element);
  const isWanted = node?.tag.children.some((tag) => resolveEventType(tag.getAttribute('type')) === type);
  if (node && isWanted) {
    processZuxEvent(node, type, undefined, undefined, new ActionEvent());
    return true;
  }
  return false;
}
