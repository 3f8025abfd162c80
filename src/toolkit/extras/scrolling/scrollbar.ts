import { HyvContainer, HyvRect, HyvSolidStroke, HyvTimer } from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HyvPoint } from '../../geometry/values';
import type { MouseInput } from '../../interaction/input';
import { HyvScrollbarEvent } from '../control-events';
import { HyvScrollbarArrow } from './arrow';
import type { HyvScrollbarGripper } from './gripper';
import { HyvScrollbarThumb } from './thumb';
import { HyvScrollbarBackground } from './track';

type GripperType = 'gripperStart' | 'gripperEnd';

/** A bar that scrolls by its thumb, its track and its arrows. With grippers it also says how much is in sight. */
export class HyvScrollbar extends HyvContainer {
  static readonly SMALL_SCROLL_AMOUNT = 0.2;
  static readonly LARGE_SCROLL_AMOUNT = 1;
  static readonly MIN_THUMB_SIZE = 30;
  static readonly SCROLL_TIMER_DELAY = 50;
  static readonly SCROLL_TIMER_INITIAL_DELAY = 400;
  static readonly THUMB_TYPE = 'thumb';
  static readonly GRIPPER_START_TYPE = 'gripperStart';
  static readonly GRIPPER_END_TYPE = 'gripperEnd';
  static readonly _TEST_ID_THIS = 0;
  static readonly _TEST_ID_SCROLL_THUMB = 1;
  static readonly _TEST_ID_SCROLL_BUTTON_DOWN = 2;
  static readonly _TEST_ID_SCROLL_BUTTON_UP = 3;

  private readonly bar: HyvRect;
  private readonly downArrow: HyvScrollbarArrow;
  private readonly upArrow: HyvScrollbarArrow;
  private readonly thumb: HyvScrollbarThumb;
  /** As long as an arrow: in a short bar, arrows leave half of it to the thumb. */
  private readonly areaStart: number;
  private readonly areaLength: number;
  private thumbStart: number;
  private thumbLength: number;
  private lastMove: number;
  /** Where the pointer and the thumb were when a drag began, for each part that is dragged. */
  private readonly drags = new Map<string, { at: number; start: number; end: number }>();
  private pressed: HyvScrollbarArrow | null = null;
  private readonly initialTimer: HyvTimer;
  private readonly repeatTimer: HyvTimer;

  constructor(
    context: HyvContext,
    x: number,
    y: number,
    width: number,
    height: number,
    private readonly horizontal: boolean,
    drawGrippers = false,
    id?: string | null,
  ) {
    super(context);
    const { ORIENT_DOWN, ORIENT_LEFT, ORIENT_RIGHT, ORIENT_UP, WIDTH } = HyvScrollbarArrow;
    const length = horizontal ? width : height;
    this.areaStart = Math.min(WIDTH, length / 4);
    this.areaLength = length - 2 * this.areaStart;
    this.thumbStart = this.areaStart;
    this.thumbLength = this.areaLength;
    this.lastMove = this.areaStart;
    this.initialTimer = new HyvTimer(
      context,
      HyvScrollbar.SCROLL_TIMER_INITIAL_DELAY,
      this.initRepeatScroll,
      this,
    );
    this.repeatTimer = new HyvTimer(context, HyvScrollbar.SCROLL_TIMER_DELAY, this.repeatScroll, this);
    this.bar = new HyvRect(context, x, y, width, height, id);
    this.bar.setStroke(new HyvSolidStroke('black'));
    this.bar.setPixelHinting(true);
    this.addChild(this.bar);
    this.downArrow = new HyvScrollbarArrow(this, horizontal ? ORIENT_LEFT : ORIENT_DOWN);
    this.upArrow = new HyvScrollbarArrow(this, horizontal ? ORIENT_RIGHT : ORIENT_UP);
    this.thumb = new HyvScrollbarThumb(this, drawGrippers);
    for (const part of [new HyvScrollbarBackground(this), this.downArrow, this.upArrow, this.thumb]) {
      this.bar.addChild(part);
    }
  }

