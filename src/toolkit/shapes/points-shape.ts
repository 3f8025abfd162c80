import type { PointsPeer } from '../context/peers';
import { HyvShape } from './shape';

/** What joins a list of points: x and y of each in turn. */
export class PointsShape extends HyvShape {
  declare protected impl: PointsPeer;

  getPoints(): number[] {
    return this.impl.getPoints();
  }

  setPoints(points: number[]): void {
    this.impl.setPoints(points);
  }
}
