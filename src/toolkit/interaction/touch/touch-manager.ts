/*
 * Keeps a record for each finger that is down, and makes clicks, double clicks, holds and hovers
 * from how it moves and ends. For a raw event preEventBubble updates the records,
 * fireLogicalEvents fires what they add up to, and postEventBubble ends the claims of lifted
 * fingers and deletes their records; each step relies on what the one before has left. Controls
 * save claims, whose listeners get the moves and the end of a finger. A hold is such a claim too,
 * made by the manager itself, so ending a finger's claims also ends its hold.
 */
import { HyvTimer } from '../../animation/timer';
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import { type Listener, Listeners } from '../../events/listeners';
import type { HyvTouch } from '../../events/touch';
import { HyvPoint, type HyvRectangle, readRectangle } from '../../geometry/values';
import { HyvObj } from '../../object-model';
import { HyvComponentTouchEvent as TouchEvent } from '../events/internal';
import { isCancelled, type TouchInput } from '../input';
import {
  type Claim,
  type EndListener,
  findTip,
  type MoveListener,
  type TooltipInfo,
  type TouchControl,
} from './claims';
import {
  average,
  createFinger,
  type Finger,
  hasLeftStart,
  hasMovedControls,
  hasMovedSideways,
} from './fingers';
import { getScroll, getZoom } from './two-fingers';

const HOLD_DELAY = 200;
const DOUBLE_TAP_DELAY = 300;
/**
 * Marks the claims that holds make, as touchObj, grouping and type alike. getTouchIdsForObj with
 * it gives the held fingers, and __isFollowed leaves these claims out when it looks for controls.
 */
const HOVER_TOUCH_KEY = 'hoverTouch';

/** A held finger hovers over what it reaches. */
const HOVERS = [
  [TouchEvent.TOUCH_HOLD_START_TYPE, TouchEvent.TOUCH_HOVER_START_TYPE],
  [TouchEvent.TOUCH_HOLD_MOVE_TYPE, TouchEvent.TOUCH_HOVER_MOVE_TYPE],
  [TouchEvent.TOUCH_HOLD_END_TYPE, TouchEvent.TOUCH_HOVER_END_TYPE],
];

/**
 * Makes taps, double taps and holds of a component's raw touches. Its event manager calls it before and after each raw
 * event has been handled. Controls claim the fingers that they follow.
 */
export class HyvTouchManager extends HyvObj {
  static readonly TOUCH_MODE = 'mode';
  static readonly TOUCH_MODE_DEFAULT = 'defaultMode';
  static readonly TOUCH_MODE_LONG_PRESS = 'longPressMode';
  static readonly PREV_HOVER_OBJ = 'prevHoverObj';
  static readonly HOVER_TOUCH_KEY = HOVER_TOUCH_KEY;

  private readonly __fingers = new Map<number, Finger>();
  private __claims: Claim[] = [];
  private readonly __listeners = new Listeners<TouchEvent>();
  private readonly __holdTimer: HyvTimer;
  /** The finger that is held when the timer ends. */
  private __holdCandidate: number | null = null;
  private readonly __doubleTapTimer: HyvTimer;
  /**
   * An object even for a tap on nothing, so that a null target still counts as a first tap.
   * Undefined means that no second tap is awaited.
   */
  private __firstTap?: { target: HyvDisplayable | null };
  private __region?: HyvRectangle | null;
  private __component?: HyvDisplayable | null;

  constructor(
    _id: string,
    private readonly __context: HyvContext,
  ) {
    super();
    this.__holdTimer = new HyvTimer(__context, HOLD_DELAY, this.__startHold, this, 1);
    this.__doubleTapTimer = new HyvTimer(__context, DOUBLE_TAP_DELAY, this.resetDoubleTap, this, 1);
    // The manager hears its own hold events. Whatever fires one, be it the timer, a claim's
    // listener or __refreshHeldFingers, thus brings the hover events along and keeps prevHoverObj
    // up to date.
    for (const [hold, hover] of HOVERS) {
      this.addTouchEventListener(hold, (event: TouchEvent) => this.__hover(event, hover));
    }
  }

  static getTouchById(id: number | null | undefined, touches: HyvTouch[]): HyvTouch | null {
    return touches.find((touch) => touch.identifier === id) ?? null;
  }

