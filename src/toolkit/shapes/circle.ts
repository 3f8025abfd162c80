import type { HyvContext } from '../context/context';
import type { CirclePeer } from '../context/peers';
import { forwarding } from './forwarding';

export class HyvCircle extends forwarding('Cx', 'Cy')<CirclePeer> {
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
