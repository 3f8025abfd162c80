/*
 * Presents a picture as a box with a source, all of it held by the peer that the context's factory
 * makes. Loading is left to the peer as well.
 */
import type { HyvContext } from '../context/context';
import type { ImageArguments, ImagePeer, Length, LoadedImage } from '../context/peers';
import type { HyvPoint, HyvRectangle } from '../geometry/values';
import { BoxShape } from './placed-shape';

export class HyvImage extends BoxShape<Length> {
  declare protected __impl: ImagePeer;

  constructor(context: HyvContext, ...shape: ImageArguments) {
    super(context, context.getImplFactory().newImage(...shape));
  }

  getSrc(): string | null | undefined {
    return this.__impl.getSrc();
  }

  setSrc(source?: string | null): void {
    this.__impl.setSrc(source);
  }

  getPos(): HyvPoint {
    return this.__impl.getPos();
  }

  /** Takes the picture's own size, now or once it has come. */
  loadImage(): HyvRectangle | null | undefined {
    return this.__impl.loadImage();
  }

  /**
   * Replaces any earlier width and height with the picture's own, through the same setters that
   * callers use.
   */
  __setDimensions(image: LoadedImage): void {
    this.setWidth(image.width);
    this.setHeight(image.height);
  }
}
