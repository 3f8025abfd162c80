import { HyvPolygonUtils, type HyvRectangle } from '../../../toolkit';
import type { PointsPeer } from '../../context/peers';
import { convertPointsArray } from '../elements';
import { HyvSvgShape } from './shape';

export class HyvSvgPolygon extends HyvSvgShape implements PointsPeer {
  private points: number[] = [];

  constructor(points?: number[] | null, id?: string | null, elementName: 'polygon' | 'polyline' = 'polygon') {
    super(id, elementName);
    this.setPoints(points ?? []);
  }

  getPoints(): number[] {
    return this.points;
  }

  setPoints(points: number[]): void {
    this.points = points;
    this.element.setAttribute('points', convertPointsArray(points));
  }

  protected override GetElemDimensions(): HyvRectangle {
    return HyvPolygonUtils.getDimensions(this.points);
  }
}
