/*
 * Presents a rectangle with rounded corners as a box shape, its values held by the peer.
 */
import type { HyvContext } from '../context/context';
import type { RectArguments, RectPeer } from '../context/peers';
import { type Box, HyvRectangle, readRectangle } from '../geometry/values';
import { BoxShape } from './placed-shape';

export class HyvRect extends BoxShape {
  declare protected __impl: RectPeer;

  constructor(context: HyvContext, ...shape: RectArguments) {
    super(context, context.getImplFactory().newRect(...shape));
  }

  setRect(rectangle: Box): void;
  setRect(x: number, y: number, width: number, height: number): void;
  /**
   * Numbers left out count as 0, so setRect(5) puts an empty box at 5, 0. Both forms become one
   * rectangle first and then share the same setters.
   */
  setRect(x: Box | number, y = 0, width = 0, height = 0): void {
    const box = typeof x === 'object' ? readRectangle(x) : new HyvRectangle(x, y, width, height);
    this.setPos(box.x, box.y);
    this.setWidth(box.w);
    this.setHeight(box.h);
  }

  getRx(): number {
    return this.__impl.getRx();
  }

  setRx(rx: number): void {
    this.__impl.setRx(rx);
  }

  getRy(): number {
    return this.__impl.getRy();
  }

  setRy(ry: number): void {
    this.__impl.setRy(ry);
  }

  /**
   * Sets the radii of the corners on each axis, one peer call apiece.
   */
  setCornerRadius(rx: number, ry: number): void {
    this.setRx(rx);
    this.setRy(ry);
  }
}
