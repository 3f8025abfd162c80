/*
 * Waits to see whether a finger rests, then turns its moves and its end into hold events and, from
 * these, hover events. awaitHold starts the timer for a finger; unless resetTouchHold comes first,
 * the timer runs startHold, which claims the finger under HOVER_TOUCH_KEY. The claim's listeners
 * fire hold events, and this class hears them itself through the listeners added in its
 * constructor. The finger's entry in the map carries currentObj and prevHoverObj from one event to
 * the next, so it must outlast the finger's claims.
 */
import { HyvTimer } from '../../animation/timer';
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';
import { HyvComponentTouchEvent as TouchEvent } from '../events/internal';
import type { TouchInput } from '../input';
import { type EventListener, Listeners } from '../listeners';
import { ClaimedFingers } from './claims';
import { createFinger } from './fingers';

const HOLD_DELAY = 200;
const HOVER_TOUCH_KEY = 'hoverTouch';

/** Tells a finger that rests from one that taps or moves. A held finger hovers over what it reaches. */
export abstract class HeldFingers extends ClaimedFingers {
  static readonly HOVER_TOUCH_KEY = HOVER_TOUCH_KEY;

  private readonly listeners = new Listeners();
  private readonly holdTimer: HyvTimer;
  /** The finger that is held when the timer ends. */
  protected holdCandidate: number | null = null;
  private cancelling = false;

  constructor(context: HyvContext) {
    super(context);
    this.holdTimer = new HyvTimer(context, HOLD_DELAY, this.startHold, this, 1);
    this.addTouchEventListener(TouchEvent.TOUCH_HOLD_START_TYPE, this.startHover, this);
    this.addTouchEventListener(TouchEvent.TOUCH_HOLD_MOVE_TYPE, this.moveHover, this);
    this.addTouchEventListener(TouchEvent.TOUCH_HOLD_END_TYPE, this.endHover, this);
  }

  addTouchEventListener(type: string, listener: EventListener, receiver?: unknown): void {
    this.listeners.add(type, listener, receiver);
  }

  removeTouchEventListener(type: string, listener: EventListener, receiver?: unknown): void {
    this.listeners.remove(type, listener, receiver);
  }

  FireListener(event: TouchEvent): void {
    this.listeners.fire(event);
  }

  protected fire(
    type: string,
    target: HyvDisplayable | null,
    touch: HyvTouch,
    touchEvent?: TouchInput,
  ): void {
    const event = new TouchEvent(type, target, touch);
    event.touchEvent = touchEvent;
    // True while whileCancelling runs, so a listener can tell a hover that was cancelled from one
    // that its finger ended. Hold events go without it.
    if (type === TouchEvent.TOUCH_HOVER_END_TYPE) {
      event._isCancelEvent = this.cancelling;
    }
    this.FireListener(event);
  }

  protected abstract getObjectAt(touch: HyvTouch): HyvDisplayable | null;

  protected awaitHold(touchId: number): void {
    // One finger waits at a time: a later call replaces the candidate and starts the delay afresh.
    this.holdCandidate = touchId;
    this.holdTimer.reset();
    this.holdTimer.start();
  }

  resetTouchHold(): void {
    this.holdCandidate = null;
    this.holdTimer.reset();
  }

  private startHold(): void {
    const id = this.holdCandidate;
    const finger = id === null ? undefined : this.fingers.get(id);
    this.holdCandidate = null;
    if (id === null || !finger) {
      return;
    }
    this.endClaims(finger.startTouch);
    finger.mode = 'longPressMode';
    const { holdMoved, holdEnded } = this;
    const key = HOVER_TOUCH_KEY;
    this.saveProcessedTouch(id, key, null, key, key, holdMoved, holdEnded, this);
    // What was there may have been drawn anew meanwhile.
    finger.currentObj = this.getObjectAt(finger.touch);
    // The hold begins where the finger came down, while currentObj is what it is over now. If it
    // has slipped from A to B during the delay, the start names A and the next move takes the
    // hover from A to B.
    const target = this.getObjectAt(finger.startTouch);
    this.fire(TouchEvent.TOUCH_HOLD_START_TYPE, target, finger.startTouch);
  }

