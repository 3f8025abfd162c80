import type { HyvContext } from '../context/context';
import type { CirclePeer } from '../context/peers';
import { HyvShape } from './shape';

export class HyvCircle extends HyvShape {
  declare protected impl: CirclePeer;

  constructor(
    context: HyvContext,
    cx?: number,
    cy?: number,
    radius?: number,
    id?: string | null,
    peer: CirclePeer = context.getImplFactory().newCircle(cx, cy, radius, id),
  ) {
    super(context, peer);
  }

  getCx(): number {
    return this.impl.getCx();
  }

  setCx(cx: number): void {
    this.impl.setCx(cx);
  }

  getCy(): number {
    return this.impl.getCy();
  }

  setCy(cy: number): void {
    this.impl.setCy(cy);
  }

  setCenter(cx: number, cy: number): void {
    this.setCx(cx);
    this.setCy(cy);
  }

  getRadius(): number {
    return this.impl.getRadius();
  }

  setRadius(radius: number, _ry?: number): void {
    this.impl.setRadius(radius);
  }
}
