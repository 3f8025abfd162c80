import type { PointsPeer } from '../context/peers';
import { HyvShape } from './shape';

/** What joins a list of points: x and y of each in turn. */
export class PointsShape extends HyvShape {
  declare protected __impl: PointsPeer;

  getPoints(): number[] {
    return this.__impl.getPoints();
  }

  setPoints(points?: number[] | null): void {
    this.__impl.setPoints(points ?? []);
  }
}
