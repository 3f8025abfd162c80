import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';
import type { TouchInput } from '../input';
import type { HyvScrollbar } from '../scrolling/scrollbar';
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

  /** For taps: the event of the finger that was lifted. */
  touchEvent?: TouchInput;
  /** For the end of a hold: something took the finger away. */
  _isCancelEvent?: boolean;

  constructor(
    type: string,
    readonly targetObj: HyvDisplayable | null,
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

export class HyvScrollbarEvent extends HyvBaseComponentEvent {
  static readonly SB_MOVE = 'scrollbarMove';
  static readonly SB_MOVE_COMPLETE = 'scrollbarMoveComplete';
  static readonly SB_RESIZE = 'scrollbarResize';
  static readonly SB_RESIZE_COMPLETE = 'scrollbarResizeComplete';

  constructor(
    type: string,
    private readonly scrollbar: HyvScrollbar,
    private readonly startCoord: number,
    private readonly endCoord: number,
    private readonly movedDelta?: number,
    private readonly scaledDelta?: number,
  ) {
    super(type);
  }

  getScrollbar(): HyvScrollbar {
    return this.scrollbar;
  }

  getStartCoord(): number {
    return this.startCoord;
  }

  getEndCoord(): number {
    return this.endCoord;
  }

  getMovedDelta(): number | undefined {
    return this.movedDelta;
  }

  /** The part of the track that the thumb has passed. */
  getScaledDelta(): number | undefined {
    return this.scaledDelta;
  }
}
