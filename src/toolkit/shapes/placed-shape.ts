import type { BoxPeer, PlacedPeer } from '../context/peers';
import { HyvShape } from './shape';

/** What stands at a point. */
export class PlacedShape extends HyvShape {
  declare protected impl: PlacedPeer;

  getX(): number {
    return this.impl.getX();
  }

  setX(x: number): void {
    this.impl.setX(x);
  }

  getY(): number {
    return this.impl.getY();
  }

  setY(y: number): void {
    this.impl.setY(y);
  }
}

/** What stands in a box of its own size. */
export class BoxShape<Length = number> extends PlacedShape {
  declare protected impl: BoxPeer<Length>;

  setPos(x: number, y: number): void {
    this.setX(x);
    this.setY(y);
  }

  getWidth(): Length {
    return this.impl.getWidth();
  }

  setWidth(width: Length): void {
    this.impl.setWidth(width);
  }

  getHeight(): Length {
    return this.impl.getHeight();
  }

  setHeight(height: Length): void {
    this.impl.setHeight(height);
  }
}
