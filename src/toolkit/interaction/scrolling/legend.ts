/*
 * Scrolls the rows of a legend between two limits, by mouse, by finger or by the category that is
 * pointed at elsewhere. The state is the handle's y: it is greatest with the first row in sight
 * and falls as the rows move up. Requests are turned into a scrolled distance, which __scrollTo
 * limits before scrollLegend moves the handle and updates both buttons. Pressing a button starts
 * its timer, whose ticks move the rows faster and faster until it is let go or the end is reached.
 * Touch devices get touch listeners through the touch manager and others get mouse listeners, so
 * only one of the two paths is in use.
 */
import {
  atNextMouseUp,
  HyvAgent,
  HyvArrayUtils,
  type HyvCategoryRolloverEvent,
  type HyvContext,
  type HyvDisplayable,
  HyvPoint,
  HyvRect,
  HyvRectangle,
  HyvSolidFill,
  HyvTimer,
  type HyvTouch,
  isCancelled,
} from '../../../toolkit';
import type { FiredEvent } from '../../display/displayable';
import type { TouchInput } from '../input';
import type { LogicalObject } from '../logical-object';
import { HyvHandle } from './handle';
import { type HyvBaseScroller, HyvDownScroller, HyvUpScroller } from './legend-buttons';

/**
 * Milliseconds between two moves while a button is held.
 */
const TICK = 50;

interface Preventable extends FiredEvent {
  /**
   * Optional, as an event need not have it; the handlers below also run without any event.
   */
  preventDefault?(): void;
}

/** The window of a legend whose rows need more height than there is, with a button at each end. */
export class HyvScrollableLegend extends HyvRect {
  static readonly VERTICAL_GAP = 4;
  static readonly SCROLLER_HEIGHT = 10;
  static readonly HORIZONTAL_SCROLLER_PADDING = 2;
  static readonly VERTICAL_SCROLLER_PADDING = 2;
  /** What a tick of the held button moves the rows, more for each second and at most. */
  static readonly SCROLL_ACCELERATION_PER_SECOND = 7;
  /**
   * With 7 more per second, this is reached after about 4.3 seconds of holding.
   */
  static readonly MAX_SCROLL_VELOCITY_PER_SECOND = 30;
  static readonly _TEST_ID_THIS = 0;
  static readonly _TEST_ID_SCROLL_BUTTON_TOP = 1;
  static readonly _TEST_ID_SCROLL_BUTTON_BOTTOM = 2;

  /** Without rows it holds none. */
  private readonly __handle: HyvHandle;
  private readonly __top: HyvBaseScroller;
  private readonly __bottom: HyvBaseScroller;
  private readonly __topTimer: HyvTimer;
  private readonly __bottomTimer: HyvTimer;
  private readonly __rows: { item: LogicalObject; index: number }[] = [];
  private readonly __rowHeight: number;
  private readonly __viewHeight: number;
  /** Where the rows stand when the first one, or the last one, is in sight. */
  private readonly __maxY: number;
  private readonly __minY: number;
  /**
   * The distance of the latest tick, not of a second. It starts at 0 with each press.
   */
  private __velocity = 0;
  private __lastTick = 0;
  /**
   * In the same coordinates as the point found for the touch, not those of the page.
   */
  private __lastTouchY = 0;
  /** Whether the finger on the rows has moved them. */
  private __followsTouch = false;
  /** Where the rows stood when the button was pressed. */
  private __pressedY = 0;

