import type { HyvContext } from '../context/context';
import type { ArcArguments, ArcPeer } from '../context/peers';
import { forwarding } from './forwarding';

/** Degrees run counter-clockwise from the positive x axis. */
export class HyvArc extends forwarding(
  'Cx',
  'Cy',
  'Rx',
  'Ry',
  'AngleStart',
  'AngleExtent',
  'Closure',
)<ArcPeer> {
  static readonly OPEN = 'OPEN';
  static readonly CHORD = 'CHORD';
  static readonly PIE = 'PIE';

  declare protected impl: ArcPeer;

  constructor(context: HyvContext, ...shape: ArcArguments) {
    super(context, context.getImplFactory().newArc(...shape));
  }

  setArc(start: number, extent: number): void {
    this.impl.setArc(start, extent);
  }

  setRadius(rx: number, ry: number): void {
    this.setRx(rx);
    this.setRy(ry);
  }
}