  private holdMoved(event: TouchInput, touch: HyvTouch): void {
    const target = this.fingers.get(touch.identifier)?.currentObj ?? null;
    this.fire(TouchEvent.TOUCH_HOLD_MOVE_TYPE, target, touch);
    event.preventDefault();
  }

  private holdEnded(event: TouchInput | null, touch: HyvTouch): void {
    const target = this.fingers.get(touch.identifier)?.currentObj ?? null;
    this.fire(TouchEvent.TOUCH_HOLD_END_TYPE, target, touch);
    event?.preventDefault();
  }

  private startHover({ targetObj, touch }: TouchEvent): void {
    this.hoverOver(targetObj, touch);
    this.fire(TouchEvent.TOUCH_HOVER_START_TYPE, targetObj, touch);
  }

  /**
   * A finger going from A to B fires out for A, over for B, then move for B; going on to nothing
   * it fires out for B and move with null.
   */
  private moveHover({ targetObj, touch }: TouchEvent): void {
    const previous = this.fingers.get(touch.identifier)?.prevHoverObj ?? null;
    if (targetObj !== previous) {
      if (previous) {
        this.fire(TouchEvent.TOUCH_HOVER_OUT_TYPE, previous, touch);
      }
      this.hoverOver(targetObj, touch);
    }
    this.fire(TouchEvent.TOUCH_HOVER_MOVE_TYPE, targetObj, touch);
  }

  private endHover({ targetObj, touch }: TouchEvent): void {
    const finger = this.fingers.get(touch.identifier);
    // The out event goes to prevHoverObj, not to targetObj: it is the one that was last told of
    // the finger.
    if (finger?.prevHoverObj) {
      this.fire(TouchEvent.TOUCH_HOVER_OUT_TYPE, finger.prevHoverObj, touch);
      finger.prevHoverObj = null;
    }
    this.fire(TouchEvent.TOUCH_HOVER_END_TYPE, targetObj, touch);
  }

  private hoverOver(target: HyvDisplayable | null, touch: HyvTouch): void {
    if (target) {
      this.fire(TouchEvent.TOUCH_HOVER_OVER_TYPE, target, touch);
    }
    const finger = this.fingers.get(touch.identifier);
    if (finger) {
      finger.prevHoverObj = target;
    }
  }

  /** Ends holds so that they select nothing, as when a drag begins. */
  cancelTouchHold(): void {
    for (const id of this.getTouchIdsForObj(HOVER_TOUCH_KEY)) {
      this.cancelFinger(id);
    }
  }

  /** Held fingers are as if they had just come down: one more has joined them for something else. */
  releaseHeldFingers(): HyvTouch[] {
    return this.getTouchIdsForObj(HOVER_TOUCH_KEY).flatMap((id) => {
      // Read first, since cancelFinger deletes the entry.
      const touch = this.fingers.get(id)?.touch;
      this.cancelFinger(id);
      if (!touch) {
        return [];
      }
      // The new entry is back in defaultMode with no hover behind it, and fireClick is off so that
      // lifting the finger isn't taken for a tap.
      this.fingers.set(id, { ...createFinger(touch, this.getObjectAt(touch)), fireClick: false });
      return [touch];
    });
  }

  /** Something else than the finger has ended it. */
  protected cancelFinger(id: number): void {
    const finger = this.fingers.get(id);
    if (finger) {
      // The entry must still be there while the claims end: holdEnded and endHover look up the
      // finger's objects in it.
      this.whileCancelling(() => this.endClaims(finger.startTouch));
      this.forgetFinger(id);
    }
  }

  protected whileCancelling(end: () => void): void {
    this.cancelling = true;
    // A listener that throws would otherwise leave the flag on, and later hovers would end as
    // cancelled.
    try {
      end();
    } finally {
      this.cancelling = false;
    }
  }

  protected forgetFinger(id: number): void {
    this.fingers.delete(id);
    if (this.holdCandidate === id) {
      this.resetTouchHold();
    }
  }
}
