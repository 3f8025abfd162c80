import { HyvRectangle, numberOr } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { BoxPeer, Length, PlacedPeer } from '../context/peers';
import { HyvCanvasShape } from './shape';

/** What is painted at a point. */
export abstract class CanvasPlacedShape extends HyvCanvasShape implements PlacedPeer {
  protected __x = 0;
  protected __y = 0;

  constructor(context: HyvContext, x: number, y: number, id?: string | null) {
    super(context, id);
    this.setX(x);
    this.setY(y);
  }

  getX(): number {
    return this.__x;
  }

  setX(x: number): void {
    this.__x = numberOr(x, 0);
  }

  getY(): number {
    return this.__y;
  }

  setY(y: number): void {
    this.__y = numberOr(y, 0);
  }
}

/** What is painted into a box of its own size. */
export abstract class CanvasBoxShape<Size extends Length = number>
  extends CanvasPlacedShape
  implements BoxPeer<Size>
{
  protected __width: Size;
  protected __height: Size;

  constructor(context: HyvContext, x: number, y: number, width: Size, height: Size, id?: string | null) {
    super(context, x, y, id);
    this.__width = width;
    this.__height = height;
  }

  getWidth(): Size {
    return this.__width;
  }

  setWidth(width: Size): void {
    this.__width = width;
  }

  getHeight(): Size {
    return this.__height;
  }

  setHeight(height: Size): void {
    this.__height = height;
  }

  __GetOwnBox(): HyvRectangle {
    return new HyvRectangle(this.__x, this.__y, this.__width, this.__height);
  }
}
