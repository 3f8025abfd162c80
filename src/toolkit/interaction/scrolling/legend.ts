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
  HyvTimer,
  type HyvTouch,
  isCancelled,
} from '../../../toolkit';
import type { FiredEvent } from '../../display/displayable';
import type { TouchInput } from '../input';
import type { LogicalObject } from '../logical-object';
import type { HyvHandle } from './handle';
import { type HyvBaseScroller, HyvDownScroller, HyvUpScroller } from './legend-buttons';

const TICK = 50;

interface Preventable extends FiredEvent {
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
  static readonly MAX_SCROLL_VELOCITY_PER_SECOND = 30;
  static readonly _TEST_ID_THIS = 0;
  static readonly _TEST_ID_SCROLL_BUTTON_TOP = 1;
  static readonly _TEST_ID_SCROLL_BUTTON_BOTTOM = 2;

  private readonly top: HyvBaseScroller;
  private readonly bottom: HyvBaseScroller;
  private readonly topTimer: HyvTimer;
  private readonly bottomTimer: HyvTimer;
  private readonly rows: { item: LogicalObject; index: number }[] = [];
  private readonly rowHeight: number;
  private readonly viewHeight: number;
  /** Where the rows stand when the first one, or the last one, is in sight. */
  private readonly maxY: number;
  private readonly minY: number;
  private velocity = 0;
  private lastTick = 0;
  private lastTouchY = 0;
  /** Whether the finger on the rows has moved them. */
  private followsTouch = false;
  /** Where the rows stood when the button was pressed. */
  private pressedY = 0;

  constructor(
    context: HyvContext,
    x: number,
    y: number,
    width: number,
    height: number,
    legendHeight: number,
    private readonly handle: HyvHandle,
    itemCount: number,
  ) {
    super(context, x, y, width, height, 'scrollableLegend');
    const { HORIZONTAL_SCROLLER_PADDING: inset, SCROLLER_HEIGHT, VERTICAL_GAP } = HyvScrollableLegend;
    const margin = SCROLLER_HEIGHT + HyvScrollableLegend.VERTICAL_SCROLLER_PADDING + VERTICAL_GAP;
    this.top = new HyvUpScroller(context, width - 2 * inset, SCROLLER_HEIGHT, 'top');
    this.bottom = new HyvDownScroller(context, width - 2 * inset, SCROLLER_HEIGHT, 'bottom');
    this.top.setTranslateY(y + VERTICAL_GAP);
    this.bottom.setTranslateY(y + height - VERTICAL_GAP - SCROLLER_HEIGHT);
    for (const scroller of [this.top, this.bottom]) {
      scroller.setTranslateX(x + inset);
      this.addChild(scroller);
    }
    this.topTimer = new HyvTimer(context, TICK, this.scrollUp, this);
    this.bottomTimer = new HyvTimer(context, TICK, this.scrollDown, this);
    this.listen();
    handle.moveY(margin);
    this.viewHeight = height - 2 * margin;
    this.maxY = handle.getY();
    this.minY = this.maxY - legendHeight + this.viewHeight;
    this.rowHeight = legendHeight / (itemCount || 1);
    handle.setClipRect(new HyvRectangle(x, y + margin, width, this.viewHeight));
    this.updateButtons();
  }

  private listen(): void {
    const { top, bottom, handle } = this;
    if (HyvAgent.getAgent().isTouchDevice()) {
      for (const type of ['touchstart', 'touchmove', 'touchend']) {
        handle.addEventListener(type, this.hearRows, false, this);
        top.addEventListener(type, this.hearTopButton, false, this);
        bottom.addEventListener(type, this.hearBottomButton, false, this);
      }
      return;
    }
    top.addMouseEventHandlers();
    top.addEventListener('mousedown', this.onStartTopScroller, false, this);
    top.addEventListener('mouseup', this.onStopTopScroller, false, this);
    top.addEventListener('click', this.onClickTopScroller, false, this);
    bottom.addMouseEventHandlers();
    bottom.addEventListener('mousedown', this.onStartBottomScroller, false, this);
    bottom.addEventListener('mouseup', this.onStopBottomScroller, false, this);
    bottom.addEventListener('click', this.onClickBottomScroller, false, this);
  }

