import type { HyvDisplayable } from '../../display/displayable';
import type { HyvDragSource } from '../../extras/drag';
import type { HyvMarqueeHandler } from '../../extras/marquee';
import { getPagePoint, type MouseInput } from '../input';
import type { LogicalObject } from '../logical-object';
import { ClickManager } from './clicks';

type Item = LogicalObject | null;
type ItemClass = abstract new (...args: never[]) => LogicalObject;

/** What happens while the mouse moves over items: tips and hover effects, drags. */
export abstract class MouseManager extends ClickManager {
  protected MarqueeHandler: HyvMarqueeHandler | null = null;
  protected DragSource: HyvDragSource | null = null;
  private button: 'up' | 'down' | 'dragging' = 'up';
  private readonly rolloverTypes = new Set<ItemClass>();

  setMarqueeHandler(handler?: HyvMarqueeHandler | null): void {
    this.MarqueeHandler = handler ?? null;
  }

  setDragSource(source?: HyvDragSource | null): void {
    this.DragSource = source ?? null;
  }

  IsDragCandidate(_item: Item): boolean {
    return true;
  }

  /** The innermost component says what a drag would carry. */
  private nameDragCandidate(event: MouseInput, item: Item): void {
    if (this.DragSource && !event.dragSourceSet) {
      this.DragSource.setDragCandidate(item);
      event.dragSourceSet = true;
    }
  }

  PreOnMouseMove(event: MouseInput): void {
    this.propagate('mousemove', event, () => this.OnMouseMove(event));
  }

  OnMouseMove(event: MouseInput): void {
    if (this.button === 'down') {
      this.button = 'dragging';
    }
    const item = this.getCurrentItem(event);
    if (!item) {
      return;
    }
    const { pageX, pageY } = event;
    const point = this.getStagePoint(pageX, pageY);
    if (!this.propagation?.tooltipDisplayed) {
      if (!this.IsTooltipShowable(item, point)) {
        this.hideTooltip();
      } else if (this.showTooltip(this.GetCurrentTargetForEvent(event), item, pageX, pageY)) {
        if (this.propagation) {
          this.propagation.tooltipDisplayed = true;
        }
      }
    }
    this.PopupHandler.processMouseMove(getPagePoint(event));
    if (this.MarqueeHandler?.processDragMove(point)) {
      event.preventDefault();
    }
    if (this.IsDragCandidate(item)) {
      this.nameDragCandidate(event, item);
    }
  }

  addRolloverType(type: ItemClass): void {
    this.rolloverTypes.add(type);
  }

  removeRolloverType(type: ItemClass): void {
    this.rolloverTypes.delete(type);
  }

  /** The innermost shape around this one whose item takes part in roll-over. */
  private findRollover(shape?: HyvDisplayable | null): HyvDisplayable | null {
    for (let object = shape; this.rolloverTypes.size && object; object = object.getParent()) {
      const item = this.GetLogicalObject(object, true);
      if (item && [...this.rolloverTypes].some((type) => item instanceof type)) {
        return object;
      }
    }
    return null;
  }

  private rollOver(event: MouseInput, run: () => void): void {
    const shape = this.findRollover(event.target);
    if (shape && shape !== this.findRollover(event.relatedTarget)) {
      this.during({ currentTarget: shape }, run);
    }
  }

  OnRollOver(_event: MouseInput): void {}

  OnRollOut(_event: MouseInput): void {}

  PreOnMouseOver(event: MouseInput): void {
    this.propagate('mouseover', event, () => this.OnMouseOver(event));
    this.rollOver(event, () => this.OnRollOver(event));
  }

  OnMouseOver(event: MouseInput): void {
    const item = this.getCurrentItem(event);
    if (item) {
      this.getSelectionHandler(item)?.processMouseOver(item);
      this.openPopupOnce(() =>
        this.PopupHandler.processMouseOver(item, item.getShowPopupBehaviors?.(), getPagePoint(event)),
      );
    }
  }

  /** Leaves all items up to the one that the mouse is still on. */
  PreOnMouseOut(event: MouseInput): void {
    this.rollOver(event, () => this.OnRollOut(event));
    const target = this.GetTargetFromEvent(event);
    const next = this.GetLogicalObject(event.relatedTarget);
    if (!this.GetLogicalObject(target)) {
      this.OnMouseOut(event);
      return;
    }
    this.propagateFrom(target, 'mouseout', event, () => {
      const hasLeft = this.getCurrentItem(event) !== next;
      if (hasLeft) {
        this.OnMouseOut(event);
      }
      return hasLeft;
    });
  }

  OnMouseOut(event: MouseInput): void {
    const item = this.getCurrentItem(event);
    if (!item || item === this.GetLogicalObject(event.relatedTarget)) {
      return;
    }
    this.getSelectionHandler(item)?.processMouseOut(item);
    // The hover effect may have covered that of the focus.
    const isFocused = item === this.getFocus() && this._shouldDisplayKeyboardFocus;
    if (isFocused && !item.isShowingKeyboardFocusEffect?.()) {
      item.showKeyboardFocusEffect?.();
    }
    this.hideTooltip();
    this.PopupHandler.processMouseOut(item);
    this.nameDragCandidate(event, null);
  }

  PreOnMouseDown(event: MouseInput): void {
    this.propagate('mousedown', event, () => this.OnMouseDown(event));
  }

  OnMouseDown(event: MouseInput): void {
    this.button = 'down';
    const item = this.getCurrentItem(event);
    if (this.isInActionPopup()) {
      this.CustomTooltipManager.closeActionTooltip();
    }
    if (this.MarqueeHandler?.processDragStart(this.getStagePoint(event.pageX, event.pageY), item)) {
      event.preventDefault();
    }
    if (this.IsDragCandidate(item)) {
      this.nameDragCandidate(event, item);
    }
  }

  PreOnMouseUp(event: MouseInput): void {
    this.propagate('mouseup', event, () => this.OnMouseUp(event));
  }

  OnMouseUp(event: MouseInput): void {
    if (this._bIgnoreClickAfterDrag && this.button === 'dragging') {
      this.SetIgnoreNextClick(true);
    }
    this.button = 'up';
    this.MarqueeHandler?.processDragEnd(this.getStagePoint(event.pageX, event.pageY));
  }
}
