import { HyvTimer } from '../../animation/timer';
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';
import { HyvPoint, type HyvRectangle } from '../../geometry/values';
import { HyvComponentTouchEvent as TouchEvent } from '../events/internal';
import { isCancelled, type TouchInput } from '../input';
import { createFinger, type Finger, hasLeftStart, hasMovedSideways } from './fingers';
import { HeldFingers } from './hold';
import { classify, getZoomDelta } from './two-fingers';

const DOUBLE_TAP_DELAY = 300;

/**
 * Makes taps, double taps and holds of a component's raw touches. Its event manager calls it before and after each raw
 * event has been handled.
 */
export class HyvTouchManager extends HeldFingers {
  static readonly TOUCH_MODE = 'mode';
  static readonly TOUCH_MODE_DEFAULT = 'defaultMode';
  static readonly TOUCH_MODE_LONG_PRESS = 'longPressMode';
  static readonly PREV_HOVER_OBJ = 'prevHoverObj';

  private readonly doubleTapTimer: HyvTimer;
  private firstTap?: { target: HyvDisplayable | null };
  private region?: HyvRectangle | null;

  constructor(_id: string, context: HyvContext) {
    super(context);
    this.doubleTapTimer = new HyvTimer(context, DOUBLE_TAP_DELAY, this.resetDoubleTap, this, 1);
  }

  /** Outside of it, in the stage's coordinates, fingers are over nothing. */
  setTouchRegionBounds(region?: HyvRectangle | null): void {
    this.region = region;
  }

  protected getObjectAt(touch: HyvTouch): HyvDisplayable | null {
    if (this.region) {
      const point = this.context.getRelativePosition(touch.pageX, touch.pageY);
      if (!point || !this.region.containsPoint(point.x, point.y)) {
        return null;
      }
    }
    return this.context.getDocumentUtils()?.elementFromTouch?.(touch) ?? null;
  }

  preEventBubble(event: TouchInput): void {
    if (event.type === 'touchstart') {
      this.processTouchStart(event);
    } else if (event.type === 'touchmove') {
      this.processTouchMove(event);
    } else if (event.type === 'touchend') {
      this.processTouchEnd(event);
    }
  }

  processTouchStart(event: TouchInput): void {
    for (const touch of event.changedTouches) {
      this.fingers.set(touch.identifier, createFinger(touch, this.getObjectAt(touch)));
    }
    const fingers = [...this.fingers.values()];
    for (const finger of fingers) {
      // What fingers do together begins with the last of them.
      Object.assign(finger, { origx: finger.x, origy: finger.y, touchtype: null });
    }
    if (fingers.some((finger) => finger.mode === 'longPressMode')) {
      event.blockTouchHold();
    } else if (fingers.length > 1 && !fingers.some((finger) => finger.touchMoved)) {
      this.resetTouchHold();
      event.blockTouchHold();
    }
  }

  /** The end of a finger may have gone unseen. This must be known before a control claims a new one. */
  cancelLostFingers({ touches, changedTouches }: TouchInput): void {
    for (const id of this.fingers.keys()) {
      const isDown = touches.some((touch) => touch.identifier === id);
      if (!isDown || changedTouches.some((touch) => touch.identifier === id)) {
        this.cancelFinger(id);
      }
    }
  }

  processTouchMove(event: TouchInput): void {
    for (const touch of event.changedTouches) {
      const finger = this.fingers.get(touch.identifier);
      if (finger) {
        this.followFinger(event, finger, touch);
      }
    }
    for (const touch of event.touches) {
      const finger = this.fingers.get(touch.identifier);
      if (finger) {
        finger.dx = touch.screenX - finger.x;
        finger.dy = touch.screenY - finger.y;
        finger.x = touch.screenX;
        finger.y = touch.screenY;
      }
    }
  }

  private followFinger(event: TouchInput, finger: Finger, touch: HyvTouch): void {
    // What can't be prevented any more is the page that scrolls.
    const scrolls = event.getNativeEvent()?.cancelable === false;
    const moves = hasLeftStart(finger.startTouch, touch);
    const drags = moves && this.isDragged(event, touch.identifier);
    finger.touchMoved ||= scrolls || moves;
    if (
      this.holdCandidate === touch.identifier &&
      (scrolls || drags || hasMovedSideways(finger.startTouch, touch))
    ) {
      this.resetTouchHold();
    }
    finger.touch = touch;
    finger.pageX = touch.pageX;
    finger.pageY = touch.pageY;
    finger.currentObj = this.getObjectAt(touch);
  }

  /** The managers of components around this one learn from the event that a control follows the finger. */
  private isDragged(event: TouchInput, id: number): boolean {
    if (this.containsTouchId(id) && !this.getSavedTouchInfo(id, HeldFingers.HOVER_TOUCH_KEY)) {
      event.blockTouchHold();
    }
    return event.isTouchHoldBlocked();
  }

