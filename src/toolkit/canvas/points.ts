import { HyvPolygonUtils, type HyvRectangle } from '../../toolkit';
import type { PointsPeer } from '../context/peers';
import type { Pen } from './displayable';
import { drawPolygon } from './outlines';
import { applyDash } from './paint';
import { HyvCanvasShape } from './shape';

export class HyvCanvasPolygon extends HyvCanvasShape implements PointsPeer {
  private points: number[];

  constructor(points?: number[] | null, id?: string | null) {
    super(id);
    this.points = points ?? [];
  }

  getPoints(): number[] {
    return this.points;
  }

  setPoints(points: number[]): void {
    this.points = points;
  }

  protected Trace(pen: Pen): void {
    drawPolygon(pen, this.points);
    pen.closePath();
  }

  protected GetOwnBox(): HyvRectangle {
    return HyvPolygonUtils.getDimensions(this.points);
  }
}

export class HyvCanvasPolyline extends HyvCanvasPolygon {
  protected override Trace(pen: Pen): void {
    applyDash(pen, this.getStroke());
    drawPolygon(pen, this.getPoints());
  }
}