  constructor(
    context: HyvContext,
    x: number,
    y: number,
    width: number,
    height: number,
    legendHeight: number,
    handle: HyvHandle | null | undefined,
    itemCount: number,
  ) {
    super(context, x, y, width, height, 'scrollableLegend');
    // With an empty handle in its place, no other method has to test for missing rows.
    this.__handle = handle ?? new HyvHandle(context);
    const { HORIZONTAL_SCROLLER_PADDING: inset, SCROLLER_HEIGHT, VERTICAL_GAP } = HyvScrollableLegend;
    // What each end gives up for its button: 10 + 2 + 4 = 16.
    const margin = SCROLLER_HEIGHT + HyvScrollableLegend.VERTICAL_SCROLLER_PADDING + VERTICAL_GAP;
    this.__top = new HyvUpScroller(context, width - 2 * inset, SCROLLER_HEIGHT, 'top');
    this.__bottom = new HyvDownScroller(context, width - 2 * inset, SCROLLER_HEIGHT, 'bottom');
    this.__top.setTranslateY(y + VERTICAL_GAP);
    this.__bottom.setTranslateY(y + height - VERTICAL_GAP - SCROLLER_HEIGHT);
    for (const scroller of [this.__top, this.__bottom]) {
      scroller.setTranslateX(x + inset);
      this.addChild(scroller);
    }
    this.__topTimer = new HyvTimer(context, TICK, this.scrollUp, this);
    this.__bottomTimer = new HyvTimer(context, TICK, this.scrollDown, this);
    this.__listen(legendHeight);
    // Brings the first row below the upper button. The upper limit is read from the handle
    // afterwards, so it has to be moved by then.
    this.__handle.moveY(margin);
    this.__viewHeight = height - 2 * margin;
    this.__maxY = this.__handle.getY();
    // With a height of 100 and 300 of rows, the view is 68 and the rows move between 16 and 16 -
    // 300 + 68 = -216.
    this.__minY = this.__maxY - legendHeight + this.__viewHeight;
    // A legend without items would otherwise divide by zero.
    this.__rowHeight = legendHeight / (itemCount || 1);
    // Shows on screen only when the handle is rendered.
    this.__handle.setClipRect(new HyvRectangle(x, y + margin, width, this.__viewHeight));
    this.__updateButtons();
  }

  private __listen(legendHeight: number): void {
    if (HyvAgent.getAgent().isTouchDevice()) {
      // Fingers also move the rows by the blank between their words.
      const blank = new HyvRect(this.getContext(), this.getX(), this.getY(), this.getWidth(), legendHeight);
      blank.setFill(new HyvSolidFill('white', 0));
      // At the very back, so that the rows in front of it still get their own touches.
      this.__handle.addChildAt(blank, 0);
      for (const type of ['touchstart', 'touchmove', 'touchend']) {
        this.__handle.addEventListener(type, this.__hearRows, false, this);
        this.__top.addEventListener(type, this.__hearTopButton, false, this);
        this.__bottom.addEventListener(type, this.__hearBottomButton, false, this);
      }
      // Without this, a touch device would also hear the mouse events that browsers send after a
      // tap, and move twice.
      return;
    }
    this.__top.addMouseEventHandlers();
    this.__top.addEventListener('mousedown', this.onStartTopScroller, false, this);
    this.__top.addEventListener('mouseup', this.onStopTopScroller, false, this);
    this.__top.addEventListener('click', this.onClickTopScroller, false, this);
    this.__bottom.addMouseEventHandlers();
    this.__bottom.addEventListener('mousedown', this.onStartBottomScroller, false, this);
    this.__bottom.addEventListener('mouseup', this.onStopBottomScroller, false, this);
    this.__bottom.addEventListener('click', this.onClickBottomScroller, false, this);
  }

  private __hearRows(event: TouchInput): void {
    // Registers the legend itself for the touch; immediateTouchAttempted then decides whether it
    // began inside the window.
    this.getContext().getTouchManager().processAssociatedTouchDefault(event, this);
  }

  private __hearTopButton(event: TouchInput): void {
    const touches = this.getContext().getTouchManager();
    touches.processAssociatedTouch(event, this.__top, this.OnTouchStartTopScroller, this);
  }

