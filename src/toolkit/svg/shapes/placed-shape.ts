import type { BoxPeer, Length, PlacedPeer } from '../../context/peers';
import { setAttributes } from '../elements';
import { HyvSvgShape } from './shape';

/** An element at a point. */
export class SvgPlacedShape extends HyvSvgShape implements PlacedPeer {
  protected x = 0;
  protected y = 0;

  getX(): number {
    return this.x;
  }

  setX(x: number): void {
    this.x = x;
    this.write('x', x);
  }

  getY(): number {
    return this.y;
  }

  setY(y: number): void {
    this.y = y;
    this.write('y', y);
  }
}

/** An element in a box of its own size. */
export class SvgBoxShape<Size extends Length = number> extends SvgPlacedShape implements BoxPeer<Size> {
  protected width: Size;
  protected height: Size;

  constructor(
    id: string | null | undefined,
    elementName: 'image' | 'rect',
    x: number,
    y: number,
    width: Size,
    height: Size,
  ) {
    super(id, elementName);
    this.x = x;
    this.y = y;
    this.width = width;
    this.height = height;
    setAttributes(this.element, { x, y, width, height });
  }

  getWidth(): Size {
    return this.width;
  }

  setWidth(width: Size): void {
    this.width = width;
    this.write('width', width);
  }

  getHeight(): Size {
    return this.height;
  }

  setHeight(height: Size): void {
    this.height = height;
    this.write('height', height);
  }
}
