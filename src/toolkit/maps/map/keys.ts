import { HyvKeyboardEvent } from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import { HyvPanZoomCanvasKeyboardHandler } from '../canvas/keys';
import { HyvMapDataArea } from '../objects/data-area';
import type { HyvThematicMapEventManager } from './events';
import type { HyvThematicMap } from './thematic-map';

const { OPEN_BRACKET, CLOSE_BRACKET, SPACE } = HyvKeyboardEvent;

/** Brackets take the focus from the areas of a map to its points and back. */
export class HyvThematicMapKeyboardHandler extends HyvPanZoomCanvasKeyboardHandler {
  constructor(
    private readonly map: HyvThematicMap,
    eventManager: HyvThematicMapEventManager,
  ) {
    super(map, eventManager);
  }

  override processKeyDown(event: HyvKeyboardEvent): LogicalObject | null {
    if (!isBracket(event)) {
      return super.processKeyDown(event);
    }
    const focus = this._eventManager.getFocus();
    const toPoints = event.keyCode === CLOSE_BRACKET;
    const isOnArea = focus instanceof HyvMapDataArea;
    const others = toPoints ? this.map.getNavigableObjects() : this.map.getNavigableAreas();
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

function isBracket({ keyCode }: HyvKeyboardEvent): boolean {
  return keyCode === OPEN_BRACKET || keyCode === CLOSE_BRACKET;
}
