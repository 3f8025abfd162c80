/*
 * Clips its children to a box of limited size and lets scrollbars move them. Children go into an
 * inner pane, while the scrollbars live in a second container above it. Adding or removing a
 * single child runs `refresh`, which measures the pane, rebuilds the scrollbars and ties them to
 * their `Axis`, which turns the thumb's place into an offset for the pane. A moved thumb goes
 * through `__scroll`, which shifts the pane and then fires a `HyvScrollEvent`.
 */
import { HyvClipPath, HyvContainer, HyvRectangle, isLocaleR2L, uniqueNumber } from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvIterator } from '../../display/iterator';
import { HyvScrollbarEvent, HyvScrollEvent } from '../control-events';
import { HyvScrollbar } from './scrollbar';

type Child = HyvContainer | null | undefined;

/** One direction in which the content may be too long. */
class Axis {
  scrollbar: HyvScrollbar | null = null;
  /** The thumb's place outlives the scrollbar. */
  private __thumb = 0;
  /** How far the content moves for a pixel of the thumb. */
  private __scale = 0;

  /** @param full the content's length, of which only a part is visible */
  attach(scrollbar: HyvScrollbar, full: number, visible: number): void {
    const track = scrollbar.getScrollAreaLength();
    // A short track needs room for the thumb to move.
    const length = Math.max((visible / full) * track, Math.min(HyvScrollbar.MIN_THUMB_SIZE, track / 2));
    this.scrollbar = scrollbar;
    // With 300 pixels of content, 100 of them visible, a track of 70 and a thumb of 30, the scale
    // is 200 / 40 = 5, and a thumb at 20 moves the content by -100. When the thumb fills the
    // track, the 1 avoids a division by zero.
    this.__scale = (full - visible) / (track - length || 1);
    // A remembered place may lie beyond the end of a shorter way, so it is cut back before the
    // scrollbar gets it.
    this.__thumb = Math.min(this.__thumb, track - length);
    scrollbar.setLogicalThumbStartAndLength(this.__thumb, length);
  }

  /**
   * Keeps the thumb's place, so that the next `attach` puts a new scrollbar where the old one
   * stood. Until then `getOffset` is 0.
   */
  detach(): void {
    this.scrollbar = null;
  }

  /**
   * Takes over the scrollbar's own value, and without a scrollbar forgets the remembered place.
   */
  follow(): void {
    this.__thumb = this.scrollbar?.getLogicalThumbStart() ?? 0;
  }

  getOffset(): number {
    return this.scrollbar ? -this.__thumb * this.__scale : 0;
  }

  /** What a listener hears: how much of the way is left. */
  getPosition(): number {
    const length = this.scrollbar && Math.max(this.scrollbar.getWidth(), this.scrollbar.getHeight());
    return length ? length * this.__scale + this.getOffset() : 0;
  }
}

/** Shows children in a box of limited size, with scrollbars where they don't fit. */
export class HyvScrollableContainer extends HyvContainer {
  static readonly DEFAULT_SCROLLBAR_WIDTH = 14;

  private readonly __pane: HyvContainer;
  private readonly __isRightToLeft = isLocaleR2L();
  private readonly __scrollbars: HyvContainer;
  private readonly __horizontal = new Axis();
  private readonly __vertical = new Axis();
  private __scrollbarWidth = HyvScrollableContainer.DEFAULT_SCROLLBAR_WIDTH;
  private __fullWidth = 0;
  private __fullHeight = 0;

  constructor(
    context: HyvContext,
    private readonly __minWidth: number,
    private readonly __minHeight: number,
    private readonly __maxWidth: number,
    private readonly __maxHeight: number,
    private readonly __gap: number,
    id?: string | null,
  ) {
    // Its clip paths are found by it.
    super(context, id ?? `scrollable${uniqueNumber()}`);
    this.__pane = new HyvContainer(context);
    this.__scrollbars = new HyvContainer(context);
    // The overridden `addChild` would put the pane into itself, so these two go in through
    // `super`, the scrollbars last and thus on top.
    super.addChild(this.__pane);
    super.addChild(this.__scrollbars);
    this.__clip(false);
  }

