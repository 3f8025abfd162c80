import { HyvTimer } from '../animation/timer';
import { HyvObj } from '../object-model';
import type { HyvFill } from '../paint/fill';
import type { HyvStroke } from '../paint/stroke';
import type { HyvShape } from '../shapes/shape';

/** What is absent here stays as it is; an absent paint is told by null. */
export interface Paint {
  stroke?: HyvStroke | null;
  fill?: HyvFill | null;
}

export interface PaintedLater extends HyvShape {
  /** The paint that a shape gets once the event at hand is over. */
  __pendingPaint?: HyvSelectionEffectTransferObj | null;
}

/** Paint on its way to a shape. */
export class HyvSelectionEffectTransferObj extends HyvObj {
  readonly __paint: Paint;
  private readonly __shape: PaintedLater;

  constructor(shape: PaintedLater, paint: Paint) {
    super();
    this.__shape = shape;
    this.__paint = { ...paint };
  }

  applyStrokeFill(): void {
    const { __shape: shape, __paint: paint } = this;
    shape.__pendingPaint = null;
    if (paint.stroke !== undefined) {
      shape.setStroke(paint.stroke);
    }
    if (paint.fill !== undefined) {
      shape.setFill(paint.fill);
    }
    shape.getContext().getDocumentUtils()?.fixWebkitFiltersForDisplayable?.(shape);
  }
}

/** Where the web view asks for it, all changes of one event are painted at once after it. */
export function PerformStrokeFillUpdate(shape: PaintedLater, paint: Paint): void {
  const context = shape.getContext();
  if (shape.__pendingPaint) {
    Object.assign(shape.__pendingPaint.__paint, paint);
    return;
  }
  const update = new HyvSelectionEffectTransferObj(shape, paint);
  if (context.getDocumentUtils()?.isStrokeTimeoutRequired()) {
    shape.__pendingPaint = update;
    new HyvTimer(context, 0, update.applyStrokeFill, update, 1).start();
  } else {
    update.applyStrokeFill();
  }
}
