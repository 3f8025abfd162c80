/*
 * Presents a straight line between two end points as a shape. The four coordinates live in the
 * peer, and each setter changes one of them, so moving an end point takes two calls and passes
 * through a state with only one coordinate changed.
 */
import type { HyvContext } from '../context/context';
import type { LineArguments, LinePeer } from '../context/peers';
import { HyvShape } from './shape';

export class HyvLine extends HyvShape {
  declare protected __impl: LinePeer;

  constructor(context: HyvContext, ...shape: LineArguments) {
    super(context, context.getImplFactory().newLine(...shape));
  }

  getX1(): number {
    return this.__impl.getX1();
  }

  setX1(x1: number): void {
    this.__impl.setX1(x1);
  }

  getY1(): number {
    return this.__impl.getY1();
  }

  setY1(y1: number): void {
    this.__impl.setY1(y1);
  }

  getX2(): number {
    return this.__impl.getX2();
  }

  setX2(x2: number): void {
    this.__impl.setX2(x2);
  }

  getY2(): number {
    return this.__impl.getY2();
  }

  setY2(y2: number): void {
    this.__impl.setY2(y2);
  }
}
