import type { RectPeer } from '../context/peers';
import type { Pen } from './displayable';
import { drawRect } from './outlines';
import { CanvasBoxShape } from './placed-shape';

export class HyvCanvasRect extends CanvasBoxShape implements RectPeer {
  private rx = 0;
  private ry = 0;

  constructor(x = 0, y = 0, width = 0, height = 0, id?: string | null) {
    super(x, y, width, height, id);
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
}
