import { HyvRectangle } from '../../toolkit';
import type { ArcClosure, ArcPeer } from '../context/peers';
import { withNumbers } from '../svg';
import type { Pen } from './displayable';
import { drawArc } from './outlines';
import { HyvCanvasShape } from './shape';

interface Sweep {
  start: number;
  extent: number;
  closure: ArcClosure;
}

export class HyvCanvasArc extends withNumbers(HyvCanvasShape, 'cx', 'cy', 'rx', 'ry') implements ArcPeer {
  private readonly sweep: Sweep;

  constructor(
    cx = 0,
    cy = 0,
    rx = 0,
    ry?: number,
    start?: number,
    extent?: number,
    closure: ArcClosure = 'OPEN',
    id?: string | null,
  ) {
    super(id);
    this.cx = cx;
    this.cy = cy;
    this.rx = rx;
    this.ry = ry === undefined || Number.isNaN(ry) ? rx : ry;
    this.sweep = { start: start || 0, extent: limit(extent), closure };
  }

  getAngleStart(): number {
    return this.sweep.start;
  }

  setAngleStart(degrees: number): void {
    this.change('start', degrees || 0);
  }

  getAngleExtent(): number {
    return this.sweep.extent;
  }

  setAngleExtent(degrees: number): void {
    this.change('extent', limit(degrees));
  }

  setArc(start: number, extent: number): void {
    this.setAngleStart(start);
    this.setAngleExtent(extent);
  }

  getClosure(): ArcClosure {
    return this.sweep.closure;
  }

  setClosure(closure: ArcClosure): void {
    this.change('closure', closure);
  }

  /** An open arc shows a fill only if that is set after its last change. */
  private change<Name extends keyof Sweep>(name: Name, value: Sweep[Name]): void {
    if (value !== this.sweep[name]) {
      this.sweep[name] = value;
      if (this.sweep.closure === 'OPEN') {
        this.setFill(null);
      }
    }
  }

  protected Trace(pen: Pen): void {
    const { start, extent, closure } = this.sweep;
    drawArc(pen, this.cx, this.cy, this.rx, this.ry, start, extent, closure);
    if (closure !== 'OPEN') {
      pen.closePath();
    }
  }

  /** The whole ellipse, whatever part of it is there. */
  protected GetOwnBox(): HyvRectangle {
    const { cx, cy, rx, ry } = this;
    return new HyvRectangle(cx - rx, cy - ry, 2 * rx, 2 * ry);
  }
}

/** A full turn keeps the gap that it has in other drawings. */
function limit(extent?: number): number {
  return extent === 360 ? 359.99 : extent || 0;
}
