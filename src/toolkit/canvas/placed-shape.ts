import { HyvRectangle } from '../../toolkit';
import type { BoxPeer, Length, PlacedPeer } from '../context/peers';
import { HyvCanvasShape } from './shape';

/** What is painted at a point. */
export abstract class CanvasPlacedShape extends HyvCanvasShape implements PlacedPeer {
  protected x: number;
  protected y: number;

  constructor(x: number, y: number, id?: string | null) {
    super(id);
    this.x = x;
    this.y = y;
  }

  getX(): number {
    return this.x;
  }

  setX(x: number): void {
    this.x = x;
  }

  getY(): number {
    return this.y;
  }

  setY(y: number): void {
    this.y = y;
  }
}

/** What is painted into a box of its own size. */
export abstract class CanvasBoxShape<Size extends Length = number>
  extends CanvasPlacedShape
  implements BoxPeer<Size>
{
  protected width: Size;
  protected height: Size;

  constructor(x: number, y: number, width: Size, height: Size, id?: string | null) {
    super(x, y, id);
    this.width = width;
    this.height = height;
  }

  getWidth(): Size {
    return this.width;
  }

  setWidth(width: Size): void {
    this.width = width;
  }

  getHeight(): Size {
    return this.height;
  }

  setHeight(height: Size): void {
    this.height = height;
  }

  protected GetOwnBox(): HyvRectangle {
    return new HyvRectangle(this.x, this.y, this.width, this.height);
  }
}
