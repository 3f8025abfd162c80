import { HyvPolygonUtils, type HyvRectangle, HyvSolidStroke, numberOr } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { LinePeer } from '../context/peers';
import type { Pen } from './displayable';
import { drawLine, traceRect } from './outlines';
import { applyDash, applyStroke } from './paint';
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
      applyDash(pen, this.__hollow ? null : stroke);
      pen.beginPath();
      this.__Trace(pen);
      pen.stroke();
    }
  }

  protected __Trace(pen: Pen): void {
    if (this.__hollow) {
      const size = this.__x2 - this.__x1;
      traceRect(pen, this.__x1, this.__y1 - size / 2, size, size, 0, 0.5);
    } else {
      const line = [this.__x1, this.__y1, this.__x2, this.__y2] as const;
      drawLine(pen, ...(pen.getLineDash().length ? cutToSight(pen, ...line) : line));
    }
  }

  __GetOwnBox(): HyvRectangle {
    return HyvPolygonUtils.getDimensions([this.__x1, this.__y1, this.__x2, this.__y2]);
  }
}

/** Of a slanted line with millions of dashes browsers paint none, so it gets only those that may be in sight. */
function cutToSight(
  pen: Pen,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
): [number, number, number, number] {
  const toPen = pen.getTransform().inverse();
  const corner = toPen.transformPoint();
  const middle = toPen.transformPoint({ x: pen.canvas.width / 2, y: pen.canvas.height / 2 });
  const reach = 2 * Math.hypot(middle.x - corner.x, middle.y - corner.y);
  const length = Math.hypot(x2 - x1, y2 - y1);
  const [dx, dy] = [(x2 - x1) / length, (y2 - y1) / length];
  const nearest = (middle.x - x1) * dx + (middle.y - y1) * dy;
  const round = pen.getLineDash().reduce((sum, part) => sum + part) || 1;
  const start = Math.max(Math.floor((nearest - reach) / round) * round, 0);
  const end = Math.min(nearest + reach, length);
  return [x1 + dx * start, y1 + dy * start, x1 + dx * end, y1 + dy * end];
}
