import type { HyvDisplayable } from '../display/displayable';
import type { HyvTouch } from '../events/touch';
import { HyvPoint } from '../geometry/values';

/** A native event as the back-end hands it on. */
interface Input {
  type: string;
  target?: HyvDisplayable | null;
  getNativeEvent(): Event | null;
  preventDefault(): void;
  stopPropagation(): void;
}

/** All listeners that one native event passes get the same object. */
export interface MouseInput extends Input {
  relatedTarget?: HyvDisplayable | null;
  pageX: number;
  pageY: number;
  ctrlKey: boolean;
  /** None or 0 is the one that all is done with. */
  button?: number;
  /** An inner component has named what a drag would carry. */
  dragSourceSet?: boolean;
  /** An inner component has been moved: the click only ends that. */
  endsMove?: boolean;
}

/** Each listener gets an object of its own; whether holds are blocked is known to all of them. */
export interface TouchInput extends Input {
  touches: HyvTouch[];
  targetTouches: HyvTouch[];
  changedTouches: HyvTouch[];
  isInitialTouch(): boolean;
  blockTouchHold(): void;
  isTouchHoldBlocked(): boolean;
}

/** The system has taken the finger away: a call came in, or a gesture of its own began. */
export function isCancelled(event: TouchInput): boolean {
  return event.getNativeEvent()?.type === 'touchcancel';
}

export function getPagePoint({ pageX, pageY }: { pageX: number; pageY: number }): HyvPoint {
  return new HyvPoint(pageX, pageY);
}
