import type { HyvContext } from '../context/context';
import type { LinePeer } from '../context/peers';
import { HyvShape } from './shape';

export class HyvLine extends HyvShape {
  declare protected impl: LinePeer;

  constructor(
    context: HyvContext,
    x1?: number,
    y1?: number,
    x2?: number,
    y2?: number,
    id?: string | null,
    peer: LinePeer = context.getImplFactory().newLine(x1, y1, x2, y2, id),
  ) {
    super(context, peer);
  }

  getX1(): number {
    return this.impl.getX1();
  }

  setX1(x1: number): void {
    this.impl.setX1(x1);
  }

  getY1(): number {
    return this.impl.getY1();
  }

  setY1(y1: number): void {
    this.impl.setY1(y1);
  }

  getX2(): number {
    return this.impl.getX2();
  }

  setX2(x2: number): void {
    this.impl.setX2(x2);
  }

  getY2(): number {
    return this.impl.getY2();
  }

  setY2(y2: number): void {
    this.impl.setY2(y2);
  }
}
