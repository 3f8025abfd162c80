/*
 * Presents a polygon as a points shape whose peer comes from the context's factory.
 */
import type { HyvContext } from '../context/context';
import type { PointsArguments } from '../context/peers';
import { PointsShape } from './points-shape';

export class HyvPolygon extends PointsShape {
  constructor(context: HyvContext, ...shape: PointsArguments) {
    super(context, context.getImplFactory().newPolygon(...shape));
  }
}
