import type { HyvContext } from '../context/context';
import type { RectPeer } from '../context/peers';
import type { Pen } from './displayable';
import { traceRect } from './outlines';
import { CanvasBoxShape } from './placed-shape';

export class HyvCanvasRect extends CanvasBoxShape implements RectPeer {
  private __rx = 0;
  private __ry = 0;

  constructor(context: HyvContext, x = 0, y = 0, width = 0, height = 0, id?: string | null) {
    super(context, x, y, width, height, id);
  }

  getRx(): number {
    return this.__rx;
  }

  setRx(rx: number): void {
    this.__rx = rx;
  }

  getRy(): number {
    return this.__ry;
  }

  setRy(ry: number): void {
    this.__ry = ry;
  }

  /** All corners have the larger radius. */
  protected __Trace(pen: Pen, shift: number): void {
    const radius = Math.max(this.__rx || 0, this.__ry || 0);
    const { x, y, w, h } = this.__GetOwnBox();
    traceRect(pen, x, y, w, h, radius, shift);
  }
}
