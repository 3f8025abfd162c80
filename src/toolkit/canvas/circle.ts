import type { HyvContext } from '../context/context';
import type { CirclePeer, OvalPeer } from '../context/peers';
import { CanvasCentredShape } from './centred-shape';
import type { Pen } from './displayable';
import { drawEllipse } from './outlines';

export class HyvCanvasCircle extends CanvasCentredShape implements CirclePeer {
  private __radius: number;

  constructor(context: HyvContext, cx = 0, cy = 0, radius = 0, id?: string | null) {
    super(context, cx, cy, id);
    this.__radius = radius;
  }

  getRadius(): number {
    return this.__radius;
  }

  setRadius(radius: number): void {
    this.__radius = radius;
  }

  getRx(): number {
    return this.__radius;
  }

  getRy(): number {
    return this.__radius;
  }

  protected __Trace(pen: Pen): void {
    drawEllipse(pen, this.__cx, this.__cy, this.getRx(), this.getRy());
  }
}

/** The radius is that to the sides. */
export class HyvCanvasOval extends HyvCanvasCircle implements OvalPeer {
  private __ry: number;

  constructor(context: HyvContext, cx?: number, cy?: number, rx?: number, ry = 0, id?: string | null) {
    super(context, cx, cy, rx, id);
    this.__ry = ry;
  }

  setRx(rx: number): void {
    this.setRadius(rx);
  }

  override getRy(): number {
    return this.__ry;
  }

  setRy(ry: number): void {
    this.__ry = ry;
  }
}
