import type { HyvDisplayable } from '../../display/displayable';
import type { HyvRectangle } from '../../geometry/values';
import type { HyvComponentTouchEvent } from '../events/internal';
import { getPagePoint, type TouchInput } from '../input';
import type { LogicalObject } from '../logical-object';
import type { HyvTouchManager } from '../touch/touch-manager';
import { MouseManager } from './mouse';

type Target = HyvDisplayable | null;

/** What fingers do with items: a tap selects, a finger that rests shows values and then opens the menu. */
export abstract class TouchInputManager extends MouseManager {
  TouchManager: HyvTouchManager | null = null;
  /** Ends of touches that wait until the browser has delivered them everywhere. */
  private touchEnds: TouchInput[] = [];
  private isRefreshDue = false;

  /** A finger that rests while its component is drawn anew gets to see the new value. */
  override associate(shape: Target | undefined, item: LogicalObject): void {
    super.associate(shape, item);
    if (!this.isRefreshDue && this.TouchManager?.hasHeldFingers()) {
      this.isRefreshDue = true;
      queueMicrotask(() => {
        this.isRefreshDue = false;
        this.TouchManager?.refreshHeldFingers();
        this.showTouchTooltip();
      });
    }
  }

  setTouchRegionBounds(region?: HyvRectangle | null): void {
    this.TouchManager?.setTouchRegionBounds(region);
  }

  /** Every raw touch event passes here first. */
  PreEventBubble(event: TouchInput): void {
    this.TouchManager?.preEventBubble(event);
  }

  HandleImmediateTouchStartInternal(_event: TouchInput): void {}
  HandleImmediateTouchMoveInternal(_event: TouchInput): void {}
  HandleImmediateTouchEndInternal(_event: TouchInput): void {}

  OnTouchStartBubble(event: TouchInput): void {
    this.PreEventBubble(event);
    if (this.DragSource) {
      this.DragSource.setDragCandidate(this.GetLogicalObject(event.target));
    }
    if (this.isInActionPopup()) {
      this.CustomTooltipManager.closeActionTooltip();
      this.TouchManager?.resetTouchHold();
    }
    this.HandleImmediateTouchStartInternal(event);
    this.TouchManager?.fireLogicalEvents(event);
    this.TouchManager?.postEventBubble(event);
    this.showTouchTooltip();
  }

  OnTouchMoveBubble(event: TouchInput): void {
    this.PreEventBubble(event);
    this.clearJustOffered = false;
    this.HandleImmediateTouchMoveInternal(event);
    this.TouchManager?.fireLogicalEvents(event);
    this.TouchManager?.postEventBubble(event);
    this.showTouchTooltip();
  }

  OnTouchEndBubble(event: TouchInput): void {
    this.PreEventBubble(event);
    this.touchEnds.push(event);
    setTimeout(() => this.serveTouchEnds());
  }

  /** A host that fails in its callback keeps neither this end nor the next ones from being served. */
  protected serveTouchEnds(): void {
    const event = this.touchEnds.shift();
    if (event) {
      try {
        this.HandleImmediateTouchEndInternal(event);
        this.TouchManager?.fireLogicalEvents(event);
      } finally {
        try {
          this.TouchManager?.postEventBubble(event);
        } finally {
          this.serveTouchEnds();
        }
      }
    }
  }

  protected cancelTouches(): void {
    this.touchEnds = [];
    this.TouchManager?.cancelTouches();
  }

  private showTouchTooltip(): void {
    if (this.TouchManager) {
      const { touchIds, tooltipTarget } = this.TouchManager.getTooltipInfo();
      if (touchIds.length && tooltipTarget) {
        const { x, y } = this.TouchManager.calcAveragePosition(touchIds);
        this.showTooltip(null, this.GetLogicalObject(tooltipTarget), x, y);
      } else {
        this.hideOwnTooltip();
      }
    }
  }

  UpdateTouchHoverFeedback(_target: Target): void {}

  PreOnTouchHoverStart(event: HyvComponentTouchEvent): void {
    this.propagate('touchhoverstart', event, () => this.OnTouchHoverStart(event));
  }

  HandleTouchHoverStartInternal(_event: HyvComponentTouchEvent): void {}

  OnTouchHoverStart(event: HyvComponentTouchEvent): void {
    this.UpdateTouchHoverFeedback(this.GetCurrentTargetForEvent(event));
    this.ProcessMagnifyStart(getPagePoint(event.touch), this.getCurrentItem(event));
    this.HandleTouchHoverStartInternal(event);
    this.showTouchTooltip();
    this.clearJustOffered = false;
  }

