import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvComponentTouchEvent } from '../events/internal';
import type { MouseInput, TouchInput } from '../input';
import { HyvEventManager } from '../manager/event-manager';
import type { HyvCustomTooltipManager } from './popup-manager';

/** Lets the user choose an entry of the drawn popup. */
export class HyvCustomTooltipEventHandler extends HyvEventManager {
  /** @param context that of the popup's own drawing */
  constructor(
    context: HyvContext,
    private readonly __manager: HyvCustomTooltipManager,
  ) {
    super(context);
  }

  override OnClickInternal(event: MouseInput): void {
    this.__choose(event.target);
  }

  /** The popup will be gone when the browser sends its click, which would press what lies below. */
  override HandleImmediateTouchStartInternal(event: TouchInput): void {
    event.blockTouchHold();
    event.preventDefault();
  }

  override HandleTouchClickInternal(event: HyvComponentTouchEvent): void {
    this.__choose(event.targetObj);
  }

  private __choose(shape?: HyvDisplayable | null): void {
    const item = this.__manager.getActionTooltip().__getItem(shape);
    if (item && !item.__getMenuItem()?.isDisabled()) {
      const target = this.__manager.__getActionTarget();
      this.__manager.closeActionTooltip();
      item.FireActionTooltipItem(target);
    }
  }
}
