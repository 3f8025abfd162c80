/*
 * Presents a circle as a centred shape with one radius, all of it held by the peer.
 */
import type { HyvContext } from '../context/context';
import type { CirclePeer } from '../context/peers';
import { isPeer } from '../display/displayable';
import { CentredShape } from './centred-shape';

export class HyvCircle extends CentredShape {
  declare protected __impl: CirclePeer;

  constructor(
    context: HyvContext,
    cx?: number,
    cy?: number,
    radius?: number,
    id?: string | null,
    peer?: CirclePeer,
  ) {
    // A peer that is handed in is used as it is, and cx, cy, radius and id are then ignored.
    super(context, isPeer(peer) ? peer : context.getImplFactory().newCircle(cx, cy, radius, id));
  }

  setCenter(cx: number, cy: number): void {
    this.setCx(cx);
    this.setCy(cy);
  }

  getRadius(): number | undefined {
    return this.__impl.getRadius();
  }

  /**
   * The second radius has no effect here; the oval's override uses it.
   */
  setRadius(radius: number, _ry?: number): void {
    this.__impl.setRadius(radius);
  }
}