  PreOnTouchHoverMove(event: HyvComponentTouchEvent): void {
    this.propagate('touchhovermove', event, () => this.OnTouchHoverMove(event));
  }

  HandleTouchHoverMoveInternal(_event: HyvComponentTouchEvent): void {}

  OnTouchHoverMove(event: HyvComponentTouchEvent): void {
    this.UpdateTouchHoverFeedback(this.GetCurrentTargetForEvent(event));
    this.ProcessMagnify(getPagePoint(event.touch), this.getCurrentItem(event));
    this.HandleTouchHoverMoveInternal(event);
    this.PopupHandler.processMouseMove(getPagePoint(event.touch));
  }

  PreOnTouchHoverOver(event: HyvComponentTouchEvent): void {
    this.propagate('touchhoverover', event, () => this.OnTouchHoverOver(event));
  }

  HandleTouchHoverOverInternal(_event: HyvComponentTouchEvent): void {}

  OnTouchHoverOver(event: HyvComponentTouchEvent): void {
    this.HandleTouchHoverOverInternal(event);
    const item = this.getCurrentItem(event);
    this.getSelectionHandler(item)?.processMouseOver(item);
    this.PopupHandler.processMouseOver(item, item?.getShowPopupBehaviors?.(), getPagePoint(event.touch));
  }

  PreOnTouchHoverOut(event: HyvComponentTouchEvent): void {
    this.propagate('touchhoverout', event, () => this.OnTouchHoverOut(event));
  }

  HandleTouchHoverOutInternal(_event: HyvComponentTouchEvent): void {}

  OnTouchHoverOut(event: HyvComponentTouchEvent): void {
    this.HandleTouchHoverOutInternal(event);
    const item = this.getCurrentItem(event);
    this.getSelectionHandler(item)?.processMouseOut(item);
    this.PopupHandler.processMouseOut(item);
  }

  PreOnTouchHoverEnd(event: HyvComponentTouchEvent): void {
    this.propagate('touchhoverend', event, () => this.OnTouchHoverEnd(event));
  }

  HandleTouchHoverEndInternal(_event: HyvComponentTouchEvent): void {}

  OnTouchHoverEnd(event: HyvComponentTouchEvent): void {
    this.hideMagnifier();
    this.HandleTouchHoverEndInternal(event);
    if (!event._isCancelEvent) {
      const item = this.getCurrentItem(event);
      if (!item?.isSelected?.()) {
        this.selectByTouch(item, false);
      }
      this.ProcessTouchContextMenu(event, item);
      this.offerActionPopup(this.GetCurrentTargetForEvent(event), event.touch.pageX, event.touch.pageY);
    }
  }

  PreOnTouchDblClick(event: HyvComponentTouchEvent): void {
    this.propagate('touchdblclick', event, () => this.OnTouchDblClick(event));
  }

  OnTouchDblClick(_event: HyvComponentTouchEvent): void {}

  PreOnTouchClick(event: HyvComponentTouchEvent): void {
    this.propagate('touchclick', event, () => this.OnTouchClick(event));
  }

  /** Answers whether the tap has been served. */
  HandleTouchClickInternal(_event: HyvComponentTouchEvent): boolean | void {}

  OnTouchClick(event: HyvComponentTouchEvent): void {
    const item = this.getCurrentItem(event);
    const point = getPagePoint(event.touch);
    const showsPopup = this.openPopupOnce(() =>
      this.PopupHandler.processClick(item, item?.getShowPopupBehaviors?.(), point),
    );
    if (!showsPopup) {
      this.ClientBehaviorHandler.processClick(item, item?.getClientBehaviors?.());
    }
    if (this.HandleTouchClickInternal(event)) {
      return;
    }
    // An inner component that has used the tap says so by preventing what the browser does with it.
    const isUsed = event.touchEvent?.getNativeEvent()?.defaultPrevented;
    this.selectByTouch(item, !this.popupJustClosed && !isUsed);
    if (this.CustomTooltipManager.displayActionPopup()) {
      const target = this.GetCurrentTargetForEvent(event);
      this.UpdateActionTooltipLaunchedFeedback(target, point);
      this.CustomTooltipManager.startActionPopupAtPosition(point.x, point.y, target);
    }
  }
}
