/*
 * Keeps the place and length of a scrollbar's thumb in pixels and tells listeners how they change.
 * Arrow presses, track clicks and drags arrive from the child parts; pointer positions are turned
 * into distances from the bar's edge, clamped to the area between the arrows, stored, and passed
 * back to the thumb so that it follows. A move is told as the difference from __lastMove, so that
 * field has to be set before the thumb moves, while a resize tells the new range alone. Inside the
 * class the thumb's start includes the arrow's length; events carry it without.
 */
import { HyvContainer, HyvRect, HyvSolidStroke, HyvTimer } from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HyvPoint } from '../../geometry/values';
import type { MouseInput } from '../../interaction/input';
import { HyvScrollbarEvent } from '../control-events';
import { HyvScrollbarArrow } from './arrow';
import { getStagePoint, type Place } from './dragged-part';
import type { HyvScrollbarGripper } from './gripper';
import { HyvScrollbarThumb } from './thumb';
import { HyvScrollbarBackground } from './track';

type GripperType = 'gripperStart' | 'gripperEnd';

/** A bar that scrolls by its thumb, its track and its arrows. With grippers it also says how much is in sight. */
export class HyvScrollbar extends HyvContainer {
  /**
   * Both amounts are parts of the thumb's length, not of the area: a thumb of 80 goes 16 for an
   * arrow step and 80 for a page.
   */
  static readonly SMALL_SCROLL_AMOUNT = 0.2;
  static readonly LARGE_SCROLL_AMOUNT = 1;
  /**
   * Holds for dragging a gripper. Lengths set through the two setters are taken as they come, even
   * when shorter.
   */
  static readonly MIN_THUMB_SIZE = 30;
  static readonly SCROLL_TIMER_DELAY = 50;
  static readonly SCROLL_TIMER_INITIAL_DELAY = 400;
  /**
   * The three types are the keys under which __drags keeps its entries, so the thumb and both
   * grippers can be dragged at the same time without disturbing one another.
   */
  static readonly THUMB_TYPE = 'thumb';
  static readonly GRIPPER_START_TYPE = 'gripperStart';
  static readonly GRIPPER_END_TYPE = 'gripperEnd';
  /**
   * The ids are positions in the list that dispatchTestEvent builds; change both together.
   */
  static readonly _TEST_ID_THIS = 0;
  static readonly _TEST_ID_SCROLL_THUMB = 1;
  static readonly _TEST_ID_SCROLL_BUTTON_DOWN = 2;
  static readonly _TEST_ID_SCROLL_BUTTON_UP = 3;

  private readonly __bar: HyvRect;
  private readonly __downArrow: HyvScrollbarArrow;
  private readonly __upArrow: HyvScrollbarArrow;
  private readonly __thumb: HyvScrollbarThumb;
  /** As long as an arrow: in a short bar, arrows leave half of it to the thumb. */
  private readonly __areaStart: number;
  private readonly __areaLength: number;
  /**
   * Counted from the bar's edge, so at the very beginning it equals __areaStart and not 0.
   */
  private __thumbStart: number;
  private __thumbLength: number;
  /**
   * The thumb's start when listeners were last told, or when the present move began. __tellMove
   * measures from here.
   */
  private __lastMove: number;
  /** Where the pointer and the thumb were when a drag began, for each part that is dragged. */
  private readonly __drags = new Map<string, { at: number; start: number; end: number }>();
  /**
   * Set from press to release. It gives repeated steps their direction and makes sure that one
   * press ends with one complete event.
   */
  private __pressed: HyvScrollbarArrow | null = null;
  private readonly __initialTimer: HyvTimer;
  private readonly __repeatTimer: HyvTimer;