  private hearRows(event: TouchInput): void {
    this.getContext().getTouchManager().processAssociatedTouchDefault(event, this);
  }

  private hearTopButton(event: TouchInput): void {
    const touches = this.getContext().getTouchManager();
    touches.processAssociatedTouch(event, this.top, this.OnTouchStartTopScroller, this);
  }

  private hearBottomButton(event: TouchInput): void {
    const touches = this.getContext().getTouchManager();
    touches.processAssociatedTouch(event, this.bottom, this.OnTouchStartBottomScroller, this);
  }

  isTopScrollerDisabled(): boolean {
    return this.handle.getY() >= this.maxY;
  }

  isBottomScrollerDisabled(): boolean {
    return this.handle.getY() <= this.minY;
  }

  scrollLegend(dy: number): void {
    if (dy) {
      this.handle.moveY(dy);
      this.updateButtons();
    }
  }

  /** How far the rows have moved out at the top. */
  getScrolled(): number {
    return this.maxY - this.handle.getY();
  }

  scrollTo(distance: number): void {
    const y = Math.min(Math.max(this.maxY - distance, this.minY), this.maxY);
    this.scrollLegend(y - this.handle.getY());
  }

  private updateButtons(): void {
    this.top.setUpStateType(this.isTopScrollerDisabled() ? 0 : 1);
    this.bottom.setUpStateType(this.isBottomScrollerDisabled() ? 0 : 1);
  }

  processStartTopScroller(): void {
    this.hold(this.top, this.topTimer);
  }

  processStartBottomScroller(): void {
    this.hold(this.bottom, this.bottomTimer);
  }

  private hold(scroller: HyvBaseScroller, timer: HyvTimer): void {
    if (!HyvAgent.getAgent().isTouchDevice()) {
      scroller.drawActiveState();
      atNextMouseUp(() => timer.stop());
    }
    this.velocity = 0;
    this.pressedY = this.handle.getY();
    this.lastTick = Date.now();
    timer.start();
  }

  processStopTopScroller(): void {
    this.letGo(this.top, this.topTimer);
  }

  processStopBottomScroller(): void {
    this.letGo(this.bottom, this.bottomTimer);
  }

  private letGo(scroller: HyvBaseScroller, timer: HyvTimer): void {
    timer.stop();
    if (HyvAgent.getAgent().isTouchDevice()) {
      scroller.drawUpState();
    } else {
      scroller.drawOverState();
    }
  }

  /** One tick of the held button. */
  scrollUp(): void {
    if (this.isTopScrollerDisabled()) {
      this.onStopTopScroller();
    } else {
      this.scrollTo(this.getScrolled() - this.accelerate());
    }
  }

  scrollDown(): void {
    if (this.isBottomScrollerDisabled()) {
      this.onStopBottomScroller();
    } else {
      this.scrollTo(this.getScrolled() + this.accelerate());
    }
  }

  private accelerate(): number {
    const now = Date.now();
    const seconds = (now - this.lastTick) / 1000;
    const faster = this.velocity + HyvScrollableLegend.SCROLL_ACCELERATION_PER_SECOND * seconds;
    this.velocity = Math.min(HyvScrollableLegend.MAX_SCROLL_VELOCITY_PER_SECOND, faster);
    this.lastTick = now;
    return this.velocity;
  }

  processClickTopScroller(): void {
    this.scrollTo(this.getScrolled() - this.rowHeight);
    this.onStopTopScroller();
  }

  processClickBottomScroller(): void {
    this.scrollTo(this.getScrolled() + this.rowHeight);
    this.onStopBottomScroller();
  }

  onStartTopScroller(event?: Preventable): void {
    this.processStartTopScroller();
    event?.preventDefault?.();
  }

  onStopTopScroller(event?: Preventable): void {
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
    return this.forScroller(target, this.processStartTopScroller, this.processStartBottomScroller);
  }

