import type { ArcClosure, ArcPeer } from '../context/peers';
import { CanvasCentredShape } from './centred-shape';
import type { Pen } from './displayable';
import { drawArc } from './outlines';

export class HyvCanvasArc extends CanvasCentredShape implements ArcPeer {
  private rx: number;
  private ry: number;
  private start: number;
  private extent: number;
  private closure: ArcClosure;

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
    super(cx, cy, id);
    this.rx = rx;
    this.ry = ry === undefined || Number.isNaN(ry) ? rx : ry;
    this.start = start || 0;
    this.extent = limit(extent);
    this.closure = closure;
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

  getAngleStart(): number {
    return this.start;
  }

  setAngleStart(degrees: number): void {
    this.change(degrees || 0, this.extent, this.closure);
  }

  getAngleExtent(): number {
    return this.extent;
  }

  setAngleExtent(degrees: number): void {
    this.change(this.start, limit(degrees), this.closure);
  }

  setArc(start: number, extent: number): void {
    this.change(start || 0, limit(extent), this.closure);
  }

  getClosure(): ArcClosure {
    return this.closure;
  }

  setClosure(closure: ArcClosure): void {
    this.change(this.start, this.extent, closure);
  }

  /** An open arc shows a fill only if that is set after its last change. */
  private change(start: number, extent: number, closure: ArcClosure): void {
    const isSame = start === this.start && extent === this.extent && closure === this.closure;
    this.start = start;
    this.extent = extent;
    this.closure = closure;
    if (!isSame && closure === 'OPEN') {
      this.setFill(null);
    }
  }

  protected Trace(pen: Pen): void {
    const { cx, cy, rx, ry, start, extent, closure } = this;
    drawArc(pen, cx, cy, rx, ry, start, extent, closure);
    if (closure !== 'OPEN') {
      pen.closePath();
    }
  }
}

/** A full turn keeps the gap that it has in other drawings. */
function limit(extent?: number): number {
  return extent === 360 ? 359.99 : extent || 0;
}