  constructor(
    context: HyvContext,
    x: number,
    y: number,
    width: number,
    height: number,
    private readonly __horizontal: boolean,
    drawGrippers = false,
    id?: string | null,
  ) {
    super(context);
    const { ORIENT_DOWN, ORIENT_LEFT, ORIENT_RIGHT, ORIENT_UP, WIDTH } = HyvScrollbarArrow;
    const length = __horizontal ? width : height;
    // Where a quarter of the length is the smaller value, a bar of 40 gives 10 to each arrow and
    // leaves an area of 20.
    this.__areaStart = Math.min(WIDTH, length / 4);
    this.__areaLength = length - 2 * this.__areaStart;
    // The thumb fills the whole area until a length is set.
    this.__thumbStart = this.__areaStart;
    this.__thumbLength = this.__areaLength;
    this.__lastMove = this.__areaStart;
    this.__initialTimer = new HyvTimer(
      context,
      HyvScrollbar.SCROLL_TIMER_INITIAL_DELAY,
      this.initRepeatScroll,
      this,
    );
    this.__repeatTimer = new HyvTimer(context, HyvScrollbar.SCROLL_TIMER_DELAY, this.repeatScroll, this);
    // The parts ask the scrollbar for its place and size while they are being made, so the bar and
    // the thumb's fields have to be ready before them.
    this.__bar = new HyvRect(context, x, y, width, height, id);
    this.__bar.setStroke(new HyvSolidStroke('black'));
    this.__bar.setPixelHinting(true);
    this.addChild(this.__bar);
    // In a horizontal bar the "down" arrow points left and scrolls back; in a vertical one it
    // points down and scrolls forwards.
    this.__downArrow = new HyvScrollbarArrow(this, __horizontal ? ORIENT_LEFT : ORIENT_DOWN);
    this.__upArrow = new HyvScrollbarArrow(this, __horizontal ? ORIENT_RIGHT : ORIENT_UP);
    this.__thumb = new HyvScrollbarThumb(this, drawGrippers);
    for (const part of [new HyvScrollbarBackground(this), this.__downArrow, this.__upArrow, this.__thumb]) {
      this.__bar.addChild(part);
    }
  }

  isHorizontal(): boolean {
    return this.__horizontal;
  }

  getX(): number {
    return this.__bar.getX();
  }

  getY(): number {
    return this.__bar.getY();
  }

  getWidth(): number {
    return this.__bar.getWidth();
  }

  getHeight(): number {
    return this.__bar.getHeight();
  }

  getScrollbarThumb(): HyvScrollbarThumb {
    return this.__thumb;
  }

  getScrollAreaStart(): number {
    return this.__areaStart;
  }

  getScrollAreaLength(): number {
    return this.__areaLength;
  }

  /** From the bar's edge; the logical start leaves the arrow out. */
  getThumbStart(): number {
    return this.__thumbStart;
  }

  getThumbLength(): number {
    return this.__thumbLength;
  }

  getLogicalThumbStart(): number {
    return this.__thumbStart - this.__areaStart;
  }

  /** In parts of the whole bar. */
  setThumbStartAndLength(start: number, length: number): void {
    // The share of the bar that lies between the arrows. In a bar of 200 with arrows of 20 it is
    // 160 / 200 = 0.8, so start 100 and length 50 become 80 and 40. The two are rounded apart from
    // each other.
    const scale = this.__areaLength / (this.__areaLength + 2 * this.__areaStart);
    this.setLogicalThumbStartAndLength(Math.round(start * scale), Math.round(length * scale));
  }

  /**
   * Takes a start that leaves the arrow out: 80 with an arrow of 20 is stored as 100. Nothing is
   * clamped and no event is fired, so the caller has to pass a range that fits the area.
   */
  setLogicalThumbStartAndLength(start: number, length: number): void {
    this.__placeThumb(this.__areaStart + start, length);
  }

  /**
   * The one way to change the thumb after construction. Both fields are stored first, because
   * updateSize reads them back through the getters.
   */
  private __placeThumb(start: number, length: number): void {
    this.__thumbStart = start;
    this.__thumbLength = length;
    this.__thumb.updateSize();
  }

  /**
   * Keeps the length and holds the thumb inside the area. With an area from 20 to 180 and a thumb
   * of 80, the start stays between 20 and 100.
   */
  moveTo(position: number): void {
    const start = this.__areaStart;
    this.__placeThumb(
      clamp(position, start, start + this.__areaLength - this.__thumbLength),
      this.__thumbLength,
    );
  }

  /**
   * Moves the start while the end stays. For a thumb from 20 to 100, position 90 is held back to
   * 70, which leaves the least length of 30.
   */
  moveStart(position: number): void {
    const end = this.__thumbStart + this.__thumbLength;
    const start = clamp(position, this.__areaStart, end - HyvScrollbar.MIN_THUMB_SIZE);
    this.__placeThumb(start, end - start);
  }

  /**
   * The counterpart of moveStart: the start stays, and the end goes no further than the end of the
   * area.
   */
  moveEnd(position: number): void {
    const start = this.__thumbStart;
    const last = this.__areaStart + this.__areaLength;
    this.__placeThumb(start, clamp(position, start + HyvScrollbar.MIN_THUMB_SIZE, last) - start);
  }

