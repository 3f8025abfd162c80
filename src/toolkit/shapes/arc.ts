import type { HyvContext } from '../context/context';
import type { ArcArguments, ArcClosure, ArcPeer } from '../context/peers';
import { CentredShape } from './centred-shape';

/** Degrees run counter-clockwise from the positive x axis. */
export class HyvArc extends CentredShape {
  static readonly OPEN = 'OPEN';
  static readonly CHORD = 'CHORD';
  static readonly PIE = 'PIE';

  declare protected impl: ArcPeer;

  constructor(context: HyvContext, ...shape: ArcArguments) {
    super(context, context.getImplFactory().newArc(...shape));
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

  getAngleStart(): number {
    return this.impl.getAngleStart();
  }

  setAngleStart(angleStart: number): void {
    this.impl.setAngleStart(angleStart);
  }

  getAngleExtent(): number {
    return this.impl.getAngleExtent();
  }

  setAngleExtent(angleExtent: number): void {
    this.impl.setAngleExtent(angleExtent);
  }

  getClosure(): ArcClosure {
    return this.impl.getClosure();
  }

  setClosure(closure: ArcClosure): void {
    this.impl.setClosure(closure);
  }

  setArc(start: number, extent: number): void {
    this.impl.setArc(start, extent);
  }

  setRadius(rx: number, ry: number): void {
    this.setRx(rx);
    this.setRy(ry);
  }
}
