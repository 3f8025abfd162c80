import type { CirclePeer, OvalPeer } from '../context/peers';
import { CanvasCentredShape } from './centred-shape';
import type { Pen } from './displayable';
import { drawEllipse } from './outlines';

export class HyvCanvasCircle extends CanvasCentredShape implements CirclePeer {
  private radius: number;

  constructor(cx = 0, cy = 0, radius = 0, id?: string | null) {
    super(cx, cy, id);
    this.radius = radius;
  }

  getRadius(): number {
    return this.radius;
  }

  setRadius(radius: number): void {
    this.radius = radius;
  }

  getRx(): number {
    return this.radius;
  }

  getRy(): number {
    return this.radius;
  }

  protected Trace(pen: Pen): void {
    drawEllipse(pen, this.cx, this.cy, this.getRx(), this.getRy());
  }
}

/** The radius is that to the sides. */
export class HyvCanvasOval extends HyvCanvasCircle implements OvalPeer {
  private ry: number;

  constructor(cx?: number, cy?: number, rx?: number, ry = 0, id?: string | null) {
    super(cx, cy, rx, id);
    this.ry = ry;
  }

  setRx(rx: number): void {
    this.setRadius(rx);
  }

  override getRy(): number {
    return this.ry;
  }

  setRy(ry: number): void {
    this.ry = ry;
  }
}
