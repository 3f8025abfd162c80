import { HyvTouch } from '../../events/touch';
import { HyvComponentTouchEvent } from '../events/internal';
import type { MouseInput } from '../input';
import type { HyvEventManager } from './event-manager';

/** The click that a browser makes of a tap comes at the latest after so many milliseconds. */
const CLICK_DELAY = 350;

/** Screen readers, keys and mice on a touch device press by a click alone, which counts as a tap. */
export function hearClick(this: HyvEventManager, event: MouseInput): void {
  const native = event.getNativeEvent() as MouseEvent;
  if (native.timeStamp - this.touchedAt > CLICK_DELAY) {
    this.PreOnPressAlone(event);
  }
}

export function asTap({ target }: MouseInput, native: MouseEvent): HyvComponentTouchEvent {
  const touch = new HyvTouch(native);
  return new HyvComponentTouchEvent(HyvComponentTouchEvent.TOUCH_CLICK_TYPE, target ?? null, touch);
}
