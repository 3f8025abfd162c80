import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import { HyvObj } from '../../object-model';
import { addContextInfo } from '../context-info';
import type { HostCallback, HyvBaseComponentEvent } from '../events/component-event';
import { HyvActionEvent, HyvSelectionEvent } from '../events/host';
import type { LogicalObject } from '../logical-object';
import { HyvClientBehaviorHandler, HyvPopupBehaviorHandler } from '../popups/behaviour-handlers';
import type { HyvSelectionHandler } from '../selection';

/** What happens to the items that one event passes, from the inside out. */
interface Propagation {
  currentTarget: HyvDisplayable | null;
  tooltipDisplayed?: boolean;
  popupDisplayed?: boolean;
}

/** Mouse and touch events name what they hit in different fields. */
export interface TargetedEvent {
  targetObj?: HyvDisplayable | null;
  target?: HyvDisplayable | null;
}

type Item = LogicalObject | null;
type Target = HyvDisplayable | null | undefined;

/** Knows which item stands behind which shape, and tells the host what is done to the items. */
export abstract class ItemManager extends HyvObj {
  static readonly _addContextInfo = addContextInfo;

  protected readonly PopupHandler: HyvPopupBehaviorHandler;
  declare protected ClientBehaviorHandler: HyvClientBehaviorHandler;
  protected _selectionHandler: HyvSelectionHandler | null = null;
  protected propagation: Propagation | null = null;
  private readonly items = new WeakMap<HyvDisplayable, LogicalObject>();

  constructor(
    protected readonly _context: HyvContext,
    protected readonly _callback?: HostCallback | null,
    protected readonly _callbackObj?: unknown,
  ) {
    super();
    this.PopupHandler = new HyvPopupBehaviorHandler(_context, _callback, _callbackObj);
  }

  static consumeEvent(event?: { preventDefault(): void; stopPropagation(): void } | null): void {
    event?.preventDefault();
    event?.stopPropagation();
  }

  getContext(): HyvContext {
    return this._context;
  }

  CreateClientBehaviorHandler(
    context: HyvContext,
    callback?: HostCallback | null,
    callbackObj?: unknown,
  ): HyvClientBehaviorHandler {
    return new HyvClientBehaviorHandler(context, callback, callbackObj);
  }

  /** A shape keeps the item that it got first. */
  associate(shape: Target, item: LogicalObject): void {
    if (shape && !this.items.has(shape)) {
      this.items.set(shape, item);
    }
  }

  /** The item of a shape, or of what the shape belongs to. */
  GetLogicalObject(shape: Target, noBubble?: boolean): Item {
    for (let object = shape; object; object = noBubble ? null : object.getParent()) {
      const item = this.items.get(object);
      if (item) {
        return item;
      }
    }
    return null;
  }

  GetTargetFromEvent(event: TargetedEvent): HyvDisplayable | null {
    return event.targetObj ?? event.target ?? null;
  }

  GetCurrentTargetForEvent(event: TargetedEvent): HyvDisplayable | null {
    return this.propagation ? this.propagation.currentTarget : this.GetTargetFromEvent(event);
  }

  protected getCurrentItem(event: TargetedEvent): Item {
    return this.GetLogicalObject(this.GetCurrentTargetForEvent(event));
  }

  /** Whether the items around the innermost one hear of the event too. */
  IsPropagationEnabled(_type: string, _event: TargetedEvent | null, _shape: HyvDisplayable): boolean {
    return false;
  }

  /** Serves an event for each item that it passes, and once where there is none. */
  protected propagate(type: string, event: TargetedEvent, serve: () => void): void {
    const target = this.GetTargetFromEvent(event);
    if (this.GetLogicalObject(target)) {
      this.propagateFrom(target, type, event, () => {
        serve();
        return true;
      });
    } else {
      serve();
    }
  }

  /** Stops where it isn't served, and after an item that keeps the event to itself. */
  protected propagateFrom(target: Target, type: string, event: TargetedEvent, serve: () => boolean): void {
    const propagation: Propagation = { currentTarget: null };
    this.during(propagation, () => {
      for (let shape = target; shape; shape = shape.getParent()) {
        if (this.GetLogicalObject(shape, true)) {
          propagation.currentTarget = shape;
          if (!serve() || !this.IsPropagationEnabled(type, event, shape)) {
            return;
          }
        }
      }
    });
  }

  /** A host that draws anew in its callback may cause events within this one. */
  protected during(propagation: Propagation, run: () => void): void {
    const outer = this.propagation;
    this.propagation = propagation;
    try {
      run();
    } finally {
      this.propagation = outer;
    }
  }

  /** Of all items that an event passes, one opens its popup. */
  protected openPopupOnce(open: () => boolean): boolean {
    const { propagation } = this;
    const isOpened = !propagation?.popupDisplayed && open();
    if (isOpened && propagation) {
      propagation.popupDisplayed = true;
    }
    return isOpened;
  }

  setSelectionHandler(handler?: HyvSelectionHandler | null): void {
    this._selectionHandler = handler ?? null;
  }

  getSelectionHandler(_item?: Item): HyvSelectionHandler | null {
    return this._selectionHandler;
  }

  ProcessSelectionEventHelper(item: Item, add?: boolean): void {
    if (this.getSelectionHandler(item)?.processClick(item, add)) {
      this.fireSelectionEvent(item);
    }
  }

  fireSelectionEvent(item?: Item): void {
    const handler = this.getSelectionHandler(item);
    if (handler) {
      this.tellHost(new HyvSelectionEvent(handler.getSelectedIds()));
    }
  }

  protected fireActionEvent(item: LogicalObject): void {
    const event = new HyvActionEvent(HyvActionEvent.SUBTYPE_ACTION, item.getId?.());
    addContextInfo(item, event);
    this.tellHost(event);
  }

  protected tellHost(event: HyvBaseComponentEvent): void {
    this._callback?.call(this._callbackObj, event);
  }

  FireEvent(event: HyvBaseComponentEvent, component?: unknown): void {
    this._callback?.call(this._callbackObj, event, component);
  }
}
