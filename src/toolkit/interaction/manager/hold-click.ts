import type { HyvDisplayable } from '../../display/displayable';
import type { MouseInput } from '../input';
import type { HyvEventManager } from './event-manager';
import { getItems, propagate } from './propagate';

const DOUBLE_CLICK_DELAY = 250;

export interface HeldClick {
  event: MouseInput;
  timer: ReturnType<typeof setTimeout>;
}

/** A click that may be the first half of a double click waits. The next one at the same place is the second half. */
export function holdClick(manager: HyvEventManager, event: MouseInput): void {
  const held = manager.heldClick?.event;
  if (held?.pageX !== event.pageX || held.pageY !== event.pageY) {
    deliverHeldClick(manager);
    const timer = setTimeout(() => deliverHeldClick(manager), DOUBLE_CLICK_DELAY);
    manager.heldClick = { event, timer };
  }
}

function deliverHeldClick(manager: HyvEventManager): void {
  const held = manager.heldClick;
  dropHeldClick(manager);
  if (held) {
    propagate(manager, held.event, manager.OnClick);
  }
}

export function dropHeldClick(manager: HyvEventManager): void {
  clearTimeout(manager.heldClick?.timer);
  manager.heldClick = undefined;
}

/** The innermost item decides, unless the event passes on to those around it. */
export function isDoubleClickable(manager: HyvEventManager, target: HyvDisplayable | null): boolean {
  for (const [shape, item] of getItems(manager, target)) {
    if (item.isDoubleClickable?.()) {
      return true;
    }
    if (!manager.IsPropagationEnabled('dblclick', null, shape)) {
      return false;
    }
  }
  return false;
}
