import { HyvRectangle, numberOr } from '../../../toolkit';
import type { BoxPeer, Length, PlacedPeer } from '../../context/peers';
import { setAttributes } from '../elements';
import { HyvSvgShape } from './shape';

/** An element at a point. */
export class SvgPlacedShape extends HyvSvgShape implements PlacedPeer {
  protected __x = 0;
  protected __y = 0;

  getX(): number {
    return this.__x;
  }

  setX(x: number): void {
    this.__x = numberOr(x, 0);
    this.__write('x', this.__x);
  }

  getY(): number {
    return this.__y;
  }

  setY(y: number): void {
    this.__y = numberOr(y, 0);
    this.__write('y', this.__y);
  }
}

/** An element in a box of its own size. */
export class SvgBoxShape<Size extends Length = number> extends SvgPlacedShape implements BoxPeer<Size> {
  protected __width: Size;
  protected __height: Size;

  constructor(
    id: string | null | undefined,
    elementName: 'image' | 'rect',
    x: number,
    y: number,
    width: Size,
    height: Size,
  ) {
    super(id, elementName);
    this.__x = x;
    this.__y = y;
    this.__width = width;
    this.__height = height;
    setAttributes(this.__element, { x, y, width, height });
  }

  getWidth(): Size {
    return this.__width;
  }

  setWidth(width: Size): void {
    this.__width = width;
    this.__write('width', width);
  }

  getHeight(): Size {
    return this.__height;
  }

  setHeight(height: Size): void {
    this.__height = height;
    this.__write('height', height);
  }

  protected override __GetElemDimensions(): HyvRectangle | null {
    return new HyvRectangle(this.__x, this.__y, this.__width, this.__height);
  }
}
