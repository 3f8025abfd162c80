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
  private thumb = 0;
  /** How far the content moves for a pixel of the thumb. */
  private scale = 0;

  /** @param full the content's length, of which only a part is visible */
  attach(scrollbar: HyvScrollbar, full: number, visible: number): void {
    const track = scrollbar.getScrollAreaLength();
    // A short track needs room for the thumb to move.
    const length = Math.max((visible / full) * track, Math.min(HyvScrollbar.MIN_THUMB_SIZE, track / 2));
    this.scrollbar = scrollbar;
    this.scale = (full - visible) / (track - length || 1);
    this.thumb = Math.min(this.thumb, track - length);
    scrollbar.setLogicalThumbStartAndLength(this.thumb, length);
  }

  detach(): void {
    this.scrollbar = null;
  }

  follow(): void {
    this.thumb = this.scrollbar?.getLogicalThumbStart() ?? 0;
  }

  getOffset(): number {
    return this.scrollbar ? -this.thumb * this.scale : 0;
  }

  /** What a listener hears: how much of the way is left. */
  getPosition(): number {
    const length = this.scrollbar && Math.max(this.scrollbar.getWidth(), this.scrollbar.getHeight());
    return length ? length * this.scale + this.getOffset() : 0;
  }
}

/** Shows children in a box of limited size, with scrollbars where they don't fit. */
export class HyvScrollableContainer extends HyvContainer {
  static readonly DEFAULT_SCROLLBAR_WIDTH = 14;

  private readonly pane: HyvContainer;
  private readonly isRightToLeft = isLocaleR2L();
  private readonly scrollbars: HyvContainer;
  private readonly horizontal = new Axis();
  private readonly vertical = new Axis();
  private scrollbarWidth = HyvScrollableContainer.DEFAULT_SCROLLBAR_WIDTH;
  private fullWidth = 0;
  private fullHeight = 0;

  constructor(
    context: HyvContext,
    private readonly minWidth: number,
    private readonly minHeight: number,
    private readonly maxWidth: number,
    private readonly maxHeight: number,
    private readonly gap: number,
    id?: string | null,
  ) {
    // Its clip paths are found by it.
    super(context, id ?? `scrollable${uniqueNumber()}`);
    this.pane = new HyvContainer(context);
    this.scrollbars = new HyvContainer(context);
    super.addChild(this.pane);
    super.addChild(this.scrollbars);
    this.clip(false);
  }

  /** What is left for the content beside a scrollbar. */
  private getContentWidth(): number {
    return this.maxWidth - this.scrollbarWidth - this.gap;
  }

  private getContentHeight(): number {
    return this.maxHeight - this.scrollbarWidth - this.gap;
  }

  private clip(hasBoth: boolean): void {
    const clip = new HyvClipPath(hasBoth ? `${this.getId()}_clipped` : this.getId());
    const width = hasBoth ? this.getContentWidth() : this.maxWidth;
    clip.addRect(0, 0, width, hasBoth ? this.getContentHeight() : this.maxHeight);
    this.pane.setClipPath(clip);
  }

  override addChild(child: Child): void {
    this.pane.addChild(child);
    this.refresh();
  }

  override addChildAt(child: Child, index: number): void {
    this.pane.addChildAt(child, index);
    this.refresh();
  }

  override removeChild(child: Child): void {
    this.pane.removeChild(child);
    this.refresh();
  }

  override removeChildAt(index: number): HyvContainer | null {
    const child = this.pane.removeChildAt(index);
    this.refresh();
    return child;
  }

  override removeChildren(): void {
    this.pane.removeChildren();
  }

  override getChildAt(index: number): HyvContainer | null {
    return this.pane.getChildAt(index);
  }

  override getNumChildren(): number {
    return this.pane.getNumChildren();
  }

  override contains(object: HyvDisplayable, deep?: boolean): boolean {
    return this.pane.contains(object, deep);
  }

  override getChildAfter(child: HyvDisplayable): HyvContainer | null {
    return this.pane.getChildAfter(child);
  }

  override getChildBefore(child: HyvDisplayable): HyvContainer | null {
    return this.pane.getChildBefore(child);
  }

  override getChildIndex(child: HyvDisplayable): number {
    return this.pane.getChildIndex(child);
  }

  override getIterator(deep?: boolean): HyvIterator {
    return this.pane.getIterator(deep);
  }

  override swap(first: HyvContainer, second: HyvContainer): void {
    this.pane.swap(first, second);
  }

  hasHorizontalScrollbar(): boolean {
    return !!this.horizontal.scrollbar;
  }

