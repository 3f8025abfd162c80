import { HyvRectangle } from '../../../toolkit';
import type { OvalPeer } from '../../context/peers';
import { HyvSvgCircle } from './circle';

export class HyvSvgOval extends HyvSvgCircle implements OvalPeer {
  private __rx = 0;
  private __ry = 0;

  constructor(cx?: number, cy?: number, rx = 0, ry = 0, id?: string | null) {
    super(cx, cy, undefined, id, 'ellipse');
    this.setRx(rx);
    this.setRy(ry);
  }

  getRx(): number {
    return this.__rx;
  }

  setRx(rx: number): void {
    this.__rx = rx;
    this.__write('rx', rx);
  }

  getRy(): number {
    return this.__ry;
  }

  setRy(ry: number): void {
    this.__ry = ry;
    this.__write('ry', ry);
  }

  protected override __GetElemDimensions(): HyvRectangle {
    return new HyvRectangle(this.__cx - this.__rx, this.__cy - this.__ry, 2 * this.__rx, 2 * this.__ry);
  }
}
