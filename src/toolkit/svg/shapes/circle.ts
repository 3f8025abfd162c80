import { HyvRectangle } from '../../../toolkit';
import type { CirclePeer } from '../../context/peers';
import { withNumbers } from './numbers';
import { HyvSvgShape } from './shape';

export class HyvSvgCircle extends withNumbers(HyvSvgShape, 'cx', 'cy') implements CirclePeer {
  declare private r: number;

  constructor(
    cx = 0,
    cy = 0,
    radius?: number,
    id?: string | null,
    elementName: 'circle' | 'ellipse' = 'circle',
  ) {
    super(id, elementName);
    this.setCx(cx);
    this.setCy(cy);
    if (radius !== undefined) {
      this.setRadius(radius);
    }
  }

  getRadius(): number {
    return this.r;
  }

  setRadius(radius: number): void {
    this.write('r', radius);
  }

  protected override GetElemDimensions(): HyvRectangle {
    return new HyvRectangle(this.cx - this.r, this.cy - this.r, 2 * this.r, 2 * this.r);
  }
}
