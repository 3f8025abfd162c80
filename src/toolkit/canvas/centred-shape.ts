import { HyvRectangle } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { CentredPeer } from '../context/peers';
import { HyvCanvasShape } from './shape';

/** An outline around a point. */
export abstract class CanvasCentredShape extends HyvCanvasShape implements CentredPeer {
  protected __cx: number;
  protected __cy: number;

  constructor(context: HyvContext, cx: number, cy: number, id?: string | null) {
    super(context, id);
    this.__cx = cx;
    this.__cy = cy;
  }

  abstract getRx(): number;
  abstract getRy(): number;

  getCx(): number {
    return this.__cx;
  }

  setCx(cx: number): void {
    this.__cx = cx;
  }

  getCy(): number {
    return this.__cy;
  }

  setCy(cy: number): void {
    this.__cy = cy;
  }

  /** The whole ellipse, whatever part of it is there. */
  __GetOwnBox(): HyvRectangle {
    const [rx, ry] = [this.getRx(), this.getRy()];
    return new HyvRectangle(this.__cx - rx, this.__cy - ry, 2 * rx, 2 * ry);
  }
}
