/*
 * Adds a position to shapes, and for boxes a size as well, each value held by the peer. The type
 * of a length is left open, so that a subclass may allow more than numbers.
 */
import type { BoxPeer, PlacedPeer } from '../context/peers';
import { HyvShape } from './shape';

/** What stands at a point. */
export class PlacedShape extends HyvShape {
  declare protected __impl: PlacedPeer;

  getX(): number {
    return this.__impl.getX();
  }

  setX(x: number): void {
    this.__impl.setX(x);
  }

  getY(): number {
    return this.__impl.getY();
  }

  setY(y: number): void {
    this.__impl.setY(y);
  }
}

/** What stands in a box of its own size. */
export class BoxShape<Length = number> extends PlacedShape {
  declare protected __impl: BoxPeer<Length>;

  /**
   * Goes through setX and setY, so an override of either also takes effect here.
   */
  setPos(x: number, y: number): void {
    this.setX(x);
    this.setY(y);
  }

  getWidth(): Length {
    return this.__impl.getWidth();
  }

  setWidth(width: Length): void {
    this.__impl.setWidth(width);
  }

  getHeight(): Length {
    return this.__impl.getHeight();
  }

  setHeight(height: Length): void {
    this.__impl.setHeight(height);
  }
}
