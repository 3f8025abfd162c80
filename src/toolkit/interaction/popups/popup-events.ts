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
    private readonly manager: HyvCustomTooltipManager,
  ) {
    super(context);
  }

  override OnClickInternal(event: MouseInput): void {
    this.choose(event.target);
  }

  /** The popup will be gone when the browser sends its click, which would press what lies below. */
  override HandleImmediateTouchStartInternal(event: TouchInput): void {
    event.blockTouchHold();
    event.preventDefault();
  }

  override HandleTouchClickInternal(event: HyvComponentTouchEvent): void {
    this.choose(event.targetObj);
  }

  private choose(shape?: HyvDisplayable | null): void {
    const item = this.manager.getActionTooltip().getItem(shape);
    if (item && !item.getMenuItem()?.isDisabled()) {
      const target = this.manager.getActionTarget();
      this.manager.closeActionTooltip();
      item.FireActionTooltipItem(target);
    }
  }
}
