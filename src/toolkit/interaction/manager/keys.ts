/*
 * Routes a component's keys along a list of handlers, the manager itself being one of them, and
 * moves a focus among the manager's own items. OnKeyDown offers a key down the list and remembers
 * who consumed it; ProcessKeyboardEvent is the manager's own turn, in which the KeyboardHandler
 * picks the item. Without a KeyboardHandler no item has the focus and ProcessKeyboardEvent
 * consumes nothing. The index of the current handler is tied to the list, so whatever changes the
 * list has to adjust the index too.
 */
import { HyvAgent } from '../../agent/agent';
import type { HyvDisplayable } from '../../display/displayable';
import { HyvKeyboardEvent } from '../../events/keyboard-event';
import { HyvObj } from '../../object-model';
import { isLocaleR2L } from '../../styles/reading-direction';
import type { MouseInput } from '../input';
import type { HyvKeyboardHandler } from '../keyboard/handler';
import type { LogicalObject } from '../logical-object';
import { PopupManager } from './popups';

type Item = LogicalObject | null;

/** Takes part in the keys of a component: the event manager itself, or that of a component within. */
export interface ComponentKeyboardHandler {
  handleKeyboardEvent(event: HyvKeyboardEvent): boolean;
  hideKeyboardFocusEffect?(): void;
}

interface MouseEventFactory {
  generateMouseEventFromKeyboardEvent(
    event: HyvKeyboardEvent,
    context: unknown,
    type: string,
    stage: HyvDisplayable,
    x: number,
    y: number,
  ): MouseInput | null;
}

/** Moves a focus between items by keys. */
export abstract class KeyManager extends PopupManager implements ComponentKeyboardHandler {
  protected KeyboardHandler: HyvKeyboardHandler | null = null;
  protected _focusedObj: Item = null;
  /** The user moves by keys at the moment and needs to see where. */
  protected _shouldDisplayKeyboardFocus = false;
  private readonly handlers: ComponentKeyboardHandler[] = [this];
  /**
   * An index into handlers. With -1 none is current, and the next key starts at an end of the
   * list.
   */
  private currentHandler = -1;

  /** There is no focus to see under a finger. */
  setKeyboardHandler(handler?: HyvKeyboardHandler | null): void {
    if (!HyvAgent.getAgent().isTouchDevice()) {
      this.KeyboardHandler = handler ?? null;
    }
  }

  getKeyboardHandler(): HyvKeyboardHandler | null {
    return this.KeyboardHandler;
  }

  ShowKeyboardFocusByDefault(): boolean {
    return false;
  }

  setFocus(item: Item): void {
    if (this.KeyboardHandler) {
      this._focusedObj = item;
    }
  }

  getFocus(): Item {
    // An item stored earlier isn't cleared when the KeyboardHandler becomes null; it only stops
    // being reported until there is a handler again.
    return this.KeyboardHandler && this._focusedObj;
  }

  /** Takes the focus from the item and from the component that had it. */
  setFocusObj(item: Item): void {
    if (!item) {
      return;
    }
    // Has to be read before setFocus overwrites it.
    const old = this.getFocus();
    this.setFocus(item);
    // Hiding comes before showing, so that an item that gets the focus a second time ends with its
    // effect shown.
    old?.hideKeyboardFocusEffect?.();
    if (this.ShowKeyboardFocusByDefault()) {
      item.showKeyboardFocusEffect?.();
    }
    const handler = this.handlers[this.currentHandler];
    if (handler && handler !== this) {
      handler.hideKeyboardFocusEffect?.();
    }
    this.currentHandler = this.handlers.indexOf(this);
  }

  /** The component has got or lost the page's focus. */
  setFocused(focused: boolean): void {
    const item = this.getFocus();
    if (!focused) {
      // With this flag off, a returning page focus shows no effect until a key has reached an item
      // again.
      this._shouldDisplayKeyboardFocus = false;
      item?.hideKeyboardFocusEffect?.();
    } else if (this._shouldDisplayKeyboardFocus && this.handlers[this.currentHandler] === this) {
      item?.showKeyboardFocusEffect?.();
    }
  }

  hideKeyboardFocusEffect(): void {
    const item = this.getFocus();
    if (item?.isShowingKeyboardFocusEffect?.()) {
      item.hideKeyboardFocusEffect?.();
    }
  }

  addComponentKeyboardHandler(handler?: ComponentKeyboardHandler | null): void {
    this.addComponentKeyboardHandlerAt(handler, this.handlers.length);
  }

  addComponentKeyboardHandlerAt(handler: ComponentKeyboardHandler | null | undefined, index: number): void {
    if (handler && index <= this.handlers.length) {
      this.handlers.splice(index, 0, handler);
      // Keeps the same handler current: with [this, a] and a current at 1, an insertion at 1 moves
      // a to 2, and the index follows.
      if (index <= this.currentHandler) {
        this.currentHandler += 1;
      }
    }
  }

