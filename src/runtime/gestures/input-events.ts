import { listen } from '../../platform/dom';
import { dropDrags } from './pending';

export function hasTouch(): boolean {
  return 'ontouchstart' in window;
}

/** The events of one press: by finger where there is touch, else by mouse. */
export function inputEvents(): { start: string; move: string; end: string } {
  return zux.hasTouch()
    ? { start: 'touchstart', move: 'touchmove', end: 'touchend' }
    : { start: 'mousedown', move: 'mousemove', end: 'mouseup' };
}

/**
 * Hears of the end of a touch or press on the target, also when that has left the page by then, or when the web view
 * takes the touch away to scroll. Some web views go on sending touch events then, and cancel only the pointer.
 */
export function whenTouchEnds(target: EventTarget, callback: (event: Event) => void): void {
  const touch = new AbortController();
  const finish = (event: Event) => {
    touch.abort();
    callback(event);
  };
  const { end } = inputEvents();
  for (const type of [end, 'touchcancel', 'pointercancel']) {
    listen(target, type, finish, touch.signal);
  }
  if (end === 'mouseup') {
    // Unlike a finger, a mouse is let go on what has come instead. What one within has taken isn't for those around it.
    const letGo = (event: Event) => {
      if (!(target as Node).isConnected && !event.cancelBubble) {
        finish(event);
        if (event.cancelBubble) {
          // Who follows a drag won't hear of it.
          dropDrags();
        }
      }
    };
    window.addEventListener(end, letGo, { capture: true, once: true, signal: touch.signal });
  }
}

export interface Position {
  pageX: number;
  pageY: number;
}

/** A finger slips this far, in pixels, when it means to tap. */
export const SLIP = 15;

/** A touch that has ended stands in the list of changed touches only. */
export function positionOf(event: Event): Position {
  const { touches, changedTouches } = event as TouchEvent;
  const { pageX, pageY } = touches?.[0] ?? changedTouches?.[0] ?? (event as MouseEvent);
  return { pageX, pageY };
}

/** Where the finger is that has come down or gone up. Others may be on the page. */
export function changedPositionOf(event: Event): Position {
  const { pageX, pageY } = (event as TouchEvent).changedTouches?.[0] ?? (event as MouseEvent);
  return { pageX, pageY };
}

/** Along the axis on which it is greater. */
export function distanceBetween(from: Position, to: Position): number {
  return Math.max(Math.abs(to.pageX - from.pageX), Math.abs(to.pageY - from.pageY));
}
