import type { CentredPeer } from '../context/peers';
import { HyvShape } from './shape';

/** What lies around a point. */
export class CentredShape extends HyvShape {
  declare protected impl: CentredPeer;

  getCx(): number {
    return this.impl.getCx();
  }

  setCx(cx: number): void {
    this.impl.setCx(cx);
  }

  getCy(): number {
    return this.impl.getCy();
  }

  setCy(cy: number): void {
    this.impl.setCy(cy);
  }
}
