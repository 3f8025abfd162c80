/*
 * Presents an arc with two radii as a shape whose values live in its peer. The constructor has the
 * context's factory make the peer, and the getters and setters pass straight to it, so nothing is
 * cached or checked on this side.
 */
import type { HyvContext } from '../context/context';
import type { ArcArguments, ArcClosure, ArcPeer } from '../context/peers';
import { CentredShape } from './centred-shape';

/** Degrees run counter-clockwise from the positive x axis. */
export class HyvArc extends CentredShape {
  static readonly OPEN = 'OPEN';
  static readonly CHORD = 'CHORD';
  static readonly PIE = 'PIE';

  /**
   * Narrows the type alone; without declare, a field defined here could overwrite the peer that
   * the base constructor stored.
   */
  declare protected __impl: ArcPeer;

  constructor(context: HyvContext, ...shape: ArcArguments) {
    super(context, context.getImplFactory().newArc(...shape));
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

  getAngleStart(): number {
    return this.__impl.getAngleStart();
  }

  setAngleStart(angleStart: number): void {
    this.__impl.setAngleStart(angleStart);
  }

  getAngleExtent(): number {
    return this.__impl.getAngleExtent();
  }

  setAngleExtent(angleExtent: number): void {
    this.__impl.setAngleExtent(angleExtent);
  }

  getClosure(): ArcClosure {
    return this.__impl.getClosure();
  }

  setClosure(closure: ArcClosure): void {
    this.__impl.setClosure(closure);
  }

  setArc(start: number, extent: number): void {
    this.__impl.setArc(start, extent);
  }

  /**
   * Makes two peer calls, so for a moment the new rx stands beside the old ry.
   */
  setRadius(rx: number, ry: number): void {
    this.setRx(rx);
    this.setRy(ry);
  }
}
