import { HyvTouch } from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import { HyvSvgBaseEvent } from './base-event';

/** Each listener gets a wrapper of its own, so that what all must know goes with the native event. */
const withoutHold = new WeakSet<TouchEvent>();

/** A touch that the system takes away counts as ended; its native event tells the difference. */
export class HyvSvgTouchEvent extends HyvSvgBaseEvent<TouchEvent> {
  readonly touches: HyvTouch[];
  readonly targetTouches: HyvTouch[];
  readonly changedTouches: HyvTouch[];
  private readonly __context: HyvContext;

  constructor(native: TouchEvent, context: HyvContext) {
    super(native, native.type === 'touchcancel' ? 'touchend' : native.type);
    this.touches = HyvSvgTouchEvent.createTouchArray(native.touches);
    this.targetTouches = HyvSvgTouchEvent.createTouchArray(native.targetTouches);
    this.changedTouches = HyvSvgTouchEvent.createTouchArray(native.changedTouches);
    this.__context = context;
  }

  static createTouchArray(touches: TouchList): HyvTouch[] {
    return Array.from(touches, (touch) => new HyvTouch(touch));
  }

  /** The component's own listeners won't hear of this event, but its fingers must be kept in order. */
  override stopPropagation(): void {
    super.stopPropagation();
    this.__context.getTouchManager().postEventBubble(this);
  }

  blockTouchHold(): void {
    withoutHold.add(this.getNativeEvent());
  }

  isTouchHoldBlocked(): boolean {
    return withoutHold.has(this.getNativeEvent());
  }

  /** Whether no other finger is down. */
  isInitialTouch(): boolean {
    return this.touches.length === this.changedTouches.length;
  }
}
