import { numberOr } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { ArcArguments, ArcClosure, ArcPeer } from '../context/peers';
import { CanvasCentredShape } from './centred-shape';
import type { Pen } from './displayable';
import { drawArc } from './outlines';

export class HyvCanvasArc extends CanvasCentredShape implements ArcPeer {
  private __rx: number;
  private __ry: number;
  private __start: number;
  private __extent: number;
  private __closure: ArcClosure;

  constructor(
    context: HyvContext,
    ...[cx = 0, cy = 0, rx = 0, ry, start, extent, closure, id]: ArcArguments
  ) {
    super(context, cx, cy, id);
    this.__rx = numberOr(rx, 0);
    this.__ry = numberOr(ry, this.__rx);
    this.__start = numberOr(start, 0);
    this.__extent = limit(extent);
    this.__closure = closure ?? 'OPEN';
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

  getAngleStart(): number {
    return this.__start;
  }

  setAngleStart(degrees: number): void {
    this.__change(numberOr(degrees, 0), this.__extent, this.__closure);
  }

  getAngleExtent(): number {
    return this.__extent;
  }

  setAngleExtent(degrees: number): void {
    this.__change(this.__start, limit(degrees), this.__closure);
  }

  setArc(start: number, extent: number): void {
    this.__change(numberOr(start, 0), limit(extent), this.__closure);
  }

  getClosure(): ArcClosure {
    return this.__closure;
  }

  setClosure(closure: ArcClosure): void {
    this.__change(this.__start, this.__extent, closure);
  }

  /** An open arc shows a fill only if that is set after its last change. */
  private __change(start: number, extent: number, closure: ArcClosure): void {
    const isSame = start === this.__start && extent === this.__extent && closure === this.__closure;
    this.__start = start;
    this.__extent = extent;
    this.__closure = closure;
    if (!isSame && closure === 'OPEN') {
      this.setFill(null);
    }
  }

  protected __Trace(pen: Pen): void {
    drawArc(pen, this.__cx, this.__cy, this.__rx, this.__ry, this.__start, this.__extent, this.__closure);
    if (this.__closure !== 'OPEN') {
      pen.closePath();
    }
  }
}

/** A full turn keeps the gap that it has in other drawings. */
function limit(extent?: number): number {
  const degrees = numberOr(extent, 0);
  return degrees === 360 ? 359.99 : degrees;
}
