import { HyvRectangle } from '../../../toolkit';
import type { OvalPeer } from '../../context/peers';
import { HyvSvgCircle } from './circle';
import { withNumbers } from './numbers';

export class HyvSvgOval extends withNumbers(HyvSvgCircle, 'rx', 'ry') implements OvalPeer {
  constructor(cx?: number, cy?: number, rx = 0, ry = 0, id?: string | null) {
    super(cx, cy, undefined, id, 'ellipse');
    this.setRx(rx);
    this.setRy(ry);
  }

  protected override GetElemDimensions(): HyvRectangle {
    return new HyvRectangle(this.cx - this.rx, this.cy - this.ry, 2 * this.rx, 2 * this.ry);
  }
}
