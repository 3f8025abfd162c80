import { HyvTouch } from '../../events/touch';
import { HyvComponentTouchEvent } from '../events/internal';
import type { MouseInput, TouchInput } from '../input';
import type { HyvEventManager } from './event-manager';

/** The click that a browser makes of a tap comes at the latest after so many milliseconds. */
const CLICK_DELAY = 350;

/** When the last event of a finger came. A tap may put another component in place of the one that it was on. */
let touchedAt = Number.NEGATIVE_INFINITY;

export function noteTouch(event: TouchInput): void {
  touchedAt = event.getNativeEvent()?.timeStamp ?? 0;
}

/** Screen readers, keys and mice on a touch device press by a click alone, which counts as a tap. */
export function hearClick(this: HyvEventManager, event: MouseInput): void {
  const native = event.getNativeEvent() as MouseEvent;
  if (native.timeStamp - touchedAt > CLICK_DELAY) {
    this.PreOnPressAlone(event);
  }
}

export function asTap({ target }: MouseInput, native: MouseEvent): HyvComponentTouchEvent {
  const touch = new HyvTouch(native);
  return new HyvComponentTouchEvent(HyvComponentTouchEvent.TOUCH_CLICK_TYPE, target ?? null, touch);
}