  hasVerticalScrollbar(): boolean {
    return !!this.vertical.scrollbar;
  }

  getScrollbarWidth(): number {
    return this.scrollbarWidth;
  }

  /** Shows with the next `refresh`. */
  setScrollbarWidth(width: number): void {
    this.scrollbarWidth = width;
  }

  /** A width that leaves no room for a scrollbar beside it gets one of its own, needed or not. */
  refresh(): void {
    const box = this.pane.getDimensions() ?? new HyvRectangle();
    // Content that begins beside the corner has its end farther away.
    const [w, h] = [box.w + Math.max(box.x, 0), box.h + Math.max(box.y, 0)];
    const isTooWide = w > this.getContentWidth();
    const isTooHigh = h > (isTooWide ? this.getContentHeight() : this.maxHeight);
    this.fullWidth = Math.max(w, this.minWidth);
    this.fullHeight = Math.max(h, this.minHeight);
    this.clip(isTooWide && isTooHigh);
    this.scrollbars.removeChildren();
    this.vertical.detach();
    this.horizontal.detach();
    if (isTooHigh) {
      this.addVerticalScrollbar(isTooWide);
    }
    if (isTooWide) {
      this.addHorizontalScrollbar(isTooHigh);
    }
    this.placeContent();
  }

  private addVerticalScrollbar(hasBoth: boolean): void {
    const width = this.scrollbarWidth;
    const end = hasBoth ? this.maxWidth - width : this.fullWidth + this.gap;
    const length = hasBoth ? this.maxHeight - width : this.maxHeight;
    const x = this.isRightToLeft ? 0 : end;
    const scrollbar = new HyvScrollbar(this.getContext(), x, 0, width, length, false);
    const visible = hasBoth ? this.getContentHeight() : this.maxHeight;
    this.addScrollbar(this.vertical, scrollbar, this.fullHeight, visible);
  }

  private addHorizontalScrollbar(hasBoth: boolean): void {
    const width = this.scrollbarWidth;
    const x = this.isRightToLeft && hasBoth ? width : 0;
    const y = hasBoth ? this.maxHeight - width : this.fullHeight + this.gap;
    const length = hasBoth ? this.maxWidth - width : this.maxWidth;
    const scrollbar = new HyvScrollbar(this.getContext(), x, y, length, width, true);
    const visible = hasBoth ? this.getContentWidth() : this.maxWidth;
    this.addScrollbar(this.horizontal, scrollbar, this.fullWidth, visible);
  }

  private addScrollbar(axis: Axis, scrollbar: HyvScrollbar, full: number, visible: number): void {
    axis.attach(scrollbar, full, visible);
    this.scrollbars.addChild(scrollbar);
    scrollbar.addEventListener(HyvScrollbarEvent.SB_MOVE, () => this.scroll(axis));
  }

  private scroll(axis: Axis): void {
    axis.follow();
    this.placeContent();
    this.FireListener(new HyvScrollEvent(this.horizontal.getPosition(), this.vertical.getPosition()));
  }

  private placeContent(): void {
    const isShifted = this.isRightToLeft && this.hasVerticalScrollbar();
    this.pane.setTranslateX((isShifted ? this.gap + this.scrollbarWidth : 0) + this.horizontal.getOffset());
    this.pane.setTranslateY(this.vertical.getOffset());
  }

  getVerticalThumbPosition(): number {
    return this.vertical.scrollbar?.getLogicalThumbStart() ?? 0;
  }

  setVerticalThumbPosition(position: number): void {
    this.moveThumb(this.vertical, position);
  }

  getHorizontalThumbPosition(): number {
    return this.horizontal.scrollbar?.getLogicalThumbStart() ?? 0;
  }

  setHorizontalThumbPosition(position: number): void {
    this.moveThumb(this.horizontal, position);
  }

  private moveThumb(axis: Axis, position: number): void {
    axis.scrollbar?.moveSlider(position - axis.scrollbar.getLogicalThumbStart());
    axis.follow();
    this.placeContent();
  }

  override getDimensions(target?: HyvDisplayable | null): HyvRectangle {
    const beside = this.gap + this.scrollbarWidth;
    const box = new HyvRectangle(0, 0, this.fullWidth, this.fullHeight);
    if (this.hasHorizontalScrollbar()) {
      box.w = this.maxWidth;
      box.h = this.fullHeight + beside;
    }
    if (this.hasVerticalScrollbar()) {
      box.w = this.hasHorizontalScrollbar() ? this.maxWidth : this.fullWidth + beside;
      box.h = this.maxHeight;
    }
    return target && target !== this ? this.ConvertCoordSpaceRect(box, target) : box;
  }
}
