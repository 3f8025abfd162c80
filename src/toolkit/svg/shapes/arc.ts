import { HyvMath } from '../../../toolkit';
import type { ArcClosure, ArcPeer } from '../../context/peers';
import { HyvSvgShape } from './shape';

/** SVG draws nothing for an arc that ends where it began. */
const FULL_TURN = 359.99;

export class HyvSvgArc extends HyvSvgShape implements ArcPeer {
  private cx: number;
  private cy: number;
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
    super(id, 'path');
    this.cx = cx;
    this.cy = cy;
    this.rx = rx;
    this.ry = ry === undefined || Number.isNaN(ry) ? rx : ry;
    this.start = start || 0;
    this.extent = limit(extent);
    this.closure = closure;
    this.draw();
  }

  getCx(): number {
    return this.cx;
  }

  setCx(cx: number): void {
    this.change('cx', cx);
  }

  getCy(): number {
    return this.cy;
  }

  setCy(cy: number): void {
    this.change('cy', cy);
  }

  getRx(): number {
    return this.rx;
  }

  setRx(rx: number): void {
    this.change('rx', rx);
  }

  getRy(): number {
    return this.ry;
  }

  setRy(ry: number): void {
    this.change('ry', ry);
  }

  getAngleStart(): number {
    return this.start;
  }

  setAngleStart(degrees: number): void {
    this.change('start', degrees || 0);
  }

  getAngleExtent(): number {
    return this.extent;
  }

  setAngleExtent(degrees: number): void {
    this.change('extent', limit(degrees));
  }

  setArc(start: number, extent: number): void {
    this.setAngleStart(start);
    this.setAngleExtent(extent);
  }

  getClosure(): ArcClosure {
    return this.closure;
  }

  setClosure(closure: ArcClosure): void {
    if (closure !== this.closure) {
      this.closure = closure;
      this.draw();
    }
  }

  private change(name: 'cx' | 'cy' | 'rx' | 'ry' | 'start' | 'extent', value: number): void {
    if (value !== this[name]) {
      this[name] = value;
      this.draw();
    }
  }

  /** An open arc shows a fill only if that is set after its last change. */
  private draw(): void {
    const { cx, cy, rx, ry, extent, closure } = this;
    const from = HyvMath.degreesToRads(this.start);
    const to = from + HyvMath.degreesToRads(extent);
    const x1 = cx + rx * Math.cos(from);
    const y1 = cy - ry * Math.sin(from);
    const x2 = cx + rx * Math.cos(to);
    const y2 = cy - ry * Math.sin(to);
    const flags = `${Math.abs(extent) > 180 ? 1 : 0},${extent > 0 ? 0 : 1}`;
    const end = { OPEN: '', CHORD: ' z', PIE: ` L ${cx},${cy} z` }[closure];
    this.element.setAttribute('d', `M ${x1} ${y1} A ${rx},${ry} 0 ${flags} ${x2},${y2}${end}`);
    if (closure === 'OPEN') {
      this.setFill(null);
    }
  }
}

function limit(extent?: number): number {
  return Math.max(-FULL_TURN, Math.min(extent || 0, FULL_TURN));
}
