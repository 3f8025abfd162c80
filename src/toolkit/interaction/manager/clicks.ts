import { HyvTimer } from '../../animation/timer';
import type { HyvDisplayable } from '../../display/displayable';
import { getPagePoint, type MouseInput } from '../input';
import type { LogicalObject } from '../logical-object';
import { isTriggeredByClick } from '../popups/behaviours';
import { KeyManager } from './keys';

type Item = LogicalObject | null;

const DOUBLE_CLICK_DELAY = 250;
const CLICK_AFTER_DRAG_DELAY = 500;

/** Serves clicks, once it is clear that they are no halves of double clicks and no ends of drags. */
export abstract class ClickManager extends KeyManager {
  /** A subclass whose items can be dragged turns it on. */
  protected _bIgnoreClickAfterDrag = false;
  private ignoreNextClick = false;
  private ignoreTimer?: HyvTimer;
  /** Waits to know whether it is the first half of a double click. */
  private heldClick?: MouseInput;
  private clickTimer?: HyvTimer;

  protected stopClickTimers(): void {
    this.heldClick = undefined;
    this.clickTimer?.stop();
    this.SetIgnoreNextClick(false);
  }

  IsDoubleClickable(shape: HyvDisplayable | null): boolean {
    for (let object = shape; object; object = object.getParent()) {
      const item = this.GetLogicalObject(object, true);
      if (item?.isDoubleClickable?.()) {
        return true;
      }
      if (item && !this.IsPropagationEnabled('dblclick', null, object)) {
        return false;
      }
    }
    return false;
  }

  /** A click that may become a double click waits. */
  PreOnClick(event: MouseInput): void {
    if (this._bIgnoreClickAfterDrag && this.IsIgnoreNextClick()) {
      this.SetIgnoreNextClick(false);
    } else if (this.IsDoubleClickable(this.GetTargetFromEvent(event))) {
      const held = this.heldClick;
      if (held && held.pageX === event.pageX && held.pageY === event.pageY) {
        return;
      }
      this.deliverHeldClick();
      this.heldClick = event;
      this.clickTimer ??= new HyvTimer(this._context, DOUBLE_CLICK_DELAY, this.deliverHeldClick, this, 1);
      this.clickTimer.reset();
      this.clickTimer.start();
    } else {
      this.propagate('click', event, () => this.OnClick(event));
    }
  }

  private deliverHeldClick(): void {
    const click = this.heldClick;
    this.heldClick = undefined;
    if (click) {
      this.propagate('click', click, () => this.OnClick(click));
    }
  }

  PreOnDblClick(event: MouseInput): void {
    this.propagate('dblclick', event, () => this.OnDblClick(event));
  }

  OnDblClick(_event: MouseInput): void {
    this.clickTimer?.stop();
    this.heldClick = undefined;
  }

  OnClickInternal(_event: MouseInput): void {}

  OnClick(event: MouseInput): void {
    const item = this.getCurrentItem(event);
    this.OnClickInternal(event);
    const navigates = !!(this.KeyboardHandler && item?.getNextNavigable);
    if (!navigates || item?.getNextNavigable?.(event)) {
      this.ProcessSelectionEventHelper(item, event.ctrlKey);
    }
    this._shouldDisplayKeyboardFocus = false;
    if (item) {
      if (navigates) {
        // The selection may have changed what comes next.
        this.setFocusObj(item.getNextNavigable?.(event) ?? null);
      }
      this.act(event, item);
    }
  }

  private act(event: MouseInput, item: LogicalObject): void {
    const showsPopup = this.openPopupOnce(() =>
      this.PopupHandler.processClick(item, item.getShowPopupBehaviors?.(), getPagePoint(event)),
    );
    const isHandled =
      showsPopup || this.ClientBehaviorHandler.processClick(item, item.getClientBehaviors?.());
    if (!isHandled && item.isCommandComponent?.()) {
      this.fireActionEvent(item);
    }
  }

  ConsumesClick(item: Item): boolean {
    const behaviors = [...(item?.getShowPopupBehaviors?.() ?? []), ...(item?.getClientBehaviors?.() ?? [])];
    return !!(
      item?.isSelectable?.() ||
      item?.isClickEventPropagationStopped?.() ||
      behaviors.some(isTriggeredByClick)
    );
  }

  PreOnContextMenu(event: MouseInput): void {
    this.propagate('contextmenu', event, () => this.OnContextMenu(event));
  }

  OnContextMenu(event: MouseInput): void {
    const item = this.getCurrentItem(event);
    if (item?.getNextNavigable) {
      this.setFocus(item);
    }
    this.openContextMenu(event, item);
  }

  IsIgnoreNextClick(): boolean {
    return this.ignoreNextClick;
  }

  /** The browser sends a click when a drag ends; one that comes later is the user's. */
  SetIgnoreNextClick(ignore: boolean): void {
    this.ignoreNextClick = ignore;
    if (ignore) {
      this.GetIgnoreNextClickOffTimer().reset();
      this.GetIgnoreNextClickOffTimer().start();
    } else {
      this.ignoreTimer?.stop();
    }
  }

  GetIgnoreNextClickOffTimer(): HyvTimer {
    this.ignoreTimer ??= new HyvTimer(
      this._context,
      CLICK_AFTER_DRAG_DELAY,
      this.HandleIgnoreNextClickOffTimer,
      this,
      1,
    );
    return this.ignoreTimer;
  }

  HandleIgnoreNextClickOffTimer(): void {
    this.SetIgnoreNextClick(false);
  }
}
