import { HyvMath, numberOr } from '../../../toolkit';
import type { ArcClosure, ArcPeer } from '../../context/peers';
import { HyvSvgShape } from './shape';

/** SVG draws nothing for an arc that ends where it began. */
const FULL_TURN = 359.99;

export class HyvSvgArc extends HyvSvgShape implements ArcPeer {
  private __cx: number;
  private __cy: number;
  private __rx: number;
  private __ry: number;
  private __start: number;
  private __extent: number;
  private __closure: ArcClosure;

  constructor(
    cx = 0,
    cy = 0,
    rx = 0,
    ry?: number,
    start?: number,
    extent?: number,
    closure?: ArcClosure | null,
    id?: string | null,
  ) {
    super(id, 'path');
    this.__cx = numberOr(cx, 0);
    this.__cy = numberOr(cy, 0);
    this.__rx = numberOr(rx, 0);
    this.__ry = numberOr(ry, this.__rx);
    this.__start = numberOr(start, 0);
    this.__extent = limit(extent);
    this.__closure = closure ?? 'OPEN';
    this.__draw();
  }

  getCx(): number {
    return this.__cx;
  }

  setCx(cx: number): void {
    this.__change('__cx', cx);
  }

  getCy(): number {
    return this.__cy;
  }

  setCy(cy: number): void {
    this.__change('__cy', cy);
  }

  getRx(): number {
    return this.__rx;
  }

  setRx(rx: number): void {
    this.__change('__rx', rx);
  }

  getRy(): number {
    return this.__ry;
  }

  setRy(ry: number): void {
    this.__change('__ry', ry);
  }

  getAngleStart(): number {
    return this.__start;
  }

  setAngleStart(degrees: number): void {
    this.__change('__start', degrees);
  }

  getAngleExtent(): number {
    return this.__extent;
  }

  setAngleExtent(degrees: number): void {
    this.__change('__extent', limit(degrees));
  }

  setArc(start: number, extent: number): void {
    this.setAngleStart(start);
    this.setAngleExtent(extent);
  }

  getClosure(): ArcClosure {
    return this.__closure;
  }

  setClosure(closure: ArcClosure): void {
    if (closure !== this.__closure) {
      this.__closure = closure;
      this.__draw();
    }
  }

  private __change(name: '__cx' | '__cy' | '__rx' | '__ry' | '__start' | '__extent', value: number): void {
    const number = numberOr(value, 0);
    if (number !== this[name]) {
      this[name] = number;
      this.__draw();
    }
  }

  /** An open arc shows a fill only if that is set after its last change. */
  private __draw(): void {
    const { __cx: cx, __cy: cy, __rx: rx, __ry: ry, __extent: extent, __closure: closure } = this;
    const from = HyvMath.degreesToRads(this.__start);
    const to = from + HyvMath.degreesToRads(extent);
    const x1 = cx + rx * Math.cos(from);
    const y1 = cy - ry * Math.sin(from);
    const x2 = cx + rx * Math.cos(to);
    const y2 = cy - ry * Math.sin(to);
    const flags = `${Math.abs(extent) > 180 ? 1 : 0},${extent > 0 ? 0 : 1}`;
    const end = { OPEN: '', CHORD: ' z', PIE: ` L ${cx},${cy} z` }[closure];
    this.__element.setAttribute('d', `M ${x1} ${y1} A ${rx},${ry} 0 ${flags} ${x2},${y2}${end}`);
    if (closure === 'OPEN') {
      this.setFill(null);
    }
  }
}

function limit(extent?: number): number {
  return Math.max(-FULL_TURN, Math.min(numberOr(extent, 0), FULL_TURN));
}
