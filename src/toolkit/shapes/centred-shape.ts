/*
 * Adds a centre to a shape, with cx and cy read from and written to the peer and no copy kept
 * here.
 */
import type { CentredPeer } from '../context/peers';
import { HyvShape } from './shape';

/** What lies around a point. */
export class CentredShape extends HyvShape {
  declare protected __impl: CentredPeer;

  getCx(): number {
    return this.__impl.getCx();
  }

  setCx(cx: number): void {
    this.__impl.setCx(cx);
  }

  getCy(): number {
    return this.__impl.getCy();
  }

  setCy(cy: number): void {
    this.__impl.setCy(cy);
  }
}
