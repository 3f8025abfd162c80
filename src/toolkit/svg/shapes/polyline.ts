import { HyvSvgPolygon } from './polygon';

export class HyvSvgPolyline extends HyvSvgPolygon {
  constructor(points?: number[] | null, id?: string | null) {
    super(points, id, 'polyline');
  }
}