  removeComponentKeyboardHandler(handler: ComponentKeyboardHandler): void {
    const index = this.handlers.lastIndexOf(handler);
    if (index >= 0) {
      this.handlers.splice(index, 1);
      const isFirst = index === 0 && this.currentHandler === 0;
      // With [this, a, b] and b current at 2, removing a gives 1, which is still b; removing b
      // gives 1 as well, which is a, the one before it. If the first handler is current and goes,
      // the index stays 0 and means the one that moves up.
      if (index <= this.currentHandler && !isFirst) {
        this.currentHandler -= 1;
      }
    }
  }

  handleKeyboardEvent(event: HyvKeyboardEvent): boolean {
    return this.OnKeyDown(event);
  }

  /** Offers a key to the handlers, from the current one on; whoever consumes it becomes the current one. */
  OnKeyDown(event: HyvKeyboardEvent): boolean {
    const isBackwards = event.keyCode === HyvKeyboardEvent.TAB && event.shiftKey;
    const step = isBackwards ? -1 : 1;
    let index = this.currentHandler;
    if (!this.handlers[index]) {
      index = isBackwards ? this.handlers.length - 1 : 0;
    }
    // Ends when the index runs off either end. With three handlers and the middle one current, Tab
    // is offered to 1 and 2, Shift+Tab to 1 and 0.
    for (; this.handlers[index]; index += step) {
      const handler = this.handlers[index];
      const isConsumed =
        handler === this ? this.ProcessKeyboardEvent(event) : handler.handleKeyboardEvent(event);
      if (isConsumed) {
        this.currentHandler = index;
        return true;
      }
    }
    // The current handler stays as it was, so the next key is offered to it first again.
    return false;
  }

  OnKeyUp(_event: HyvKeyboardEvent): void {}

  ProcessKeyboardEvent(event: HyvKeyboardEvent): boolean {
    if (!this.KeyboardHandler) {
      return false;
    }
    this.hideTooltip();
    const old = this.getFocus();
    // Tab leaves an item whose focus is visible: the answer false lets OnKeyDown go on to the next
    // handler. If the effect isn't showing, Tab goes on to processKeyDown like other keys.
    if (event.keyCode === HyvKeyboardEvent.TAB && old?.isShowingKeyboardFocusEffect?.()) {
      old.hideKeyboardFocusEffect?.();
      return false;
    }
    if (old && this.KeyboardHandler.isContextMenuEvent(event)) {
      this.openContextMenuByKey(event, old);
      // The key counts as consumed even if no mouse event could be made and no menu was asked for.
      return true;
    }
    const item = this.KeyboardHandler.processKeyDown(event);
    if (!item) {
      return false;
    }
    this._shouldDisplayKeyboardFocus = true;
    old?.hideKeyboardFocusEffect?.();
    if (this.KeyboardHandler.isSelectionEvent(event)) {
      // The host hears of this only if the selection handler reports that processClick had an
      // effect.
      this.ProcessSelectionEventHelper(item, event.shiftKey);
    } else if (this.KeyboardHandler.isMultiSelectEvent(event)) {
      this.ProcessSelectionEventHelper(item, event.ctrlKey);
    }
    item.showKeyboardFocusEffect?.();
    return true;
  }

  private openContextMenuByKey(event: HyvKeyboardEvent, item: LogicalObject): void {
    const box = item.getKeyboardBoundingBox?.();
    const corner = box && { x: isLocaleR2L() ? box.x : box.x + box.w, y: box.y };
    // The item's own location wins, then the upper corner at the end of the reading direction,
    // then the origin. A box with x 10, y 20 and w 30 gives (40, 20) from left to right and (10,
    // 20) from right to left.
    const { x, y } = item.getContextMenuLocation?.() ?? corner ?? { x: 0, y: 0 };
    const stage = this._context.getStage();
    const click = this.GenerateMouseEventFromKeyboardEvent(event, stage, x, y);
    if (click) {
      click.ctrlKey = false;
      this.openContextMenu(click, item);
    }
  }

  /** Only the SVG back-end takes input; its script comes later than this one. */
  GenerateMouseEventFromKeyboardEvent(
    event: HyvKeyboardEvent,
    stage: HyvDisplayable,
    x: number,
    y: number,
  ): MouseInput | null {
    const factory = HyvObj.owner?.HyvSvgEventFactory as MouseEventFactory | undefined;
    // The caller takes null as a sign to open no menu.
    if (!factory || this._context.backend !== 'svg') {
      return null;
    }
    return factory.generateMouseEventFromKeyboardEvent(event, this._context, 'click', stage, x, y);
  }
}