  private __hearBottomButton(event: TouchInput): void {
    const touches = this.getContext().getTouchManager();
    touches.processAssociatedTouch(event, this.__bottom, this.OnTouchStartBottomScroller, this);
  }

  isTopScrollerDisabled(): boolean {
    return this.__handle.getY() >= this.__maxY;
  }

  isBottomScrollerDisabled(): boolean {
    return this.__handle.getY() <= this.__minY;
  }

  scrollLegend(dy: number): void {
    // Applies no limits, so callers have to keep the rows within them. A distance of 0 leaves the
    // buttons undrawn, which keeps their hover look.
    if (dy) {
      this.__handle.moveY(dy);
      this.__updateButtons();
    }
  }

  /** How far the rows have moved out at the top. */
  __getScrolled(): number {
    return this.__maxY - this.__handle.getY();
  }

  __scrollTo(distance: number): void {
    // A distance of -20 ends at 16 and one of 500 at -216, in the example above. The upper limit
    // is applied last, so rows that are shorter than the window stay at their start.
    const y = Math.min(Math.max(this.__maxY - distance, this.__minY), this.__maxY);
    this.scrollLegend(y - this.__handle.getY());
  }

  private __updateButtons(): void {
    // The numbers are the disabled and the enabled state of the buttons.
    this.__top.setUpStateType(this.isTopScrollerDisabled() ? 0 : 1);
    this.__bottom.setUpStateType(this.isBottomScrollerDisabled() ? 0 : 1);
  }

  processStartTopScroller(): void {
    this.__hold(this.__top, this.__topTimer);
  }

  processStartBottomScroller(): void {
    this.__hold(this.__bottom, this.__bottomTimer);
  }

  private __hold(scroller: HyvBaseScroller, timer: HyvTimer): void {
    if (!HyvAgent.getAgent().isTouchDevice()) {
      scroller.drawActiveState();
      // The button hears no mouseup when the pointer has left it, and the timer would then run on.
      atNextMouseUp(() => timer.stop());
    }
    this.__velocity = 0;
    this.__pressedY = this.__handle.getY();
    // The first tick measures its time from the press, not from an earlier hold.
    this.__lastTick = Date.now();
    timer.start();
  }

  processStopTopScroller(): void {
    this.__letGo(this.__top, this.__topTimer);
  }

  processStopBottomScroller(): void {
    this.__letGo(this.__bottom, this.__bottomTimer);
  }

  private __letGo(scroller: HyvBaseScroller, timer: HyvTimer): void {
    timer.stop();
    if (HyvAgent.getAgent().isTouchDevice()) {
      scroller.drawUpState();
    } else {
      // After a mouse press the pointer is usually still on the button, while a finger leaves no
      // hover behind.
      scroller.drawOverState();
    }
  }

  /** One tick of the held button. */
  scrollUp(): void {
    // Checked before moving, so the tick after the one that reached the end stops the timer.
    if (this.isTopScrollerDisabled()) {
      this.onStopTopScroller();
    } else {
      this.__scrollTo(this.__getScrolled() - this.__accelerate());
    }
  }

  scrollDown(): void {
    if (this.isBottomScrollerDisabled()) {
      this.onStopBottomScroller();
    } else {
      this.__scrollTo(this.__getScrolled() + this.__accelerate());
    }
  }

  private __accelerate(): number {
    const now = Date.now();
    // Uses the time that has really passed, so a late tick gains more speed. At 50 ms apart the
    // moves are 0.35, 0.7, 1.05 and so on.
    const seconds = (now - this.__lastTick) / 1000;
    const faster = this.__velocity + HyvScrollableLegend.SCROLL_ACCELERATION_PER_SECOND * seconds;
    this.__velocity = Math.min(HyvScrollableLegend.MAX_SCROLL_VELOCITY_PER_SECOND, faster);
    this.__lastTick = now;
    return this.__velocity;
  }