  getTouchInfo(id: number): Finger | undefined {
    return this.__fingers.get(id);
  }

  /** Outside of it fingers are over nothing. It is in the coordinates of its component, or of the stage. */
  setTouchRegionBounds(region?: HyvRectangle | null, component?: HyvDisplayable | null): void {
    this.__region = region && readRectangle(region);
    this.__component = component;
  }

  private __getTop(): number | undefined {
    return this.__context.getStageAbsolutePosition()?.y;
  }

  /**
   * Goes from page to stage to the component's own coordinates, or stops at the stage's without a
   * component. With a region set, a touch that has no place on the stage counts as outside.
   */
  __isInRegion(touch: HyvTouch): boolean {
    if (!this.__region) {
      return true;
    }
    const stagePoint = this.__context.getRelativePosition(touch.pageX, touch.pageY);
    const point = stagePoint && (this.__component?.stageToLocal(stagePoint) ?? stagePoint);
    return !!point && this.__region.containsPoint(point.x, point.y);
  }

  __getObjectAt(touch: HyvTouch): HyvDisplayable | null {
    if (!this.__isInRegion(touch)) {
      return null;
    }
    return this.__context.getDocumentUtils()?.elementFromTouch?.(touch) ?? null;
  }

  // What the component hears

  addTouchEventListener(type: string, listener: Listener<TouchEvent>, receiver?: unknown): void {
    this.__listeners.add(type, listener, receiver);
  }

  removeTouchEventListener(type: string, listener: Listener<TouchEvent>, receiver?: unknown): void {
    this.__listeners.remove(type, listener, receiver);
  }

  FireListener(event: TouchEvent): void {
    this.__listeners.fire(event.getType(), event);
  }

  private __fire(
    type: string,
    target: HyvDisplayable | null,
    touch: HyvTouch,
    more?: Pick<TouchEvent, 'touchEvent' | '_isCancelEvent'>,
  ): void {
    this.FireListener(Object.assign(new TouchEvent(type, target, touch), more));
  }

