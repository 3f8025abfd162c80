import { HyvRectangle } from '../../../toolkit';
import type { CirclePeer } from '../../context/peers';
import { HyvSvgShape } from './shape';

export class HyvSvgCircle extends HyvSvgShape implements CirclePeer {
  protected cx = 0;
  protected cy = 0;
  private radius?: number;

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

  getCx(): number {
    return this.cx;
  }

  setCx(cx: number): void {
    this.cx = cx;
    this.write('cx', cx);
  }

  getCy(): number {
    return this.cy;
  }

  setCy(cy: number): void {
    this.cy = cy;
    this.write('cy', cy);
  }

  getRadius(): number | undefined {
    return this.radius;
  }

  setRadius(radius: number): void {
    this.radius = radius;
    this.write('r', radius);
  }

  protected override GetElemDimensions(): HyvRectangle {
    const { cx, cy, radius = 0 } = this;
    return new HyvRectangle(cx - radius, cy - radius, 2 * radius, 2 * radius);
  }
}
