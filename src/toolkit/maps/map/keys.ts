import { HyvKeyboardEvent } from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import { HyvPanZoomCanvasKeyboardHandler } from '../canvas/keys';
import { HyvMapDataArea } from '../objects/data-area';
import type { HyvThematicMapEventManager } from './events';
import type { HyvThematicMap } from './thematic-map';

const { OPEN_BRACKET, CLOSE_BRACKET, SPACE } = HyvKeyboardEvent;

/** Brackets take the focus from the areas of a map to its points and back. */
export class HyvThematicMapKeyboardHandler extends HyvPanZoomCanvasKeyboardHandler {
  /** What had the page's focus after the last key, when that was an item. */
  private __focused: Element | null = null;

  constructor(
    private readonly __map: HyvThematicMap,
    eventManager: HyvThematicMapEventManager,
  ) {
    super(__map, eventManager);
  }

  override processKeyDown(event: HyvKeyboardEvent): LogicalObject | null {
    this.__followPage();
    const next = isBracket(event) ? this.__changeKind(event) : super.processKeyDown(event);
    if (this.__focused && next) {
      // Enter presses what has the page's focus.
      elementOf(next)?.focus({ preventScroll: true });
      this.__focused = document.activeElement;
    }
    return next;
  }

  /** The Tab key leads to items as well: arrows go on from there. */
  private __followPage(): void {
    const { activeElement } = document;
    if (activeElement !== this.__focused) {
      const items = [...this.__map.getNavigableAreas(), ...this.__map.getNavigableObjects()];
      const item = items.find((one) => elementOf(one) === activeElement);
      this.__focused = item ? activeElement : null;
      if (item) {
        this._eventManager.setFocus(item);
      }
    }
  }

  private __changeKind(event: HyvKeyboardEvent): LogicalObject | null {
    const focus = this._eventManager.getFocus();
    const toPoints = event.keyCode === CLOSE_BRACKET;
    const isOnArea = focus instanceof HyvMapDataArea;
    const others = toPoints ? this.__map.getNavigableObjects() : this.__map.getNavigableAreas();
    if (toPoints !== isOnArea || !others.length) {
      return focus;
    }
    const next = focus
      ? HyvPanZoomCanvasKeyboardHandler.getNextAdjacentNavigable(focus, event, others)
      : others[0];
    this._eventManager.setFocus(next);
    return next;
  }

  override isNavigationEvent(event: HyvKeyboardEvent): boolean {
    return super.isNavigationEvent(event) || isBracket(event);
  }

  override isSelectionEvent(event: HyvKeyboardEvent): boolean {
    return this.isNavigationEvent(event) && !event.ctrlKey;
  }

  override isMultiSelectEvent(event: HyvKeyboardEvent): boolean {
    return event.keyCode === SPACE && event.ctrlKey;
  }
}

function elementOf(item: LogicalObject): HTMLElement | SVGElement | undefined {
  return item.getDisplayables?.()?.[0]?.getImpl().getElem?.();
}

function isBracket({ keyCode }: HyvKeyboardEvent): boolean {
  return keyCode === OPEN_BRACKET || keyCode === CLOSE_BRACKET;
}
