import { HyvRectangle } from '../../toolkit';
import type { CentredPeer } from '../context/peers';
import { HyvCanvasShape } from './shape';

/** An outline around a point. */
export abstract class CanvasCentredShape extends HyvCanvasShape implements CentredPeer {
  protected cx: number;
  protected cy: number;

  constructor(cx: number, cy: number, id?: string | null) {
    super(id);
    this.cx = cx;
    this.cy = cy;
  }

  abstract getRx(): number;
  abstract getRy(): number;

  getCx(): number {
    return this.cx;
  }

  setCx(cx: number): void {
    this.cx = cx;
  }

  getCy(): number {
    return this.cy;
  }

  setCy(cy: number): void {
    this.cy = cy;
  }

  /** The whole ellipse, whatever part of it is there. */
  protected GetOwnBox(): HyvRectangle {
    const [rx, ry] = [this.getRx(), this.getRy()];
    return new HyvRectangle(this.cx - rx, this.cy - ry, 2 * rx, 2 * ry);
  }
}
