import { HyvPolygonUtils, type HyvRectangle } from '../../../toolkit';
import type { PointsPeer } from '../../context/peers';
import { convertPointsArray } from '../elements';
import { HyvSvgShape } from './shape';

export class HyvSvgPolygon extends HyvSvgShape implements PointsPeer {
  private __points: number[] = [];

  constructor(points?: number[] | null, id?: string | null, elementName: 'polygon' | 'polyline' = 'polygon') {
    super(id, elementName);
    this.setPoints(points ?? []);
  }

  getPoints(): number[] {
    return this.__points;
  }

  setPoints(points: number[]): void {
    this.__points = points;
    this.__element.setAttribute('points', convertPointsArray(points));
  }

  protected override __GetElemDimensions(): HyvRectangle {
    return HyvPolygonUtils.getDimensions(this.__points);
  }
}