  /** What is left for the content beside a scrollbar. */
  private __getContentWidth(): number {
    return this.__maxWidth - this.__scrollbarWidth - this.__gap;
  }

  private __getContentHeight(): number {
    return this.__maxHeight - this.__scrollbarWidth - this.__gap;
  }

  private __clip(hasBoth: boolean): void {
    const clip = new HyvClipPath(hasBoth ? `${this.getId()}_clipped` : this.getId());
    const width = hasBoth ? this.__getContentWidth() : this.__maxWidth;
    clip.addRect(0, 0, width, hasBoth ? this.__getContentHeight() : this.__maxHeight);
    this.__pane.setClipPath(clip);
  }

  override addChild(child: Child): void {
    this.__pane.addChild(child);
    this.refresh();
  }

  override addChildAt(child: Child, index: number): void {
    this.__pane.addChildAt(child, index);
    this.refresh();
  }

  override removeChild(child: Child): void {
    this.__pane.removeChild(child);
    this.refresh();
  }

  override removeChildAt(index: number): HyvContainer | null {
    const child = this.__pane.removeChildAt(index);
    this.refresh();
    return child;
  }

  override removeChildren(): void {
    this.__pane.removeChildren();
  }

  /**
   * This and the following queries go to the pane, so callers see the content and not the two
   * inner containers.
   */
  override getChildAt(index: number): HyvContainer | null {
    return this.__pane.getChildAt(index);
  }

  override getNumChildren(): number {
    return this.__pane.getNumChildren();
  }

  override contains(object: HyvDisplayable, deep?: boolean): boolean {
    return this.__pane.contains(object, deep);
  }

  override getChildAfter(child: HyvDisplayable): HyvContainer | null {
    return this.__pane.getChildAfter(child);
  }

  override getChildBefore(child: HyvDisplayable): HyvContainer | null {
    return this.__pane.getChildBefore(child);
  }

  override getChildIndex(child: HyvDisplayable): number {
    return this.__pane.getChildIndex(child);
  }

  override getIterator(deep?: boolean): HyvIterator {
    return this.__pane.getIterator(deep);
  }

  override swap(first: HyvContainer, second: HyvContainer): void {
    this.__pane.swap(first, second);
  }

  hasHorizontalScrollbar(): boolean {
    return !!this.__horizontal.scrollbar;
  }

  hasVerticalScrollbar(): boolean {
    return !!this.__vertical.scrollbar;
  }

  getScrollbarWidth(): number {
    return this.__scrollbarWidth;
  }

  /** Shows with the next `refresh`. */
  setScrollbarWidth(width: number): void {
    this.__scrollbarWidth = width;
  }

  /** A width that leaves no room for a scrollbar beside it gets one of its own, needed or not. */
  refresh(): void {
    const box = this.__pane.getDimensions() ?? new HyvRectangle();
    // Content that begins beside the corner has its end farther away.
    const [w, h] = [box.w + Math.max(box.x, 0), box.h + Math.max(box.y, 0)];
    const isTooWide = w > this.__getContentWidth();
    // A horizontal scrollbar takes height away, so the width is judged first. In a box of 200 by
    // 100 with 16 for scrollbar and gap, content of 190 by 90 is too wide (190 > 184) and thereby
    // too high (90 > 84).
    const isTooHigh = h > (isTooWide ? this.__getContentHeight() : this.__maxHeight);
    this.__fullWidth = Math.max(w, this.__minWidth);
    this.__fullHeight = Math.max(h, this.__minHeight);
    this.__clip(isTooWide && isTooHigh);
    this.__scrollbars.removeChildren();
    // Both are detached before new ones come, since a set scrollbar is also the sign that a
    // direction scrolls.
    this.__vertical.detach();
    this.__horizontal.detach();
    if (isTooHigh) {
      this.__addVerticalScrollbar(isTooWide);
    }
    if (isTooWide) {
      this.__addHorizontalScrollbar(isTooHigh);
    }
    // Comes last, because the offsets depend on the scales and thumb places that attaching has
    // just set.
    this.__placeContent();
  }

