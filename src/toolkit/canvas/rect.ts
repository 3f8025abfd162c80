import { HyvRectangle } from '../../toolkit';
import type { RectPeer } from '../context/peers';
import type { Pen } from './displayable';
import { drawRect } from './outlines';
import { HyvCanvasShape } from './shape';

export class HyvCanvasRect extends HyvCanvasShape implements RectPeer {
  private x: number;
  private y: number;
  private width: number;
  private height: number;
  private rx = 0;
  private ry = 0;

  constructor(x = 0, y = 0, width = 0, height = 0, id?: string | null) {
    super(id);
    this.x = x;
    this.y = y;
    this.width = width;
    this.height = height;
  }

  getX(): number {
    return this.x;
  }

  setX(x: number): void {
    this.x = x;
  }

  getY(): number {
    return this.y;
  }

  setY(y: number): void {
    this.y = y;
  }

  getWidth(): number {
    return this.width;
  }

  setWidth(width: number): void {
    this.width = width;
  }

  getHeight(): number {
    return this.height;
  }

  setHeight(height: number): void {
    this.height = height;
  }

  getRx(): number {
    return this.rx;
  }

  setRx(rx: number): void {
    this.rx = rx;
  }

  getRy(): number {
    return this.ry;
  }

  setRy(ry: number): void {
    this.ry = ry;
  }

  /** All corners have the larger radius. */
  protected Trace(pen: Pen, shift: number): void {
    const radius = Math.max(this.rx || 0, this.ry || 0);
    drawRect(pen, this.x, this.y, this.width, this.height, radius, shift);
  }

  protected GetOwnBox(): HyvRectangle {
    return new HyvRectangle(this.x, this.y, this.width, this.height);
  }
}
