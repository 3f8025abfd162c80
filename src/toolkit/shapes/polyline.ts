import type { HyvContext } from '../context/context';
import type { PointsArguments, PointsPeer } from '../context/peers';
import { HyvShape } from './shape';

export class HyvPolyline extends HyvShape {
  declare protected impl: PointsPeer;

  constructor(context: HyvContext, ...shape: PointsArguments) {
    super(context, context.getImplFactory().newPolyline(...shape));
  }

  getPoints(): number[] {
    return this.impl.getPoints();
  }

  setPoints(points: number[]): void {
    this.impl.setPoints(points);
  }
}