  isHorizontal(): boolean {
    return this.horizontal;
  }

  getX(): number {
    return this.bar.getX();
  }

  getY(): number {
    return this.bar.getY();
  }

  getWidth(): number {
    return this.bar.getWidth();
  }

  getHeight(): number {
    return this.bar.getHeight();
  }

  getScrollbarThumb(): HyvScrollbarThumb {
    return this.thumb;
  }

  getScrollAreaStart(): number {
    return this.areaStart;
  }

  getScrollAreaLength(): number {
    return this.areaLength;
  }

  /** From the bar's edge; the logical start leaves the arrow out. */
  getThumbStart(): number {
    return this.thumbStart;
  }

  getThumbLength(): number {
    return this.thumbLength;
  }

  getLogicalThumbStart(): number {
    return this.thumbStart - this.areaStart;
  }

  /** In parts of the whole bar. */
  setThumbStartAndLength(start: number, length: number): void {
    const scale = this.areaLength / (this.areaLength + 2 * this.areaStart);
    this.setLogicalThumbStartAndLength(Math.round(start * scale), Math.round(length * scale));
  }

  setLogicalThumbStartAndLength(start: number, length: number): void {
    this.placeThumb(this.areaStart + start, length);
  }

  private placeThumb(start: number, length: number): void {
    this.thumbStart = start;
    this.thumbLength = length;
    this.thumb.updateSize();
  }

  moveTo(position: number): void {
    const start = this.areaStart;
    this.placeThumb(clamp(position, start, start + this.areaLength - this.thumbLength), this.thumbLength);
  }

  moveStart(position: number): void {
    const end = this.thumbStart + this.thumbLength;
    const start = clamp(position, this.areaStart, end - HyvScrollbar.MIN_THUMB_SIZE);
    this.placeThumb(start, end - start);
  }

  moveEnd(position: number): void {
    const start = this.thumbStart;
    const last = this.areaStart + this.areaLength;
    this.placeThumb(start, clamp(position, start + HyvScrollbar.MIN_THUMB_SIZE, last) - start);
  }

  /** By parts of the thumb's length. */
  doScroll(fraction: number): void {
    this.moveTo(this.thumbStart + Math.round(this.thumbLength * fraction));
  }

  moveSlider(pixels: number): void {
    this.moveTo(this.thumbStart + pixels);
  }

  moveSliderPercent(percent: number): void {
    if (Math.abs(percent) <= 100) {
      this.moveSlider((percent / 100) * this.areaLength);
    }
  }

  move(percent: number, tells?: boolean, isComplete?: boolean): void {
    this.lastMove = this.thumbStart;
    this.moveSliderPercent(percent);
    if (tells) {
      this.tellMove(isComplete);
    }
  }

  /** Nobody hears of a thumb that stayed, except that it came to rest. */
  private tellMove(isComplete?: boolean): void {
    const delta = this.thumbStart - this.lastMove;
    this.lastMove = this.thumbStart;
    if (delta || isComplete) {
      const { SB_MOVE, SB_MOVE_COMPLETE } = HyvScrollbarEvent;
      const start = this.getLogicalThumbStart();
      const end = start + this.thumbLength;
      const type = isComplete ? SB_MOVE_COMPLETE : SB_MOVE;
      this.FireListener(new HyvScrollbarEvent(type, this, start, end, delta, delta / this.areaLength));
    }
  }

  private tellResize(isComplete?: boolean): void {
    const { SB_RESIZE, SB_RESIZE_COMPLETE } = HyvScrollbarEvent;
    const start = this.getLogicalThumbStart();
    const type = isComplete ? SB_RESIZE_COMPLETE : SB_RESIZE;
    this.FireListener(new HyvScrollbarEvent(type, this, start, start + this.thumbLength));
  }

