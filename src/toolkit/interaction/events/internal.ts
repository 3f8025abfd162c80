import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';
import type { MouseInput, TouchInput } from '../input';
import { HyvBaseComponentEvent } from './component-event';

/** What the touch manager makes of fingers. */
export class HyvComponentTouchEvent extends HyvBaseComponentEvent {
  static readonly TOUCH_HOLD_START_TYPE = 'touchholdstart';
  static readonly TOUCH_HOLD_MOVE_TYPE = 'touchholdmove';
  static readonly TOUCH_HOLD_END_TYPE = 'touchholdend';
  static readonly TOUCH_HOVER_START_TYPE = 'touchhoverstart';
  static readonly TOUCH_HOVER_MOVE_TYPE = 'touchhovermove';
  static readonly TOUCH_HOVER_END_TYPE = 'touchhoverend';
  static readonly TOUCH_HOVER_OVER_TYPE = 'touchhoverover';
  static readonly TOUCH_HOVER_OUT_TYPE = 'touchhoverout';
  static readonly TOUCH_CLICK_TYPE = 'touchclick';
  static readonly TOUCH_DOUBLE_CLICK_TYPE = 'touchdblclick';

  /** For taps: the event of the finger that was lifted, or a click without one. */
  touchEvent?: TouchInput | MouseInput;
  /** For the end of a hold: something took the finger away. */
  _isCancelEvent?: boolean;

  constructor(
    type: string,
    public targetObj: HyvDisplayable | null,
    readonly touch: HyvTouch,
  ) {
    super(type);
  }

  preventDefault(): void {}

  stopPropagation(): void {}
}

/** The action popup has opened or closed. */
export class HyvActionTooltipEvent extends HyvBaseComponentEvent {
  static readonly TOOLTIP_CLOSED_TYPE = 'actiontooltipclosed';
  static readonly TOOLTIP_STARTED_TYPE = 'actiontooltipstarted';

  constructor(
    type: string,
    readonly targetObj: HyvDisplayable | null,
  ) {
    super(type);
  }
}
