import { HyvPolygonUtils, type HyvRectangle } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { PointsPeer } from '../context/peers';
import type { Pen } from './displayable';
import { drawPolygon } from './outlines';
import { applyDash } from './paint';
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

  protected __Trace(pen: Pen): void {
    drawPolygon(pen, this.__points);
    pen.closePath();
  }

  __GetOwnBox(): HyvRectangle {
    return HyvPolygonUtils.getDimensions(this.__points);
  }
}

export class HyvCanvasPolyline extends HyvCanvasPolygon {
  protected override __Trace(pen: Pen): void {
    applyDash(pen, this.getStroke());
    drawPolygon(pen, this.getPoints());
  }
}
