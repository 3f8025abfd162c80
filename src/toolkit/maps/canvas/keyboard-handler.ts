import { HyvKeyboardEvent, HyvObj } from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import { getDefaultNavigable, getNextAdjacentNavigable, getNextNavigable } from './neighbours';

export interface FocusKeeper {
  getFocus(): LogicalObject | null;
  setFocus(item: LogicalObject | null): void;
}

const ARROWS = [
  HyvKeyboardEvent.UP_ARROW,
  HyvKeyboardEvent.DOWN_ARROW,
  HyvKeyboardEvent.LEFT_ARROW,
  HyvKeyboardEvent.RIGHT_ARROW,
];

/** Says what a component's keys mean; subclasses add keys of their own. */
export class HyvKeyboardHandler extends HyvObj {
  static readonly getNextNavigable = getNextNavigable;
  static readonly getNextAdjacentNavigable = getNextAdjacentNavigable;

  constructor(protected readonly _eventManager: FocusKeeper) {
    super();
  }

  /** Answers the item that has got the focus. */
  processKeyDown(event: HyvKeyboardEvent): LogicalObject | null {
    const item = this._eventManager.getFocus();
    if (!item || !(this.isNavigationEvent(event) || this.isMultiSelectEvent(event))) {
      return null;
    }
    event.preventDefault();
    const next = item.getNextNavigable?.(event) ?? null;
    this._eventManager.setFocus(next);
    return next;
  }

  getDefaultNavigable(items?: LogicalObject[] | null): LogicalObject | null {
    return getDefaultNavigable(items);
  }

  isNavigationEvent(event: HyvKeyboardEvent): boolean {
    return ARROWS.includes(event.keyCode);
  }

  isSelectionEvent(_event: HyvKeyboardEvent): boolean {
    return false;
  }

  isMultiSelectEvent(_event: HyvKeyboardEvent): boolean {
    return false;
  }

  isContextMenuEvent(event: HyvKeyboardEvent): boolean {
    return event.keyCode === HyvKeyboardEvent.M && event.ctrlKey && event.altKey;
  }
}