  private __addVerticalScrollbar(hasBoth: boolean): void {
    const width = this.__scrollbarWidth;
    // Alone, the scrollbar stands right beside the content, at 150 + 2 = 152 for a width of 150
    // and a gap of 2. With both, it keeps to the edge of the box and ends above the other one.
    const end = hasBoth ? this.__maxWidth - width : this.__fullWidth + this.__gap;
    const length = hasBoth ? this.__maxHeight - width : this.__maxHeight;
    const x = this.__isRightToLeft ? 0 : end;
    const scrollbar = new HyvScrollbar(this.getContext(), x, 0, width, length, false);
    const visible = hasBoth ? this.__getContentHeight() : this.__maxHeight;
    this.__addScrollbar(this.__vertical, scrollbar, this.__fullHeight, visible);
  }

  private __addHorizontalScrollbar(hasBoth: boolean): void {
    const width = this.__scrollbarWidth;
    // Right to left, the vertical scrollbar stands at the left, so this one begins beside it.
    const x = this.__isRightToLeft && hasBoth ? width : 0;
    const y = hasBoth ? this.__maxHeight - width : this.__fullHeight + this.__gap;
    const length = hasBoth ? this.__maxWidth - width : this.__maxWidth;
    const scrollbar = new HyvScrollbar(this.getContext(), x, y, length, width, true);
    const visible = hasBoth ? this.__getContentWidth() : this.__maxWidth;
    this.__addScrollbar(this.__horizontal, scrollbar, this.__fullWidth, visible);
  }

  private __addScrollbar(axis: Axis, scrollbar: HyvScrollbar, full: number, visible: number): void {
    // The thumb is placed before the listener exists, so a rebuild by `refresh` sends no scroll
    // event.
    axis.attach(scrollbar, full, visible);
    this.__scrollbars.addChild(scrollbar);
    scrollbar.addEventListener(HyvScrollbarEvent.SB_MOVE, () => this.__scroll(axis));
  }

  private __scroll(axis: Axis): void {
    // The axis must know the new place before the pane moves. Listeners are told after that, so
    // they find the content where it now is.
    axis.follow();
    this.__placeContent();
    this.FireListener(new HyvScrollEvent(this.__horizontal.getPosition(), this.__vertical.getPosition()));
  }

  private __placeContent(): void {
    const isShifted = this.__isRightToLeft && this.hasVerticalScrollbar();
    this.__pane.setTranslateX(
      (isShifted ? this.__gap + this.__scrollbarWidth : 0) + this.__horizontal.getOffset(),
    );
    this.__pane.setTranslateY(this.__vertical.getOffset());
  }

  getVerticalThumbPosition(): number {
    return this.__vertical.scrollbar?.getLogicalThumbStart() ?? 0;
  }

  setVerticalThumbPosition(position: number): void {
    this.__moveThumb(this.__vertical, position);
  }

  getHorizontalThumbPosition(): number {
    return this.__horizontal.scrollbar?.getLogicalThumbStart() ?? 0;
  }

  setHorizontalThumbPosition(position: number): void {
    this.__moveThumb(this.__horizontal, position);
  }

  private __moveThumb(axis: Axis, position: number): void {
    // `moveSlider` takes a distance, not a place. The thumb may stop short of the goal, so
    // `follow` reads back where it came to rest.
    axis.scrollbar?.moveSlider(position - axis.scrollbar.getLogicalThumbStart());
    axis.follow();
    this.__placeContent();
  }

  override getDimensions(target?: HyvDisplayable | null): HyvRectangle {
    const beside = this.__gap + this.__scrollbarWidth;
    const box = new HyvRectangle(0, 0, this.__fullWidth, this.__fullHeight);
    if (this.hasHorizontalScrollbar()) {
      box.w = this.__maxWidth;
      box.h = this.__fullHeight + beside;
    }
    if (this.hasVerticalScrollbar()) {
      // Content out of sight doesn't count: 150 by 300 in a box of 200 by 100 gives 150 + 16 = 166
      // by 100.
      box.w = this.hasHorizontalScrollbar() ? this.__maxWidth : this.__fullWidth + beside;
      box.h = this.__maxHeight;
    }
    return target && target !== this ? this.ConvertCoordSpaceRect(box, target) : box;
  }
}
