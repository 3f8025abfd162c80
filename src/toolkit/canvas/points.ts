import { HyvPolygonUtils, type HyvRectangle } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { PointsPeer } from '../context/peers';
import type { Pen } from './displayable';
import { drawDashes, drawPolygon } from './outlines';
import { HyvCanvasShape } from './shape';

export class HyvCanvasPolygon extends HyvCanvasShape implements PointsPeer {
  private __points: number[];

  constructor(context: HyvContext, points?: number[] | null, id?: string | null) {
    super(context, id);
    this.__points = points ?? [];
  }

  getPoints(): number[] {
    return this.__points;
  }

  setPoints(points: number[]): void {
    this.__points = points;
  }

  protected __Trace(pen: Pen, _shift: number): void {
    drawPolygon(pen, this.__points);
    pen.closePath();
  }

  __GetOwnBox(): HyvRectangle {
    return HyvPolygonUtils.getDimensions(this.__points);
  }
}

export class HyvCanvasPolyline extends HyvCanvasPolygon {
  /** Only its stroke has gaps. */
  protected override __Trace(pen: Pen, shift: number): void {
    const dash = shift && this.getStroke()?.getDash();
    if (dash) {
      drawDashes(pen, this.getPoints(), dash);
    } else {
      drawPolygon(pen, this.getPoints());
    }
  }
}
