import { HyvGeomUtils, HyvLinearGradientFill, type HyvRectangle } from '../../toolkit';
import type { ShapePeer } from '../context/peers';
import type { HyvFill } from '../paint/fill';
import type { HyvStroke } from '../paint/stroke';
import { type SavedPaint, toggleHollow } from '../svg';
import { HyvCanvasContainer } from './container';
import type { Pen } from './displayable';
import { FILL, getGradientBox, STROKE } from './paint';

/** An outline that is filled and stroked. */
export abstract class HyvCanvasShape extends HyvCanvasContainer implements ShapePeer {
  private __fill?: HyvFill | null;
  private __stroke?: HyvStroke | null;
  private __savedPaint?: SavedPaint;

  getFill(): HyvFill | null | undefined {
    return this.__fill;
  }

  /** A gradient without a box of its own gets the one that the shape has now. */
  setFill(fill?: HyvFill | null): void {
    if (fill === this.__fill) {
      return;
    }
    const box = fill instanceof HyvLinearGradientFill && !getGradientBox(fill) ? this.__GetOwnBox() : null;
    this.__fill = box ? placeGradient(fill as HyvLinearGradientFill, box) : fill;
  }

  getStroke(): HyvStroke | null | undefined {
    return this.__stroke;
  }

  setStroke(stroke?: HyvStroke | null): void {
    this.__stroke = stroke;
  }

  isHollow(): boolean {
    return !!this.__savedPaint;
  }

  setHollow(color?: string | null, strokeWidth?: number): void {
    this.__savedPaint = toggleHollow(this, this.__savedPaint, color, strokeWidth);
  }

  /** What the canvas refuses, like a negative radius, is left out; all else is still painted. */
  protected override RenderSelf(pen: Pen): void {
    pen.save();
    try {
      this.__Paint(pen);
    } catch (error) {
      console.error(error);
    } finally {
      pen.restore();
    }
  }

  protected __Paint(pen: Pen): void {
    const action = this.applyDrawAttrs();
    if (action & FILL) {
      pen.beginPath();
      this.__Trace(pen, 0);
      pen.fill();
    }
    if (action & STROKE) {
      if (action & FILL && this.__shadow) {
        // The shape casts one shadow, not another one onto its own inside.
        pen.shadowColor = 'transparent';
      }
      pen.beginPath();
      this.__Trace(pen, 0.5);
      pen.stroke();
    }
  }

  /** @param shift puts the stroke of upright and level sides onto whole pixels */
  protected abstract __Trace(pen: Pen, shift: number): void;

  abstract override __GetOwnBox(): HyvRectangle | null;

  override __GetOwnBoxWithStroke(): HyvRectangle | null {
    const box = this.__GetOwnBox();
    return box && HyvGeomUtils.getPaddedRectangle(box, (this.__stroke?.getWidth() ?? 0) / 2);
  }
}

function placeGradient(fill: HyvLinearGradientFill, { x, y, w, h }: HyvRectangle): HyvLinearGradientFill {
  return new HyvLinearGradientFill(fill.getAngle(), fill.getColors(), fill.getAlphas(), fill.getStops(), [
    x,
    y,
    w,
    h,
  ]);
}
