import type { HyvContext } from '../context/context';
import type { PointsPeer } from '../context/peers';
import { HyvShape } from './shape';

export class HyvPolygon extends HyvShape {
  declare protected impl: PointsPeer;

  constructor(
    context: HyvContext,
    points?: number[] | null,
    id?: string | null,
    peer: PointsPeer = context.getImplFactory().newPolygon(points, id),
  ) {
    super(context, peer);
  }

  getPoints(): number[] {
    return this.impl.getPoints();
  }

  setPoints(points: number[]): void {
    this.impl.setPoints(points);
  }
}
