import type { HyvContext } from '../context/context';
import type { ShapePeer } from '../context/peers';
import { HyvContainer } from '../display/container';
import type { HyvFill } from '../paint/fill';
import type { HyvStroke } from '../paint/stroke';

/** A container that is painted itself. */
export class HyvShape extends HyvContainer {
  declare protected __impl: ShapePeer;

  constructor(context: HyvContext, peer: ShapePeer) {
    super(context, undefined, peer);
    // Screen readers pass over shapes that nothing describes.
    this.setAriaProperty('hidden', 'true');
  }

  override getImpl(): ShapePeer {
    return this.__impl;
  }

  getFill(): HyvFill | null | undefined {
    return this.__impl.getFill();
  }

  /** The peer gets the paint before it is locked, since it may still give it an id. */
  setFill(fill?: HyvFill | null): void {
    this.__impl.setFill(fill);
    fill?.__lock();
  }

  getStroke(): HyvStroke | null | undefined {
    return this.__impl.getStroke();
  }

  setStroke(stroke?: HyvStroke | null): void {
    this.__impl.setStroke(stroke);
    stroke?.__lock();
  }

  isHollow(): boolean {
    return this.__impl.isHollow();
  }

  setHollow(color?: string | null, strokeWidth?: number): void {
    this.__impl.setHollow?.(color, strokeWidth);
  }

  override destroy(): void {
    super.destroy();
    this.setFill(null);
    this.setStroke(null);
    this.removeAllDrawEffects();
  }
}