  processClickTopScroller(): void {
    // Near the end the limits cut the step short, so a click there moves by less than a row.
    this.__scrollTo(this.__getScrolled() - this.__rowHeight);
    this.onStopTopScroller();
  }

  processClickBottomScroller(): void {
    this.__scrollTo(this.__getScrolled() + this.__rowHeight);
    this.onStopBottomScroller();
  }

  onStartTopScroller(event?: Preventable): void {
    this.processStartTopScroller();
    event?.preventDefault?.();
  }

  onStopTopScroller(event?: Preventable): void {
    // Ticks and clicks call this without an event to end a hold, hence the optional parameter.
    this.processStopTopScroller();
    event?.preventDefault?.();
  }

  onClickTopScroller(event?: Preventable): void {
    this.processClickTopScroller();
    event?.preventDefault?.();
  }

  onStartBottomScroller(event?: Preventable): void {
    this.processStartBottomScroller();
    event?.preventDefault?.();
  }

  onStopBottomScroller(event?: Preventable): void {
    this.processStopBottomScroller();
    event?.preventDefault?.();
  }

  onClickBottomScroller(event?: Preventable): void {
    this.processClickBottomScroller();
    event?.preventDefault?.();
  }

  /** For owners that find out by themselves what the pointer is on. */
  processScrollerStart(target?: HyvDisplayable | null): boolean {
    return this.__forScroller(target, this.processStartTopScroller, this.processStartBottomScroller);
  }

  processScrollerEnd(target?: HyvDisplayable | null): boolean {
    return this.__forScroller(target, this.processStopTopScroller, this.processStopBottomScroller);
  }

  private __forScroller(
    target: HyvDisplayable | null | undefined,
    top: () => void,
    bottom: () => void,
  ): boolean {
    // The pointer is mostly on a shape inside the button, so the parent counts as well. Without a
    // target, nothing matches and the result is false.
    const scroller = [target, target?.getParent()].find(
      (object) => object === this.__top || object === this.__bottom,
    );
    if (scroller) {
      // The methods are passed without their object, so it is given here.
      (scroller === this.__top ? top : bottom).call(this);
    }
    return !!scroller;
  }

  OnTouchStartTopScroller(event: TouchInput, touch: HyvTouch): void {
    this.processStartTopScroller();
    this.__claim(event, touch, this.__top, 'scrollablelegendtop', this.OnTouchEndTopScroller);
  }

  OnTouchEndTopScroller(event?: TouchInput | null): void {
    // The upper button brings rows down, which means a greater y; the lower one subtracts instead.
    this.__endPress(event, this.__pressedY + this.__rowHeight);
    this.processStopTopScroller();
  }

  OnTouchStartBottomScroller(event: TouchInput, touch: HyvTouch): void {
    this.processStartBottomScroller();
    this.__claim(event, touch, this.__bottom, 'scrollablelegendbottom', this.OnTouchEndBottomScroller);
  }

  OnTouchEndBottomScroller(event?: TouchInput | null): void {
    this.__endPress(event, this.__pressedY - this.__rowHeight);
    this.processStopBottomScroller();
  }

  /** A tap moves the rows by one, as a click does. */
  private __endPress(event: TouchInput | null | undefined, y: number): void {
    // A short press may already have moved the rows by a tick or two. The step counts from where
    // they stood at the press, so 16 becomes exactly 1 and not 0.65. A longer hold has moved by a
    // row or more and stays where it is, as does a cancelled touch or one that ends without an
    // event.
    if (event && !isCancelled(event) && Math.abs(this.__handle.getY() - this.__pressedY) < this.__rowHeight) {
      this.__scrollTo(this.__maxY - y);
    }
    // To the components around the legend, a prevented touch is no tap beside their items.
    event?.preventDefault();
  }