  /** By parts of the thumb's length. */
  doScroll(fraction: number): void {
    this.moveTo(this.__thumbStart + Math.round(this.__thumbLength * fraction));
  }

  moveSlider(pixels: number): void {
    this.moveTo(this.__thumbStart + pixels);
  }

  moveSliderPercent(percent: number): void {
    // Percentages beyond 100 either way, and NaN, are ignored rather than clamped. In an area of
    // 160, 25 moves the thumb by 40.
    if (Math.abs(percent) <= 100) {
      this.moveSlider((percent / 100) * this.__areaLength);
    }
  }

  /**
   * Silent unless tells is set. The start is noted first so that the event holds this move alone
   * and no earlier silent one.
   */
  move(percent: number, tells?: boolean, isComplete?: boolean): void {
    this.__lastMove = this.__thumbStart;
    this.moveSliderPercent(percent);
    if (tells) {
      this.__tellMove(isComplete);
    }
  }

  /** Nobody hears of a thumb that stayed, except that it came to rest. */
  private __tellMove(isComplete?: boolean): void {
    // The difference is taken after clamping, so it is the way really gone. A step of 16 in an
    // area of 160 is told as 16 and 0.1. As __lastMove is brought up to date here, a complete
    // event that follows directly carries a difference of 0.
    const delta = this.__thumbStart - this.__lastMove;
    this.__lastMove = this.__thumbStart;
    if (delta || isComplete) {
      const { SB_MOVE, SB_MOVE_COMPLETE } = HyvScrollbarEvent;
      const start = this.getLogicalThumbStart();
      const end = start + this.__thumbLength;
      const type = isComplete ? SB_MOVE_COMPLETE : SB_MOVE;
      this.FireListener(new HyvScrollbarEvent(type, this, start, end, delta, delta / this.__areaLength));
    }
  }

  private __tellResize(isComplete?: boolean): void {
    const { SB_RESIZE, SB_RESIZE_COMPLETE } = HyvScrollbarEvent;
    const start = this.getLogicalThumbStart();
    const type = isComplete ? SB_RESIZE_COMPLETE : SB_RESIZE;
    this.FireListener(new HyvScrollbarEvent(type, this, start, start + this.__thumbLength));
  }

  /**
   * Needs __pressed to be set: without an arrow the direction falls to backwards. At the end of
   * the area the thumb stays and no event goes out.
   */
  arrowScroll(): void {
    const orientation = this.__pressed?.getOrientation();
    const { ORIENT_DOWN, ORIENT_RIGHT } = HyvScrollbarArrow;
    const isForwards = orientation === ORIENT_RIGHT || orientation === ORIENT_DOWN;
    this.__lastMove = this.__thumbStart;
    this.doScroll(isForwards ? HyvScrollbar.SMALL_SCROLL_AMOUNT : -HyvScrollbar.SMALL_SCROLL_AMOUNT);
    this.__tellMove();
  }

  /**
   * The first step is made at once, so a short press scrolls too. The longer first delay keeps
   * such a press from starting the repetition.
   */
  processArrowDown(arrow: HyvScrollbarArrow): void {
    this.__pressed = arrow;
    this.arrowScroll();
    this.__initialTimer.reset();
    this.__initialTimer.start();
  }

  /**
   * Can run twice for one release, from the arrow and from the global mouse up. The second call
   * finds __pressed empty and tells nothing.
   */
  processArrowUp(): void {
    this.__initialTimer.stop();
    this.__repeatTimer.stop();
    if (this.__pressed) {
      this.__pressed = null;
      this.__tellMove(true);
    }
  }

  handleArrowDown(arrow: HyvScrollbarArrow, _event?: MouseInput): void {
    this.processArrowDown(arrow);
  }

  handleArrowUp(_arrow: HyvScrollbarArrow, _event?: MouseInput): void {
    this.processArrowUp();
  }

  /** The button may be released beside the arrow. */
  processGlobalMouseUp(): void {
    this.processArrowUp();
  }

  /**
   * Hands over from the first delay to the short one; the first timer is stopped so that it serves
   * once for each press.
   */
  initRepeatScroll(): void {
    this.__initialTimer.stop();
    this.__repeatTimer.start();
  }

  repeatScroll(): void {
    // A disabled arrow makes no step, but the timer runs on until the release.
    if (this.__pressed && !this.__pressed.isDisabled()) {
      this.arrowScroll();
    }
  }

  /**
   * Gives the distance from the bar's edge along its direction, on the same scale as __thumbStart.
   */
  private __along(stagePoint: HyvPoint): number {
    const { x, y } = this.stageToLocal(stagePoint);
    return this.__horizontal ? x - this.getX() : y - this.getY();
  }

