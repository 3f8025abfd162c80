import { HyvRectangle } from '../../../toolkit';
import type { CirclePeer } from '../../context/peers';
import { HyvSvgShape } from './shape';

export class HyvSvgCircle extends HyvSvgShape implements CirclePeer {
  protected __cx = 0;
  protected __cy = 0;
  private __radius?: number;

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
    return this.__cx;
  }

  setCx(cx: number): void {
    this.__cx = cx;
    this.__write('cx', cx);
  }

  getCy(): number {
    return this.__cy;
  }

  setCy(cy: number): void {
    this.__cy = cy;
    this.__write('cy', cy);
  }

  getRadius(): number | undefined {
    return this.__radius;
  }

  setRadius(radius: number): void {
    this.__radius = radius;
    this.__write('r', radius);
  }

  protected override __GetElemDimensions(): HyvRectangle {
    const radius = this.__radius ?? 0;
    return new HyvRectangle(this.__cx - radius, this.__cy - radius, 2 * radius, 2 * radius);
  }
}