  arrowScroll(): void {
    const orientation = this.pressed?.getOrientation();
    const { ORIENT_DOWN, ORIENT_RIGHT } = HyvScrollbarArrow;
    const isForwards = orientation === ORIENT_RIGHT || orientation === ORIENT_DOWN;
    this.lastMove = this.thumbStart;
    this.doScroll(isForwards ? HyvScrollbar.SMALL_SCROLL_AMOUNT : -HyvScrollbar.SMALL_SCROLL_AMOUNT);
    this.tellMove();
  }

  processArrowDown(arrow: HyvScrollbarArrow): void {
    this.pressed = arrow;
    this.arrowScroll();
    this.initialTimer.reset();
    this.initialTimer.start();
  }

  processArrowUp(): void {
    this.initialTimer.stop();
    this.repeatTimer.stop();
    if (this.pressed) {
      this.pressed = null;
      this.tellMove(true);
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

  initRepeatScroll(): void {
    this.initialTimer.stop();
    this.repeatTimer.start();
  }

  repeatScroll(): void {
    if (this.pressed && !this.pressed.isDisabled()) {
      this.arrowScroll();
    }
  }

  private along(stagePoint: HyvPoint): number {
    const { x, y } = this.stageToLocal(stagePoint);
    return this.horizontal ? x - this.getX() : y - this.getY();
  }

  /** A click on the track leads one page towards it. */
  processBackgroundClick(stagePoint: HyvPoint): void {
    const position = this.along(stagePoint);
    const isBehind = position > this.thumbStart + this.thumbLength;
    if (position < this.thumbStart || isBehind) {
      this.lastMove = this.thumbStart;
      this.doScroll(isBehind ? HyvScrollbar.LARGE_SCROLL_AMOUNT : -HyvScrollbar.LARGE_SCROLL_AMOUNT);
      this.tellMove();
      this.tellMove(true);
    }
  }

  private startDrag(part: string, stagePoint: HyvPoint): void {
    const start = this.thumbStart;
    this.drags.set(part, { at: this.along(stagePoint), start, end: start + this.thumbLength });
  }

  processThumbDragStart(stagePoint: HyvPoint): void {
    this.startDrag(HyvScrollbar.THUMB_TYPE, stagePoint);
    this.lastMove = this.thumbStart;
  }

  processThumbDragMove(stagePoint: HyvPoint): void {
    const drag = this.drags.get(HyvScrollbar.THUMB_TYPE);
    if (drag) {
      this.moveTo(drag.start + this.along(stagePoint) - drag.at);
      this.tellMove();
    }
  }

  processThumbDragEnd(stagePoint: HyvPoint): void {
    if (this.along(stagePoint) !== this.drags.get(HyvScrollbar.THUMB_TYPE)?.at) {
      this.tellMove(true);
    }
  }

  getGripperItemType(gripper: HyvScrollbarGripper): GripperType {
    return gripper.isAtStart() ? HyvScrollbar.GRIPPER_START_TYPE : HyvScrollbar.GRIPPER_END_TYPE;
  }

  processGripDragStart(gripper: HyvScrollbarGripper, stagePoint: HyvPoint): void {
    this.startDrag(this.getGripperItemType(gripper), stagePoint);
    this.tellResize();
  }

  processGripDragMove(gripper: HyvScrollbarGripper, stagePoint: HyvPoint): void {
    const drag = this.drags.get(this.getGripperItemType(gripper));
    if (drag) {
      const way = this.along(stagePoint) - drag.at;
      if (gripper.isAtStart()) {
        this.moveStart(drag.start + way);
      } else {
        this.moveEnd(drag.end + way);
      }
      this.tellResize();
    }
  }

  processGripDragEnd(): void {
    this.tellResize(true);
  }

  handleGripDragEnd(gripper: HyvScrollbarGripper, stagePoint: HyvPoint): void {
    if (this.along(stagePoint) !== this.drags.get(this.getGripperItemType(gripper))?.at) {
      this.processGripDragEnd();
    }
  }

  dispatchTestEvent(id: number, type: string, parameters?: string | number): void {
    const parts = [this, this.thumb, this.downArrow, this.upArrow];
    parts[Math.max(id, 0)]?.dispatchDisplayableEvent(type, parameters);
  }
}

function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max);
}
