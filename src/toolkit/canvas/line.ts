import { HyvPolygonUtils, type HyvRectangle, HyvSolidStroke, numberOr } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { LinePeer } from '../context/peers';
import type { Pen } from './displayable';
import { alignLine, drawDashes, drawLine, traceRect } from './outlines';
import { applyStroke } from './paint';
import { HyvCanvasShape } from './shape';

export class HyvCanvasLine extends HyvCanvasShape implements LinePeer {
  private __x1 = 0;
  private __y1 = 0;
  private __x2 = 0;
  private __y2 = 0;
  private __hollow = false;

  constructor(context: HyvContext, x1 = 0, y1 = 0, x2 = 0, y2 = 0, id?: string | null) {
    super(context, id);
    this.setX1(x1);
    this.setY1(y1);
    this.setX2(x2);
    this.setY2(y2);
  }

  getX1(): number {
    return this.__x1;
  }

  setX1(x1: number): void {
    this.__x1 = numberOr(x1, 0);
  }

  getY1(): number {
    return this.__y1;
  }

  setY1(y1: number): void {
    this.__y1 = numberOr(y1, 0);
  }

  getX2(): number {
    return this.__x2;
  }

  setX2(x2: number): void {
    this.__x2 = numberOr(x2, 0);
  }

  getY2(): number {
    return this.__y2;
  }

  setY2(y2: number): void {
    this.__y2 = numberOr(y2, 0);
  }

  override isHollow(): boolean {
    return this.__hollow;
  }

  override setHollow(): void {
    this.__hollow = !this.__hollow;
  }

  /** In a legend, the line of a hidden series becomes an empty square. */
  protected override __Paint(pen: Pen): void {
    const stroke = this.getStroke();
    const outline =
      stroke instanceof HyvSolidStroke && new HyvSolidStroke(stroke.getColor(), stroke.getAlpha());
    if (applyStroke(pen, this.__hollow && outline ? outline : stroke)) {
      pen.beginPath();
      this.__Trace(pen);
      pen.stroke();
    }
  }

  protected __Trace(pen: Pen): void {
    if (this.__hollow) {
      const size = this.__x2 - this.__x1;
      traceRect(pen, this.__x1, this.__y1 - size / 2, size, size, 0, 0.5);
      return;
    }
    const line = [this.__x1, this.__y1, this.__x2, this.__y2] as const;
    const dash = this.getStroke()?.getDash();
    if (dash) {
      drawDashes(pen, alignLine(...line), dash);
    } else {
      drawLine(pen, ...line);
    }
  }

  __GetOwnBox(): HyvRectangle {
    return HyvPolygonUtils.getDimensions([this.__x1, this.__y1, this.__x2, this.__y2]);
  }
}
