import { HyvKeyboardEvent } from '../../events/keyboard-event';
import type { LogicalObject } from '../logical-object';
import type { HyvEventManager } from './event-manager';
import { openMenuByKey } from './open-menu';

/** Takes part in the keys of a component: the event manager itself, or that of a component within. */
export interface ComponentKeyboardHandler {
  handleKeyboardEvent(event: HyvKeyboardEvent): boolean;
  hideKeyboardFocusEffect?(): void;
}

/** Offers a key to the handlers, from the current one on; whoever consumes it becomes the current one. */
export function offerKey(manager: HyvEventManager, event: HyvKeyboardEvent): boolean {
  const isBackwards = event.keyCode === HyvKeyboardEvent.TAB && event.shiftKey;
  const handlers = isBackwards ? [...manager.keyHandlers].reverse() : manager.keyHandlers;
  const start = manager.keyHandler ? Math.max(handlers.indexOf(manager.keyHandler), 0) : 0;
  const consumer = handlers
    .slice(start)
    .find((handler) =>
      handler === manager ? manager.ProcessKeyboardEvent(event) : handler.handleKeyboardEvent(event),
    );
  manager.keyHandler = consumer ?? manager.keyHandler;
  return !!consumer;
}

/** Answers whether the key meant something to the component's items. */
export function moveFocus(manager: HyvEventManager, event: HyvKeyboardEvent): boolean {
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
  if (old && keys.isContextMenuEvent(event)) {
    openMenuByKey(manager, event, old);
    return true;
  }
  const item = keys.processKeyDown(event);
  if (item) {
    manager._shouldDisplayKeyboardFocus = true;
    old?.hideKeyboardFocusEffect?.();
    if (keys.isSelectionEvent(event)) {
      manager.ProcessSelectionEventHelper(item, event.shiftKey);
    } else if (keys.isMultiSelectEvent(event)) {
      manager.ProcessSelectionEventHelper(item, event.ctrlKey);
    }
    item.showKeyboardFocusEffect?.();
  }
  return !!item;
}

/** The focus leaves the item and the component that had it. */
export function takeFocus(manager: HyvEventManager, item: LogicalObject): void {
  const old = manager.getFocus();
  manager.setFocus(item);
  old?.hideKeyboardFocusEffect?.();
  if (manager.ShowKeyboardFocusByDefault()) {
    item.showKeyboardFocusEffect?.();
  }
  if (manager.keyHandler !== manager) {
    manager.keyHandler?.hideKeyboardFocusEffect?.();
  }
  manager.keyHandler = manager;
}
