import type { HyvContext } from '../context/context';
import type { RectArguments, RectPeer } from '../context/peers';
import { HyvRectangle } from '../geometry/values';
import { HyvShape } from './shape';

export class HyvRect extends HyvShape {
  declare protected impl: RectPeer;

  constructor(context: HyvContext, ...shape: RectArguments) {
    super(context, context.getImplFactory().newRect(...shape));
  }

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

  getWidth(): number {
    return this.impl.getWidth();
  }

  setWidth(width: number): void {
    this.impl.setWidth(width);
  }

  getHeight(): number {
    return this.impl.getHeight();
  }

  setHeight(height: number): void {
    this.impl.setHeight(height);
  }

  getRx(): number {
    return this.impl.getRx();
  }

  setRx(rx: number): void {
    this.impl.setRx(rx);
  }

  getRy(): number {
    return this.impl.getRy();
  }

  setRy(ry: number): void {
    this.impl.setRy(ry);
  }

  setPos(x: number, y: number): void {
    this.setX(x);
    this.setY(y);
  }

  setRect(rectangle: HyvRectangle): void;
  setRect(x: number, y: number, width: number, height: number): void;
  setRect(x: HyvRectangle | number, y = 0, width = 0, height = 0): void {
    const box = x instanceof HyvRectangle ? x : new HyvRectangle(x, y, width, height);
    this.setPos(box.x, box.y);
    this.setWidth(box.w);
    this.setHeight(box.h);
  }

  setCornerRadius(rx: number, ry: number): void {
    this.setRx(rx);
    this.setRy(ry);
  }
}
