import { HyvAgent, HyvObj, HyvPolygonUtils, utilityClass } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvRectangle } from '../geometry/values';
import type { LogicalObject } from '../interaction/logical-object';

type Feedback = HyvDisplayable | HyvDisplayable[] | null | undefined;

interface Coordinates {
  x: number;
  y: number;
}

/** The picture of a drag keeps this much room on every side. */
const DRAG_FEEDBACK_MARGIN = 2;

/** Answers a host that drags items out of a component. */
export class HyvDragSource extends HyvObj {
  static readonly DRAG_FEEDBACK_MARGIN = DRAG_FEEDBACK_MARGIN;

  private __candidate: LogicalObject | null = null;
  private __object: LogicalObject | null = null;
  private __coordinates: Coordinates | null = null;

  constructor(private readonly __context: HyvContext) {
    super();
  }

  getDragCandidate(): LogicalObject | null {
    return this.__candidate;
  }

  setDragCandidate(item?: LogicalObject | null): void {
    this.__candidate = item?.isDragAvailable && item.getDragTransferable ? item : null;
  }

  isDragAvailable(clientIds: unknown): unknown {
    return this.__candidate?.isDragAvailable?.(clientIds) ?? null;
  }

  /** From here on the item stays the one that is dragged. */
  getDragTransferable(x: number, y: number): unknown {
    if (this.__candidate) {
      this.__object = this.__candidate;
      this.__coordinates = { x, y };
    }
    return this.__candidate?.getDragTransferable?.(x, y) ?? null;
  }

  getDragOverFeedback(x: number, y: number): Feedback {
    this.__context.getTooltipManager().hideTooltip();
    return this.__object?.getDragFeedback?.(x, y) ?? null;
  }

  getDragContext(x: number, y: number): unknown {
    return this.__object?.getDragContext?.(x, y) ?? null;
  }

  getDragObject(): LogicalObject | null {
    return this.__object;
  }

  getDragCoords(): Coordinates | null {
    return this.__coordinates;
  }

  /** Where the pointer stands in the picture. */
  getDragOffset(x: number, y: number): Coordinates | null {
    const feedback = this.getDragOverFeedback(x, y);
    const bounds = getDragFeedbackBounds(feedback, this.__context.getStage());
    if (feedback) {
      this.__object?.afterDragOverFeedback?.(feedback);
    }
    return bounds && { x: x - bounds.x + DRAG_FEEDBACK_MARGIN, y: y - bounds.y + DRAG_FEEDBACK_MARGIN };
  }

  getPointerOffset(): Coordinates {
    return { x: 0, y: 0 };
  }

  /** No tip follows a finger that drags. */
  initiateDrag(): void {
    if (HyvAgent.getAgent().isTouchDevice()) {
      this.__context.getTouchManager().cancelTouchHold();
    }
  }

  dragDropEnd(): void {
    this.__candidate = null;
    this.__object = null;
    this.__coordinates = null;
  }
}

/** Refuses all that is dropped; components accept what they can use. */
export class HyvDropTarget extends HyvObj {
  /** Answers who takes what is dragged. */
  acceptDrag(_x: number, _y: number, _clientIds?: unknown): unknown {
    return null;
  }

  dragEnter(): void {}

  dragExit(): void {}

  getDropSite(_x: number, _y: number): unknown {
    return null;
  }
}

export class HyvDragRecognizer extends HyvObj {
  prepDrag(): void {}

  abortPrep(): void {}

  recognizeDrag(): boolean {
    return true;
  }
}

/** The box around all shapes, in the target's coordinates or in those of their parents. */
function getDragFeedbackBounds(feedback: Feedback, target?: HyvDisplayable | null): HyvRectangle | null {
  const corners = [feedback ?? []].flat().flatMap((shape) => {
    const box = shape.getDimensions(target ?? shape.getParent());
    return box ? [box.x, box.y, box.x + box.w, box.y + box.h] : [];
  });
  return corners.length ? HyvPolygonUtils.getDimensions(corners) : null;
}

export const HyvDnDUtils = utilityClass({ getDragFeedbackBounds });
