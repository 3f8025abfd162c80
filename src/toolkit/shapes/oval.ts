/*
 * Presents an oval as a circle with separate radii, rx and ry, held by the peer.
 */
import type { HyvContext } from '../context/context';
import type { OvalPeer } from '../context/peers';
import { isPeer } from '../display/displayable';
import { HyvCircle } from './circle';

export class HyvOval extends HyvCircle {
  declare protected __impl: OvalPeer;

  constructor(
    context: HyvContext,
    cx?: number,
    cy?: number,
    rx?: number,
    ry?: number,
    id?: string | null,
    peer?: OvalPeer,
  ) {
    // The oval's peer is made before the circle's constructor runs, which then finds a peer and
    // makes none of its own.
    super(
      context,
      cx,
      cy,
      rx,
      id,
      isPeer(peer) ? peer : context.getImplFactory().newOval(cx, cy, rx, ry, id),
    );
  }

  getRx(): number {
    return this.__impl.getRx();
  }

  setRx(rx: number): void {
    this.__impl.setRx(rx);
  }

  getRy(): number {
    return this.__impl.getRy();
  }

  setRy(ry: number): void {
    this.__impl.setRy(ry);
  }

  /**
   * Both radii are needed here, unlike in the circle.
   */
  override setRadius(rx: number, ry: number): void {
    this.setRx(rx);
    this.setRy(ry);
  }
}
