import { HyvKeyboardEvent } from '../../events/keyboard-event';
import type { LogicalObject } from '../logical-object';
import type { HyvEventManager } from './event-manager';
import { openMenuByKey } from './open-menu';

/** Takes part in the keys of a component: the event manager itself, or that of a component within. */
export interface ComponentKeyboardHandler {
  handleKeyboardEvent(event: HyvKeyboardEvent): boolean;
  hideKeyboardFocusEffect?(): void;
}

/** Knows where a component's keys go: to which handler, and there to which item. */
export class KeyFocus {
  private readonly handlers: ComponentKeyboardHandler[];
  /** The one that gets the next key first. */
  private current?: ComponentKeyboardHandler;

  constructor(private readonly manager: HyvEventManager) {
    this.handlers = [manager];
  }

  addHandler(handler?: ComponentKeyboardHandler | null, index = this.handlers.length): void {
    if (handler && index <= this.handlers.length) {
      this.handlers.splice(index, 0, handler);
    }
  }

  /** When the current one goes, the one before it takes its turn. */
  removeHandler(handler: ComponentKeyboardHandler): void {
    const index = this.handlers.lastIndexOf(handler);
    if (index >= 0) {
      this.handlers.splice(index, 1);
      if (this.current === handler) {
        this.current = this.handlers[Math.max(index - 1, 0)];
      }
    }
  }

  /** Offers a key to the handlers, from the current one on; whoever consumes it becomes the current one. */
  offerKey(event: HyvKeyboardEvent): boolean {
    const { manager, current } = this;
    const isBackwards = event.keyCode === HyvKeyboardEvent.TAB && event.shiftKey;
    const handlers = isBackwards ? [...this.handlers].reverse() : this.handlers;
    const consumer = handlers
      .slice(current && Math.max(handlers.indexOf(current), 0))
      .find((handler) =>
        handler === manager ? manager.ProcessKeyboardEvent(event) : handler.handleKeyboardEvent(event),
      );
    this.current = consumer ?? this.current;
    return !!consumer;
  }

  /** Answers whether the key meant something to the component's items. */
  move(event: HyvKeyboardEvent): boolean {
    const { manager } = this;
    const keys = manager.KeyboardHandler;
    if (!keys) {
      return false;
    }
    manager.hideTooltip();
    const old = manager.getFocus();
    if (event.keyCode === HyvKeyboardEvent.TAB && old?.isShowingKeyboardFocusEffect?.()) {
      old.hideKeyboardFocusEffect?.();
      return false;
    }
    if (old && keys.isContextMenuEvent?.(event)) {
      openMenuByKey(manager, event, old);
      return true;
    }
    const item = keys.processKeyDown?.(event);
    if (item) {
      manager._shouldDisplayKeyboardFocus = true;
      old?.hideKeyboardFocusEffect?.();
      if (keys.isSelectionEvent?.(event)) {
        manager.ProcessSelectionEventHelper(item, event.shiftKey);
      } else if (keys.isMultiSelectEvent?.(event)) {
        manager.ProcessSelectionEventHelper(item, event.ctrlKey);
      }
      item.showKeyboardFocusEffect?.();
    }
    return !!item;
  }

  /** The focus leaves the item and the component that had it. */
  take(item: LogicalObject): void {
    const { manager, current } = this;
    const old = manager.getFocus();
    manager.setFocus(item);
    old?.hideKeyboardFocusEffect?.();
    if (manager.ShowKeyboardFocusByDefault()) {
      item.showKeyboardFocusEffect?.();
    }
    if (current !== manager) {
      current?.hideKeyboardFocusEffect?.();
    }
    this.current = manager;
  }

  /** The component has got or lost the page's focus. */
  setPresent(isPresent: boolean): void {
    const { manager, current } = this;
    const item = manager.getFocus();
    if (!isPresent) {
      manager._shouldDisplayKeyboardFocus = false;
      item?.hideKeyboardFocusEffect?.();
    } else if (manager._shouldDisplayKeyboardFocus && current === manager) {
      item?.showKeyboardFocusEffect?.();
    }
  }
}
