import { HyvTimer } from '../animation/timer';
import { HyvObj } from '../object-model';
import type { HyvFill } from '../paint/fill';
import type { HyvStroke } from '../paint/stroke';
import type { HyvShape } from '../shapes/shape';

export interface PaintedLater extends HyvShape {
  /** The paint that a shape gets once the event at hand is over. */
  __pendingPaint?: HyvSelectionEffectTransferObj | null;
}

/** Paint on its way to a shape. What isn't given stays as it is; an absent paint is told by null. */
export class HyvSelectionEffectTransferObj extends HyvObj {
  _selectable?: PaintedLater;
  _applyStroke: boolean;
  _applyFill: boolean;
  _timer?: HyvTimer | null;

  constructor(
    public _stroke?: HyvStroke | null,
    public _fill?: HyvFill | null,
  ) {
    super();
    this._applyStroke = _stroke !== undefined;
    this._applyFill = _fill !== undefined;
  }

  applyStrokeFill(): void {
    const shape = this._selectable as PaintedLater;
    shape.__pendingPaint = null;
    this._timer?.stop();
    this._timer = null;
    if (this._applyStroke) {
      shape.setStroke(this._stroke);
    }
    if (this._applyFill) {
      shape.setFill(this._fill);
    }
    shape.getContext().getDocumentUtils()?.fixWebkitFiltersForDisplayable?.(shape);
  }
}

/** Where the web view asks for it, only the last paint of an event is painted, after it. */
export function PerformStrokeFillUpdate(
  shape: PaintedLater,
  update: HyvSelectionEffectTransferObj,
  mayWait: boolean,
): void {
  const context = shape.getContext();
  update._selectable = shape;
  if (mayWait && context.getDocumentUtils()?.isStrokeTimeoutRequired()) {
    shape.__pendingPaint?._timer?.stop();
    shape.__pendingPaint = update;
    update._timer = new HyvTimer(context, 0, update.applyStrokeFill, update, 1);
    update._timer.start();
  } else {
    shape.__pendingPaint?.applyStrokeFill();
    update.applyStrokeFill();
  }
}
