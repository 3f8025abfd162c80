/*
 * Presents a polyline whose getPoints and setPoints are generated by forwarding and go straight to
 * the peer.
 */
import type { HyvContext } from '../context/context';
import type { PointsArguments, PointsPeer } from '../context/peers';
import { forwarding } from './forwarding';

export class HyvPolyline extends forwarding('Points')<PointsPeer> {
  constructor(context: HyvContext, ...shape: PointsArguments) {
    super(context, context.getImplFactory().newPolyline(...shape));
  }
}
