import { HyvRectangle } from '../../../toolkit';
import type { CirclePeer } from '../../context/peers';
import { HyvSvgShape } from './shape';

export class HyvSvgCircle extends HyvSvgShape<'cx' | 'cy' | 'r' | 'rx' | 'ry'> implements CirclePeer {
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
    return this.geometry.cx;
  }

  setCx(cx: number): void {
    this.write('cx', cx);
  }

  getCy(): number {
    return this.geometry.cy;
  }

  setCy(cy: number): void {
    this.write('cy', cy);
  }

  getRadius(): number {
    return this.geometry.r;
  }

  setRadius(radius: number): void {
    this.write('r', radius);
  }

  protected override GetElemDimensions(): HyvRectangle {
    const { cx, cy, r = 0, rx = r, ry = r } = this.geometry;
    return new HyvRectangle(cx - rx, cy - ry, 2 * rx, 2 * ry);
  }
}