  /** A click on the track leads one page towards it. */
  processBackgroundClick(stagePoint: HyvPoint): void {
    const position = this.__along(stagePoint);
    // For a thumb from 20 to 100, a click at 150 pages forwards and one at 10 pages back. A click
    // on the thumb or exactly on its edges does nothing.
    const isBehind = position > this.__thumbStart + this.__thumbLength;
    if (position < this.__thumbStart || isBehind) {
      this.__lastMove = this.__thumbStart;
      this.doScroll(isBehind ? HyvScrollbar.LARGE_SCROLL_AMOUNT : -HyvScrollbar.LARGE_SCROLL_AMOUNT);
      this.__tellMove();
      // A click has no release of its own to wait for, so the end of the move is told right after
      // the move.
      this.__tellMove(true);
    }
  }

  /**
   * The start and end are kept beside the pointer's place, since a drag of the far gripper counts
   * from the end.
   */
  private __startDrag(part: string, stagePoint: HyvPoint): void {
    const start = this.__thumbStart;
    this.__drags.set(part, { at: this.__along(stagePoint), start, end: start + this.__thumbLength });
  }

  processThumbDragStart(stagePoint: HyvPoint): void {
    this.__startDrag(HyvScrollbar.THUMB_TYPE, stagePoint);
    this.__lastMove = this.__thumbStart;
  }

  processThumbDragMove(stagePoint: HyvPoint): void {
    const drag = this.__drags.get(HyvScrollbar.THUMB_TYPE);
    if (drag) {
      // Counts from where the drag began, not from the last step. A pointer pressed at 50 on a
      // thumb at 20 gives 40 when it reaches 70. Having overshot the end of the area, it finds its
      // old spot on the thumb again on the way back.
      this.moveTo(drag.start + this.__along(stagePoint) - drag.at);
      this.__tellMove();
    }
  }

  processThumbDragEnd(stagePoint: HyvPoint): void {
    if (this.__along(stagePoint) !== this.__drags.get(HyvScrollbar.THUMB_TYPE)?.at) {
      this.__tellMove(true);
    }
  }

  getGripperItemType(gripper: HyvScrollbarGripper): GripperType {
    return gripper.__isAtStart() ? HyvScrollbar.GRIPPER_START_TYPE : HyvScrollbar.GRIPPER_END_TYPE;
  }

  processGripDragStart(gripper: HyvScrollbarGripper, stagePoint: HyvPoint): void {
    this.__startDrag(this.getGripperItemType(gripper), stagePoint);
    // Listeners hear of the range once before anything has moved.
    this.__tellResize();
  }

  processGripDragMove(gripper: HyvScrollbarGripper, stagePoint: HyvPoint): void {
    const drag = this.__drags.get(this.getGripperItemType(gripper));
    if (drag) {
      // Way gone since the drag began; it is added to the edge this gripper holds, and the
      // opposite edge is read afresh from the thumb.
      const way = this.__along(stagePoint) - drag.at;
      if (gripper.__isAtStart()) {
        this.moveStart(drag.start + way);
      } else {
        this.moveEnd(drag.end + way);
      }
      this.__tellResize();
    }
  }

  processGripDragEnd(): void {
    this.__tellResize(true);
  }

  handleGripDragStart(gripper: HyvScrollbarGripper, event: Place): void {
    this.processGripDragStart(gripper, getStagePoint(this.getContext(), event));
  }

  handleGripDragMove(gripper: HyvScrollbarGripper, event: Place): void {
    this.processGripDragMove(gripper, getStagePoint(this.getContext(), event));
  }

  /** Nobody hears of a gripper that a click has left where it was. */
  handleGripDragEnd(gripper: HyvScrollbarGripper, event: Place): void {
    if (
      this.__along(getStagePoint(this.getContext(), event)) !==
      this.__drags.get(this.getGripperItemType(gripper))?.at
    ) {
      this.processGripDragEnd();
    }
  }

  /**
   * The order of the list follows the _TEST_ID constants. Negative ids mean the scrollbar itself,
   * and ids past the list do nothing.
   */
  dispatchTestEvent(id: number, type: string, parameters?: string | number): void {
    const parts = [this, this.__thumb, this.__downArrow, this.__upArrow];
    parts[Math.max(id, 0)]?.dispatchDisplayableEvent(type, parameters);
  }
}

/**
 * If max lies below min, max wins, because it is applied last.
 */
function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max);
}
