import { HyvRectangle } from '../../toolkit';
import type { ArcClosure, ArcPeer } from '../context/peers';
import { withNumbers } from '../svg';
import type { Pen } from './displayable';
import { drawArc } from './outlines';
import { HyvCanvasShape } from './shape';

export class HyvCanvasArc
  extends withNumbers(HyvCanvasShape, 'cx', 'cy', 'rx', 'ry', 'angleStart', 'angleExtent')
  implements ArcPeer
{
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
    super(id);
    this.cx = cx;
    this.cy = cy;
    this.rx = rx;
    this.ry = ry === undefined || Number.isNaN(ry) ? rx : ry;
    this.angleStart = start || 0;
    this.angleExtent = limit(extent);
    this.closure = closure;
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
      this.dropFill();
    }
  }

  override write(name: 'cx' | 'cy' | 'rx' | 'ry' | 'angleStart' | 'angleExtent', value: number): void {
    const number = name === 'angleExtent' ? limit(value) : value || 0;
    const turns = name.startsWith('angle') && number !== this[name];
    this[name] = number;
    if (turns) {
      this.dropFill();
    }
  }

  /** An open arc shows a fill only if that is set after its last change. */
  private dropFill(): void {
    if (this.closure === 'OPEN') {
      this.setFill(null);
    }
  }

  protected Trace(pen: Pen): void {
    const { closure } = this;
    drawArc(pen, this.cx, this.cy, this.rx, this.ry, this.angleStart, this.angleExtent, closure);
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