  // Raw touches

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
      this.__addFinger(touch);
    }
    const fingers = [...this.__fingers.values()];
    for (const finger of fingers) {
      // What fingers do together begins with the last of them.
      Object.assign(finger, { origx: finger.x, origy: finger.y, touchtype: null });
    }
    // A held finger keeps the new one from starting a hold. So do several fingers of which none
    // has moved, and these also lose the hold that one of them was waiting for. If one has already
    // moved, the new finger may still be held.
    if (fingers.some((finger) => finger.mode === 'longPressMode')) {
      event.blockTouchHold();
    } else if (fingers.length > 1 && !fingers.some((finger) => finger.touchMoved)) {
      this.resetTouchHold();
      event.blockTouchHold();
    }
  }

  private __addFinger(touch: HyvTouch): Finger {
    const finger = createFinger(touch, this.__getObjectAt(touch), this.__getTop());
    this.__fingers.set(touch.identifier, finger);
    return finger;
  }

  processTouchMove(event: TouchInput): void {
    for (const touch of event.changedTouches) {
      const finger = this.__fingers.get(touch.identifier);
      if (finger) {
        this.__followFinger(event, finger, touch);
      }
    }
    // Runs over touches, not changedTouches, so that a finger that kept still gets dx and dy of 0
    // rather than those of its last move. From x 100 to 112 dx is 12, worked out from the old x
    // before Object.assign writes the new one.
    for (const { identifier, screenX: x, screenY: y } of event.touches) {
      const finger = this.__fingers.get(identifier);
      if (finger) {
        Object.assign(finger, { dx: x - finger.x, dy: y - finger.y, x, y });
      }
    }
  }

  private __followFinger(event: TouchInput, finger: Finger, touch: HyvTouch): void {
    // What can't be prevented any more is the page that scrolls. Not every web view says so.
    const scrolls = event.getNativeEvent()?.cancelable === false || this.__getTop() !== finger.startTop;
    // Once true it stays true, so a finger that comes back is no tap. 9 across and 12 down is a
    // distance of 15 and still rests; 10 and 12 makes about 15.6 and has moved.
    finger.touchMoved ||= scrolls || hasLeftStart(finger.startTouch, touch);
    // The order matters: __isFollowed may block touch holds on the event, so it is asked when the
    // finger has gone more than 5 from its start, and no more once the flag is set.
    finger.isDragging ||=
      hasMovedControls(finger.startTouch, touch) && this.__isFollowed(event, touch.identifier);
    // Going up or down alone doesn't end the wait, unless the page scrolls with it: 20 down sets
    // touchMoved, yet the hold can still start; 20 across drops it.
    if (
      this.__holdCandidate === touch.identifier &&
      (scrolls || hasMovedSideways(finger.startTouch, touch))
    ) {
      this.resetTouchHold();
    }
    const { pageX, pageY } = touch;
    Object.assign(finger, { touch, pageX, pageY, currentObj: this.__getObjectAt(touch) });
  }

  /** The managers of components around this one learn from the event that a control follows the finger. */
  private __isFollowed(event: TouchInput, id: number): boolean {
    const claims = this._findMatches('touchId', id);
    if (claims.some(({ touchObj, moveListener }) => moveListener && touchObj !== HOVER_TOUCH_KEY)) {
      event.blockTouchHold();
    }
    return event.isTouchHoldBlocked();
  }

  processTouchEnd(event: TouchInput): void {
    for (const touch of event.changedTouches) {
      const finger = this.__fingers.get(touch.identifier);
      if (finger?.fireClick && finger.mode === 'defaultMode') {
        const rested = !finger.touchMoved && !isCancelled(event);
        // The start place is looked up again: if something else is drawn there by now, it differs
        // from startTarget and there is no click. Both may be null, so a tap on nothing counts.
        finger.fireClick = rested && this.__getObjectAt(finger.startTouch) === finger.startTarget;
      }
    }
  }

  fireLogicalEvents(event: TouchInput): void {
    if (event.type === 'touchstart') {
      this.__beginTouches(event);
    } else if (event.type === 'touchmove') {
      this.processAssociatedTouchMove(event, HOVER_TOUCH_KEY);
    } else if (event.type === 'touchend') {
      this.__endTouches(event);
    }
  }

  private __beginTouches(event: TouchInput): void {
    // A blocked event starts no wait. Of several new fingers the last becomes the candidate, as
    // there is one timer.
    for (const touch of event.isTouchHoldBlocked() ? [] : event.changedTouches) {
      this.__holdCandidate = touch.identifier;
      this.__holdTimer.reset();
      this.__holdTimer.start();
    }
    // A second tap would zoom the page.
    if (this.__firstTap) {
      event.preventDefault();
    }
  }

  private __endTouches(event: TouchInput): void {
    this.processAssociatedTouchEnd(event, HOVER_TOUCH_KEY);
    for (const touch of event.changedTouches) {
      const finger = this.__fingers.get(touch.identifier);
      if (finger?.fireClick && finger.mode === 'defaultMode') {
        this.__tap(finger.startTarget, touch, event);
      }
    }
  }

  /** The end of a finger ends all that follows it, whatever else is known of it. */
  postEventBubble(event: TouchInput): void {
    if (event.type === 'touchend') {
      for (const touch of event.changedTouches) {
        // Claims end before the record goes, because __endHold and __hover read currentObj and
        // prevHoverObj from it. Holds that __endTouches has ended are no longer among the claims
        // and don't end twice.
        this.__endClaims(touch, event);
        this.__forgetFinger(touch.identifier);
      }
    }
  }

  private __forgetFinger(id: number): void {
    this.__fingers.delete(id);
    if (this.__holdCandidate === id) {
      this.resetTouchHold();
    }
  }

  /** Something else than the finger has ended it. */
  private __cancelFinger(id: number): void {
    const finger = this.__fingers.get(id);
    if (finger) {
      this.__endClaims(finger.startTouch);
      this.__forgetFinger(id);
    }
  }

  /** The end of a finger may have gone unseen. This must be known before a control claims a new one. */
  __cancelLostFingers({ touches, changedTouches }: TouchInput): void {
    // At a touchstart an id among changedTouches belongs to a finger that is just coming down, so
    // a record already under it is left from an earlier one. Hence this must run before
    // processTouchStart, whose fresh records it would cancel. A Map's iterator copes with keys
    // deleted on the way.
    for (const id of this.__fingers.keys()) {
      const isDown = touches.some((touch) => touch.identifier === id);
      if (!isDown || changedTouches.some((touch) => touch.identifier === id)) {
        this.__cancelFinger(id);
      }
    }
  }

  /** The component lets go of its input: nothing that a finger has begun goes on. */
  __cancelTouches(): void {
    for (const id of this.__fingers.keys()) {
      this.__cancelFinger(id);
    }
    this.resetTouchHold();
    this.resetDoubleTap();
  }

  // Taps

  private __tap(target: HyvDisplayable | null, touch: HyvTouch, touchEvent: TouchInput): void {
    // Two taps on A in time fire click, click, double click, and the next tap begins a new pair. A
    // tap on B after one on A is a click alone.
    this.__fire(TouchEvent.TOUCH_CLICK_TYPE, target, touch, { touchEvent });
    const first = this.__firstTap;
    this.resetDoubleTap();
    if (!first) {
      this.__firstTap = { target };
      this.__doubleTapTimer.start();
    } else if (first.target === target) {
      this.__fire(TouchEvent.TOUCH_DOUBLE_CLICK_TYPE, target, touch, { touchEvent });
    }
  }

  resetDoubleTap(): void {
    this.__firstTap = undefined;
    this.__doubleTapTimer.reset();
  }

  // Holds

  resetTouchHold(): void {
    this.__holdCandidate = null;
    this.__holdTimer.reset();
  }

  private __startHold(): void {
    const id = this.__holdCandidate;
    const finger = id === null ? undefined : this.__fingers.get(id);
    this.__holdCandidate = null;
    if (finger?.isDragging) {
      // It is too slow for a tap, and what it moves goes on with it.
      finger.fireClick = false;
    } else if (finger) {
      // Must come before saveProcessedTouch, since it ends whatever claims the finger has and
      // would end the hold's own. The controls' end listeners get null for the event here.
      this.__endClaims(finger.startTouch);
      finger.mode = 'longPressMode';
      const key = HOVER_TOUCH_KEY;
      this.saveProcessedTouch(id, key, null, key, key, this.__moveHold, this.__endHold, this);
      // What was there may have been drawn anew meanwhile.
      finger.currentObj = this.__getObjectAt(finger.touch);
      // The start names what lies where the finger came down, though it may be over something else
      // by now; the next move, which uses currentObj, then brings the hover from the one to the
      // other.
      const target = this.__getObjectAt(finger.startTouch);
      this.__fire(TouchEvent.TOUCH_HOLD_START_TYPE, target, finger.startTouch);
    }
  }

  private __moveHold(event: TouchInput, touch: HyvTouch): void {
    const target = this.__fingers.get(touch.identifier)?.currentObj ?? null;
    this.__fire(TouchEvent.TOUCH_HOLD_MOVE_TYPE, target, touch);
    event.preventDefault();
  }

  private __endHold(event: TouchInput | null, touch: HyvTouch): void {
    const target = this.__fingers.get(touch.identifier)?.currentObj ?? null;
    // Cancelled when no event came, as from __cancelFinger, or when the event itself says so.
    // __hover hands this on to the end of the hover.
    const _isCancelEvent = !event || isCancelled(event);
    this.__fire(TouchEvent.TOUCH_HOLD_END_TYPE, target, touch, { _isCancelEvent });
    event?.preventDefault();
  }

  /** Who is left and who is reached hears of it before the one that the finger is over. */
  private __hover({ type, targetObj, touch, _isCancelEvent }: TouchEvent, hoverType: string): void {
    const finger = this.__fingers.get(touch.identifier);
    const previous = finger?.prevHoverObj ?? null;
    // At the end nothing is reached, so the last object hovered over gets its out event. From A to
    // B the order is out A, over B, move B; within B it is move B alone.
    const next = type === TouchEvent.TOUCH_HOLD_END_TYPE ? null : targetObj;
    if (next !== previous) {
      if (previous) {
        this.__fire(TouchEvent.TOUCH_HOVER_OUT_TYPE, previous, touch);
      }
      if (next) {
        this.__fire(TouchEvent.TOUCH_HOVER_OVER_TYPE, next, touch);
      }
      if (finger) {
        finger.prevHoverObj = next;
      }
    }
    this.__fire(hoverType, targetObj, touch, { _isCancelEvent });
  }

  __hasHeldFingers(): boolean {
    return this.getTouchIdsForObj(HOVER_TOUCH_KEY).length > 0;
  }

  /** Held fingers hover over what has been drawn anew below them. */
  __refreshHeldFingers(): void {
    for (const id of this.getTouchIdsForObj(HOVER_TOUCH_KEY)) {
      const finger = this.__fingers.get(id);
      if (finger) {
        // Looked up at the last known touch, as the finger itself needn't have moved. The move
        // event goes out even if the object is the same; __hover fires out and over just when it
        // differs.
        finger.currentObj = this.__getObjectAt(finger.touch);
        this.__fire(TouchEvent.TOUCH_HOLD_MOVE_TYPE, finger.currentObj, finger.touch);
      }
    }
  }

  /** Ends holds so that they select nothing, as when a drag begins. */
  cancelTouchHold(): void {
    for (const id of this.getTouchIdsForObj(HOVER_TOUCH_KEY)) {
      this.__cancelFinger(id);
    }
  }

  /** Held fingers are as if they had just come down: one more has joined them for something else. */
  __releaseHeldFingers(): HyvTouch[] {
    // Taken before the cancelling, which deletes the records they are read from.
    const touches = this.__getFingers(this.getTouchIdsForObj(HOVER_TOUCH_KEY)).map(({ touch }) => touch);
    this.cancelTouchHold();
    for (const touch of touches) {
      // The new record is in defaultMode and waits for no hold; with fireClick off, lifting the
      // finger fires no tap.
      this.__addFinger(touch).fireClick = false;
    }
    return touches;
  }

  // Claims

  /** Claims a finger; later moves and its end go to the listeners. */
  saveProcessedTouch(
    touchId: number | null | undefined,
    touchObj: unknown,
    tooltipObjOverride?: HyvDisplayable | null,
    grouping?: unknown,
    type?: string,
    moveListener?: MoveListener | null,
    endListener?: EndListener | null,
    listenerObj?: unknown,
  ): boolean {
    // The id 0 is accepted, which a test for truth would refuse. NaN equals nothing, itself
    // included, so a claim on it could never be found again.
    if (typeof touchId !== 'number' || Number.isNaN(touchId)) {
      return false;
    }
    const claim = { touchId, touchObj, tooltipObjOverride, grouping, type, allowTooltips: true };
    this.__claims.push({ ...claim, moveListener, endListener, listenerObj });
    return true;
  }

  saveProcessedTouchDefault(
    touchId: number | null | undefined,
    touchObj: unknown,
    tooltipObjOverride: HyvDisplayable | null | undefined,
    grouping: unknown,
    type: string,
    control: TouchControl,
  ): boolean {
    const { immediateTouchMoved: move, immediateTouchEnded: end } = control;
    return this.saveProcessedTouch(touchId, touchObj, tooltipObjOverride, grouping, type, move, end, control);
  }

  processAssociatedTouch(
    event: TouchInput,
    object: unknown,
    attempt?: MoveListener | null,
    receiver?: unknown,
  ): void {
    if (event.type === 'touchstart') {
      this.processAssociatedTouchAttempt(event, object, attempt, receiver);
    } else if (event.type === 'touchmove') {
      this.processAssociatedTouchMove(event, object);
    } else if (event.type === 'touchend') {
      this.processAssociatedTouchEnd(event, object);
    }
  }

  /**
   * Finds claims by the control itself, so moves and ends arrive if it was given as touchObj when
   * the claim was saved.
   */
  processAssociatedTouchDefault(event: TouchInput, control: TouchControl): void {
    this.processAssociatedTouch(event, control, control.immediateTouchAttempted, control);
  }

  /** The listener decides for each new finger whether to claim it. */
  processAssociatedTouchAttempt(
    event: TouchInput,
    _object: unknown,
    listener?: MoveListener | null,
    receiver?: unknown,
  ): void {
    for (const touch of event.changedTouches) {
      listener?.call(receiver, event, touch);
    }
  }

  processAssociatedTouchMove(event: TouchInput, object: unknown): void {
    for (const { touchId, moveListener, listenerObj } of this._findMatches('touchObj', object)) {
      const touch = HyvTouchManager.getTouchById(touchId, event.changedTouches);
      if (touch) {
        moveListener?.call(listenerObj, event, touch);
      }
    }
  }

  processAssociatedTouchEnd(event: TouchInput, object: unknown): void {
    for (const touchId of this.getTouchIdsForObj(object)) {
      const touch = HyvTouchManager.getTouchById(touchId, event.changedTouches);
      if (touch) {
        this.performAssociatedTouchEnd(touch, object, event);
      }
    }
  }

  performAssociatedTouchEnd(touch: HyvTouch, object: unknown, event?: TouchInput | null): void {
    const claim = this.getSavedTouchInfo(touch.identifier, object);
    if (claim) {
      // The claim goes before its listener is called: the listener finds it gone already, and a
      // second end for the same finger and object does nothing.
      this.removeTooltipInfo(touch.identifier, object);
      claim.endListener?.call(claim.listenerObj, event ?? null, touch, claim);
    }
  }

  /** Whoever follows the finger hears that it has ended. */
  private __endClaims(touch: HyvTouch, event?: TouchInput): void {
    for (const { touchObj } of this._findMatches('touchId', touch.identifier)) {
      this.performAssociatedTouchEnd(touch, touchObj, event);
    }
  }

  /** The last claim takes the tip along. */
  removeTooltipInfo(touchId: number, object: unknown): void {
    const rest = this.__claims.filter((claim) => claim.touchId !== touchId || claim.touchObj !== object);
    // The tip is hidden when the last claim goes, not when a call finds nothing to remove.
    if (rest.length < this.__claims.length) {
      this.__claims = rest;
      if (!rest.length) {
        this.__context.getTooltipManager().hideTooltip();
      }
    }
  }

  getSavedTouchInfo(touchId: number, object: unknown): Claim | null {
    return this._findMatches('touchId', touchId).find((claim) => claim.touchObj === object) ?? null;
  }

  getTouchIdsForObj(object: unknown): number[] {
    return this._findMatches('touchObj', object).map((claim) => claim.touchId);
  }

  containsTouchId(touchId: number): boolean {
    return this._findMatches('touchId', touchId).length > 0;
  }

  containsGrouping(grouping: unknown): boolean {
    return this._findMatches('grouping', grouping).length > 0;
  }

  onlyContainsType(type: string): boolean {
    // True also when there are no claims, as in onlyContainsGroup.
    return this.__claims.every((claim) => claim.type === type);
  }

  onlyContainsGroup(grouping: unknown): boolean {
    return this.__claims.every((claim) => claim.grouping === grouping);
  }

  _findMatches<Field extends keyof Claim>(field: Field, value: Claim[Field]): Claim[] {
    // Compares strictly and answers a new array of the claims themselves: the list can be gone
    // through while claims are removed, and setTooltipEnabled changes the real ones.
    return this.__claims.filter((claim) => claim[field] === value);
  }

  setTooltipEnabled(touchId: number, enabled: boolean): void {
    // Reaches the claims that the finger has now; one saved later allows tips again.
    for (const claim of this._findMatches('touchId', touchId)) {
      claim.allowTooltips = enabled;
    }
  }

  getTooltipInfo(): TooltipInfo {
    // A claim without tips counts neither for the groupings nor as the last one, whose object
    // gives the tip. With claims of two different groupings left, touchIds is empty.
    return findTip(this._findMatches('allowTooltips', true), this.__fingers);
  }

  // What fingers do together

  private __getFingers(ids: number[]): Finger[] {
    // Ids without a record drop out, so the result can be shorter than ids.
    return ids.flatMap((id) => this.__fingers.get(id) ?? []);
  }

  /** The middle of the fingers, as a place of the page. */
  calcAveragePosition(ids: number[]): HyvPoint {
    const fingers = this.__getFingers(ids);
    // Page x of 100 and 300 gives 200. At least one finger must be known: none gives 0 / 0, which
    // is NaN.
    return new HyvPoint(average(fingers, 'pageX'), average(fingers, 'pageY'));
  }

  getMultiTouchZoomDelta(ids: number[]): number | null {
    return ids.length === 2 ? getZoom(this.__getFingers(ids)) : null;
  }

  getMultiTouchDelta(ids?: number[] | null): { deltaX: number; deltaY: number } | null | undefined {
    return ids ? getScroll(this.__getFingers(ids), ids.length === 2) : null;
  }
}
