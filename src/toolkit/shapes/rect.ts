import type { HyvContext } from '../context/context';
import type { RectArguments, RectPeer } from '../context/peers';
import { HyvRectangle } from '../geometry/values';
import { forwarding } from './forwarding';

export class HyvRect extends forwarding('X', 'Y', 'Width', 'Height', 'Rx', 'Ry')<RectPeer> {
  constructor(context: HyvContext, ...shape: RectArguments) {
    super(context, context.getImplFactory().newRect(...shape));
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