  private __claim(
    event: TouchInput,
    touch: HyvTouch,
    scroller: HyvBaseScroller,
    key: string,
    end: (event?: TouchInput | null) => void,
  ): void {
    const touches = this.getContext().getTouchManager();
    // Keeps the end method under the touch's identifier, so that the hold ends with the finger
    // that began it.
    touches.saveProcessedTouch(touch.identifier, scroller, scroller, key, key, null, end, this);
    event.blockTouchHold();
  }

  immediateTouchAttempted(_event: TouchInput, touch: HyvTouch): void {
    // The corner is taken to the stage's coordinates, as the touch is below, so the two can be
    // compared even if the legend has been moved.
    const corner = this.localToStage(new HyvPoint(this.getX(), this.getY()));
    const bounds = new HyvRectangle(corner.x, corner.y, this.getWidth(), this.getHeight());
    const point = this.getContext().getRelativePosition(touch.pageX, touch.pageY);
    // A touch outside the window isn't claimed, though the rows themselves may reach further than
    // what is shown of them.
    if (point && bounds.containsPoint(point.x, point.y)) {
      const key = 'scrollablelegend';
      this.__lastTouchY = point.y;
      this.__followsTouch = false;
      this.getContext()
        .getTouchManager()
        .saveProcessedTouchDefault(touch.identifier, this, this, key, key, this);
    }
  }

  immediateTouchMoved(event: TouchInput, touch: HyvTouch): void {
    // From rows that are at their end already, a finger scrolls the page.
    if (event.getNativeEvent()?.cancelable === false) {
      return;
    }
    const { y } = this.getContext().getRelativePosition(touch.pageX, touch.pageY) ?? { y: touch.pageY };
    const scrolled = this.__getScrolled();
    // A finger that goes up from 150 to 120 adds 30 to the scrolled distance.
    this.__scrollTo(scrolled + this.__lastTouchY - y);
    // Kept even when the rows are at a limit, so that they follow at once when the finger turns
    // round.
    this.__lastTouchY = y;
    // Stays true for the rest of the touch. Otherwise the page would begin to scroll in the middle
    // of a gesture as soon as the rows reach their end.
    this.__followsTouch ||= this.__getScrolled() !== scrolled;
    if (this.__followsTouch) {
      event.preventDefault();
    }
  }

  /**
   * Nothing runs on after a finger on the rows, and the next touch sets its own start.
   */
  immediateTouchEnded(): void {}

  /** @param row the item's place among all rows, since some of them may stand for no item */
  __registerObject(item: LogicalObject, row = this.__rows.length): void {
    // The default place fits only if all rows before this one were registered too; after a gap it
    // has to be passed.
    this.__rows.push({ item, index: row });
  }

  processCategoryRollover(event: HyvCategoryRolloverEvent): void {
    const category = event.getCategory();
    // The first registered item with the category wins, and a category that no item has leaves the
    // rows alone.
    const row = this.__rows.find(({ item }) => HyvArrayUtils.indexOf(item.getCategories?.(), category) >= 0);
    if (row) {
      this.scrollIntoView(row.index);
    }
  }

  /** A row from above comes to the top of the window, one from below to its end. */
  scrollIntoView(index: number): void {
    const top = index * this.__rowHeight;
    // A row with no more than its first pixel in sight counts as below. One that shows more of
    // itself at the lower edge stays there, even if its end is cut off.
    if (top >= this.__getScrolled() + this.__viewHeight - 1) {
      // Row 19 of height 15 in a window of 68 gives 285 + 15 - 68 = 232.
      this.__scrollTo(top + this.__rowHeight - this.__viewHeight);
    } else if (index >= 0 && top < this.__getScrolled()) {
      this.__scrollTo(top);
    }
  }

  dispatchTestEvent(id: number, type: string, parameters?: string | number): void {
    const parts = [this, this.__top, this.__bottom];
    // A negative id means the legend itself, and one above 2 finds no part and does nothing.
    parts[Math.max(id, 0)]?.dispatchDisplayableEvent(type, parameters);
  }
}