  processTouchEnd(event: TouchInput): void {
    for (const touch of event.changedTouches) {
      const finger = this.fingers.get(touch.identifier);
      if (finger?.fireClick && finger.mode === 'defaultMode') {
        const rested = !finger.touchMoved && !isCancelled(event);
        finger.fireClick = rested && this.getObjectAt(finger.startTouch) === finger.startTarget;
      }
    }
  }

  fireLogicalEvents(event: TouchInput): void {
    if (event.type === 'touchstart') {
      this.beginTouches(event);
    } else if (event.type === 'touchmove') {
      this.processAssociatedTouchMove(event, HeldFingers.HOVER_TOUCH_KEY);
    } else if (event.type === 'touchend') {
      this.endTouches(event);
    }
  }

  private beginTouches(event: TouchInput): void {
    if (!event.isTouchHoldBlocked()) {
      for (const touch of event.changedTouches) {
        this.awaitHold(touch.identifier);
      }
    }
    // A second tap would zoom the page.
    if (this.firstTap) {
      event.preventDefault();
    }
  }

  private endTouches(event: TouchInput): void {
    const endHolds = () => this.processAssociatedTouchEnd(event, HeldFingers.HOVER_TOUCH_KEY);
    if (isCancelled(event)) {
      this.whileCancelling(endHolds);
    } else {
      endHolds();
    }
    for (const touch of event.changedTouches) {
      const finger = this.fingers.get(touch.identifier);
      if (finger?.fireClick && finger.mode === 'defaultMode') {
        this.tap(finger.startTarget, touch, event);
      }
    }
  }

  private tap(target: HyvDisplayable | null, touch: HyvTouch, event: TouchInput): void {
    this.fire(TouchEvent.TOUCH_CLICK_TYPE, target, touch, event);
    const first = this.firstTap;
    this.resetDoubleTap();
    if (!first) {
      this.firstTap = { target };
      this.doubleTapTimer.start();
    } else if (first.target === target) {
      this.fire(TouchEvent.TOUCH_DOUBLE_CLICK_TYPE, target, touch, event);
    }
  }

  resetDoubleTap(): void {
    this.firstTap = undefined;
    this.doubleTapTimer.reset();
  }

  /** The end of a finger ends all that follows it, whatever else is known of it. */
  postEventBubble(event: TouchInput): void {
    if (event.type === 'touchend') {
      for (const touch of event.changedTouches) {
        this.endClaims(touch, event);
        this.forgetFinger(touch.identifier);
      }
    }
  }

  /** The component lets go of its input: nothing that a finger has begun goes on. */
  cancelTouches(): void {
    for (const id of this.fingers.keys()) {
      this.cancelFinger(id);
    }
    this.resetTouchHold();
    this.resetDoubleTap();
  }

  hasHeldFingers(): boolean {
    return this.getTouchIdsForObj(HeldFingers.HOVER_TOUCH_KEY).length > 0;
  }

  /** Held fingers hover over what has been drawn anew below them. */
  refreshHeldFingers(): void {
    for (const id of this.getTouchIdsForObj(HeldFingers.HOVER_TOUCH_KEY)) {
      const finger = this.fingers.get(id);
      if (finger) {
        finger.currentObj = this.getObjectAt(finger.touch);
        this.fire(TouchEvent.TOUCH_HOLD_MOVE_TYPE, finger.currentObj, finger.touch);
      }
    }
  }

  /** The middle of the fingers, as a place of the page. */
  calcAveragePosition(ids: number[]): HyvPoint {
    const fingers = this.getFingers(ids);
    return new HyvPoint(
      average(fingers.map((finger) => finger.pageX)),
      average(fingers.map((finger) => finger.pageY)),
    );
  }

  /** How far two fingers zoom: positive when they part, null when they do something else. */
  getMultiTouchZoomDelta(ids: number[]): number | null {
    const [first, second] = this.getFingers(ids);
    if (ids.length !== 2 || !second) {
      return null;
    }
    if (first.touchtype !== 'pinch') {
      first.touchtype = classify(first, second) ?? first.touchtype;
    }
    return first.touchtype === 'pinch' ? getZoomDelta(first, second) : null;
  }

  /** How far fingers scroll; null when they pinch, absent while that isn't clear. */
  getMultiTouchDelta(ids?: number[] | null): { deltaX: number; deltaY: number } | null | undefined {
    const fingers = this.getFingers(ids ?? []);
    if (!ids || !fingers.length) {
      return null;
    }
    if (ids.length === 2) {
      const [first, second] = fingers;
      if (!second) {
        return undefined;
      }
      first.touchtype ??= classify(first, second);
      if (first.touchtype !== 'scroll') {
        return first.touchtype ? null : undefined;
      }
    }
    return { deltaX: average(fingers.map(({ dx }) => dx)), deltaY: average(fingers.map(({ dy }) => dy)) };
  }

  private getFingers(ids: number[]): Finger[] {
    return ids.flatMap((id) => this.fingers.get(id) ?? []);
  }
}

function average(values: number[]): number {
  return values.reduce((sum, value) => sum + value, 0) / values.length;
}