  processScrollerEnd(target?: HyvDisplayable | null): boolean {
    return this.forScroller(target, this.processStopTopScroller, this.processStopBottomScroller);
  }

  private forScroller(
    target: HyvDisplayable | null | undefined,
    top: () => void,
    bottom: () => void,
  ): boolean {
    const scroller = [target, target?.getParent()].find(
      (object) => object === this.top || object === this.bottom,
    );
    if (scroller) {
      (scroller === this.top ? top : bottom).call(this);
    }
    return !!scroller;
  }

  OnTouchStartTopScroller(event: TouchInput, touch: HyvTouch): void {
    this.processStartTopScroller();
    this.claim(event, touch, this.top, 'scrollablelegendtop', this.OnTouchEndTopScroller);
  }

  OnTouchEndTopScroller(event?: TouchInput | null): void {
    this.endPress(event, this.pressedY + this.rowHeight);
    this.processStopTopScroller();
  }

  OnTouchStartBottomScroller(event: TouchInput, touch: HyvTouch): void {
    this.processStartBottomScroller();
    this.claim(event, touch, this.bottom, 'scrollablelegendbottom', this.OnTouchEndBottomScroller);
  }

  OnTouchEndBottomScroller(event?: TouchInput | null): void {
    this.endPress(event, this.pressedY - this.rowHeight);
    this.processStopBottomScroller();
  }

  /** A tap moves the rows by one, as a click does. */
  private endPress(event: TouchInput | null | undefined, y: number): void {
    if (event && !isCancelled(event) && Math.abs(this.handle.getY() - this.pressedY) < this.rowHeight) {
      this.scrollTo(this.maxY - y);
    }
    // To the components around the legend, a prevented touch is no tap beside their items.
    event?.preventDefault();
  }

  private claim(
    event: TouchInput,
    touch: HyvTouch,
    scroller: HyvBaseScroller,
    key: string,
    end: (event?: TouchInput | null) => void,
  ): void {
    const touches = this.getContext().getTouchManager();
    touches.saveProcessedTouch(touch.identifier, scroller, scroller, key, key, null, end, this);
    event.blockTouchHold();
  }

  immediateTouchAttempted(_event: TouchInput, touch: HyvTouch): void {
    const corner = this.localToStage(new HyvPoint(this.getX(), this.getY()));
    const bounds = new HyvRectangle(corner.x, corner.y, this.getWidth(), this.getHeight());
    const point = this.getContext().getRelativePosition(touch.pageX, touch.pageY);
    if (point && bounds.containsPoint(point.x, point.y)) {
      const key = 'scrollablelegend';
      this.lastTouchY = point.y;
      this.followsTouch = false;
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
    const scrolled = this.getScrolled();
    this.scrollTo(scrolled + this.lastTouchY - y);
    this.lastTouchY = y;
    this.followsTouch ||= this.getScrolled() !== scrolled;
    if (this.followsTouch) {
      event.preventDefault();
    }
  }

  immediateTouchEnded(): void {}

  /** @param row the item's place among all rows, since some of them may stand for no item */
  __registerObject(item: LogicalObject, row = this.rows.length): void {
    this.rows.push({ item, index: row });
  }

  processCategoryRollover(event: HyvCategoryRolloverEvent): void {
    const category = event.getCategory();
    const row = this.rows.find(({ item }) => HyvArrayUtils.indexOf(item.getCategories?.(), category) >= 0);
    if (row) {
      this.scrollIntoView(row.index);
    }
  }

  /** A row from above comes to the top of the window, one from below to its end. */
  scrollIntoView(index: number): void {
    const top = index * this.rowHeight;
    if (top >= this.getScrolled() + this.viewHeight - 1) {
      this.scrollTo(top + this.rowHeight - this.viewHeight);
    } else if (index >= 0 && top < this.getScrolled()) {
      this.scrollTo(top);
    }
  }

  dispatchTestEvent(id: number, type: string, parameters?: string | number): void {
    const parts = [this, this.top, this.bottom];
    parts[Math.max(id, 0)]?.dispatchDisplayableEvent(type, parameters);
  }
}
