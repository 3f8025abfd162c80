import type { HyvKeyboardEvent } from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import { getPageRelativePosition } from '../document-utils';
import { HyvSvgKeyboardEvent } from './keyboard-event';
import { HyvSvgMouseEvent } from './mouse-event';
import { createMouseEvent } from './synthetic';
import { HyvSvgTouchEvent } from './touch-event';

export type HyvSvgEvent = HyvSvgMouseEvent | HyvSvgTouchEvent | HyvSvgKeyboardEvent;

/**
 * The logical event for a native one. All that a mouse event passes in a drawing get the same, so that each listener
 * sees what those before it have left there.
 */
export function newEvent(native: Event, context: HyvContext): HyvSvgEvent {
  if (native.type.startsWith('touch')) {
    return new HyvSvgTouchEvent(native as TouchEvent, context);
  }
  if (native.type === 'keydown' || native.type === 'keyup') {
    return new HyvSvgKeyboardEvent(native as KeyboardEvent);
  }
  if (context.__lastMouseEvent?.native !== native) {
    context.__lastMouseEvent = { native, event: new HyvSvgMouseEvent(native as MouseEvent) };
  }
  return context.__lastMouseEvent.event as HyvSvgMouseEvent;
}

/** What a key does at a place of the stage as if it were done with the mouse there; nothing is dispatched. */
export function generateMouseEventFromKeyboardEvent(
  key: HyvKeyboardEvent,
  context: HyvContext,
  type: string,
  stage: HyvDisplayable,
  x: number,
  y: number,
): HyvSvgMouseEvent {
  const { ctrlKey, altKey, shiftKey } = key;
  const place = getPageRelativePosition(stage, x, y);
  const native = createMouseEvent(type, place, { ctrlKey, altKey, shiftKey });
  const event = newEvent(native, context) as HyvSvgMouseEvent;
  event.target = key.target;
  return event;
}
