import type { OvalPeer } from '../../context/peers';
import { HyvSvgCircle } from './circle';

export class HyvSvgOval extends HyvSvgCircle implements OvalPeer {
  constructor(cx?: number, cy?: number, rx = 0, ry = 0, id?: string | null) {
    super(cx, cy, undefined, id, 'ellipse');
    this.setRx(rx);
    this.setRy(ry);
  }

  getRx(): number {
    return this.geometry.rx;
  }

  setRx(rx: number): void {
    this.write('rx', rx);
  }

  getRy(): number {
    return this.geometry.ry;
  }

  setRy(ry: number): void {
    this.write('ry', ry);
  }
}
