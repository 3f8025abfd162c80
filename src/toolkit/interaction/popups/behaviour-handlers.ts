import { HyvTimer } from '../../animation/timer';
import type { HyvContext } from '../../context/context';
import { HyvPoint, HyvRectangle } from '../../geometry/values';
import { HyvObj } from '../../object-model';
import { addContextInfo } from '../context-info';
import type { HostCallback, HyvBaseComponentEvent } from '../events/component-event';
import { HyvClientBehaviorEvent, HyvHidePopupEvent, HyvShowPopupEvent } from '../events/host';
import type { LogicalObject } from '../logical-object';
import { type HyvClientBehavior, HyvShowPopupBehavior, isTriggeredByClick } from './behaviours';

const HOVER_DELAY = 500;
/** A popup without a place of its own stands right above the pointer. */
const LAUNCHER_HEIGHT = 5;

type Item = LogicalObject | null;

/** Sends the host what an item's behaviours ask of it. */
class BehaviorHandler extends HyvObj {
  constructor(
    protected readonly _context: HyvContext,
    protected readonly _callback?: HostCallback | null,
    protected readonly _callbackObj?: unknown,
  ) {
    super();
  }

  protected __dispatch(event: HyvBaseComponentEvent): void {
    this._context.getHostExt().dispatchEvent(this._callback, this._callbackObj, null, event);
  }
}

export class HyvPopupBehaviorHandler extends BehaviorHandler {
  /** What a popup waits for, or shows, as long as the pointer or finger stays there. */
  private __hover?: { item: LogicalObject; behavior: HyvShowPopupBehavior; shown: boolean };
  private __position = new HyvPoint(0, 0);
  private __timer?: HyvTimer;

  /** Answers whether a popup was asked for. */
  processClick(item: Item, behaviors: HyvShowPopupBehavior[] | null | undefined, point: HyvPoint): boolean {
    const triggered = (item && behaviors?.filter(isTriggeredByClick)) || [];
    for (const behavior of triggered) {
      this.__show(item as LogicalObject, behavior, point);
    }
    return triggered.length > 0;
  }

  processMouseOver(
    item: Item,
    behaviors: HyvShowPopupBehavior[] | null | undefined,
    point: HyvPoint,
  ): boolean {
    if (item && item === this.__hover?.item) {
      return true;
    }
    const type = HyvShowPopupBehavior.TRIGGER_TYPE_MOUSE_HOVER;
    const behavior = behaviors?.find((candidate) => candidate.getTriggerType() === type);
    if (!item || !behavior) {
      return false;
    }
    this.__hover = { item, behavior, shown: false };
    this.__position = point;
    this.__timer ??= new HyvTimer(this._context, HOVER_DELAY, this.__showHoverPopup, this, 1);
    if (!this.__timer.isRunning()) {
      this.__timer.reset();
      this.__timer.start();
    }
    return true;
  }

  processMouseMove(point: HyvPoint): void {
    this.__position = point;
  }

  processMouseOut(item: Item): void {
    if (this.__hover && this.__hover.item === item) {
      const { behavior, shown } = this.__hover;
      this.__stop();
      if (shown) {
        this.__dispatch(new HyvHidePopupEvent(behavior.getPopupId()));
      }
    }
  }

  /** Forgets a popup that waits for its time. */
  __stop(): void {
    this.__timer?.stop();
    this.__hover = undefined;
  }

  private __showHoverPopup(): void {
    if (this.__hover) {
      this.__hover.shown = true;
      this.__show(this.__hover.item, this.__hover.behavior, this.__position);
    }
  }

  private __show(item: LogicalObject, behavior: HyvShowPopupBehavior, point: HyvPoint): void {
    const bounds = item.getPopupBounds?.(behavior);
    const event = new HyvShowPopupEvent(place(behavior, !!bounds), bounds ?? this.__getLauncher(point));
    addContextInfo(item, event);
    this.__dispatch(event);
  }

  private __getLauncher({ x, y }: HyvPoint): HyvRectangle {
    const point = this._context.getRelativePosition(x, y) ?? new HyvPoint(x, y);
    return new HyvRectangle(point.x, point.y - LAUNCHER_HEIGHT, 1, LAUNCHER_HEIGHT);
  }
}

/** Bounds of its own say more about a popup's place than another component's id. */
function place(behavior: HyvShowPopupBehavior, hasBounds: boolean): HyvShowPopupBehavior {
  const isPlaced = !!(behavior.getAlign() || behavior.getAlignId());
  if (isPlaced && !hasBounds) {
    return behavior;
  }
  const align = isPlaced ? behavior.getAlign() : HyvShowPopupBehavior.ALIGN_END_AFTER;
  return new HyvShowPopupBehavior(behavior.getPopupId(), behavior.getTriggerType(), null, align);
}

export class HyvClientBehaviorHandler extends BehaviorHandler {
  processClick(item: Item, behaviors: HyvClientBehavior[] | null | undefined): boolean {
    const triggered = (item && behaviors?.filter(isTriggeredByClick)) || [];
    for (const behavior of triggered) {
      this.__dispatch(this.CreateClientBehaviorEvent(item as LogicalObject, behavior));
    }
    return triggered.length > 0;
  }

  CreateClientBehaviorEvent(item: LogicalObject, behavior: HyvClientBehavior): HyvClientBehaviorEvent {
    const event = new HyvClientBehaviorEvent(behavior);
    addContextInfo(item, event);
    return event;
  }
}
