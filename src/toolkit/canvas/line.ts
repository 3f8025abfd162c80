import { HyvRectangle, HyvSolidStroke } from '../../toolkit';
import type { LinePeer } from '../context/peers';
import type { Pen } from './displayable';
import { drawRect } from './outlines';
import { applyDash, applyStroke } from './paint';
import { HyvCanvasShape } from './shape';

export class HyvCanvasLine extends HyvCanvasShape implements LinePeer {
  private x1: number;
  private y1: number;
  private x2: number;
  private y2: number;
  private hollow = false;

  constructor(x1 = 0, y1 = 0, x2 = 0, y2 = 0, id?: string | null) {
    super(id);
    this.x1 = x1;
    this.y1 = y1;
    this.x2 = x2;
    this.y2 = y2;
  }

  getX1(): number {
    return this.x1;
  }

  setX1(x1: number): void {
    this.x1 = x1;
  }

  getY1(): number {
    return this.y1;
  }

  setY1(y1: number): void {
    this.y1 = y1;
  }

  getX2(): number {
    return this.x2;
  }

  setX2(x2: number): void {
    this.x2 = x2;
  }

  getY2(): number {
    return this.y2;
  }

  setY2(y2: number): void {
    this.y2 = y2;
  }

  override isHollow(): boolean {
    return this.hollow;
  }

  override setHollow(): void {
    this.hollow = !this.hollow;
  }

  /** In a legend, the line of a hidden series becomes an empty square. */
  protected override Paint(pen: Pen): void {
    const stroke = this.getStroke();
    const outline =
      stroke instanceof HyvSolidStroke && new HyvSolidStroke(stroke.getColor(), stroke.getAlpha());
    if (applyStroke(pen, this.hollow && outline ? outline : stroke)) {
      applyDash(pen, this.hollow ? null : stroke);
      pen.beginPath();
      this.Trace(pen);
      pen.stroke();
    }
  }

  protected Trace(pen: Pen): void {
    const { x1, y1, x2, y2 } = this;
    if (this.hollow) {
      const size = x2 - x1;
      drawRect(pen, x1, y1 - size / 2, size, size, 0, 0.5);
      return;
    }
    // An upright or level line covers whole pixels.
    const dx = x1 === x2 && y1 !== y2 ? 0.5 : 0;
    const dy = y1 === y2 && x1 !== x2 ? 0.5 : 0;
    pen.moveTo(x1 + dx, y1 + dy);
    pen.lineTo(x2 + dx, y2 + dy);
  }

  protected GetOwnBox(): HyvRectangle {
    const { x1, y1, x2, y2 } = this;
    return new HyvRectangle(Math.min(x1, x2), Math.min(y1, y2), Math.abs(x1 - x2), Math.abs(y1 - y2));
  }
}
