import { HyvRectangle } from '../../../toolkit';
import type { OvalPeer } from '../../context/peers';
import { HyvSvgCircle } from './circle';

export class HyvSvgOval extends HyvSvgCircle implements OvalPeer {
  private rx = 0;
  private ry = 0;

  constructor(cx?: number, cy?: number, rx = 0, ry = 0, id?: string | null) {
    super(cx, cy, undefined, id, 'ellipse');
    this.setRx(rx);
    this.setRy(ry);
  }

  getRx(): number {
    return this.rx;
  }

  setRx(rx: number): void {
    this.rx = rx;
    this.write('rx', rx);
  }

  getRy(): number {
    return this.ry;
  }

  setRy(ry: number): void {
    this.ry = ry;
    this.write('ry', ry);
  }

  protected override GetElemDimensions(): HyvRectangle {
    return new HyvRectangle(this.cx - this.rx, this.cy - this.ry, 2 * this.rx, 2 * this.ry);
  }
}
