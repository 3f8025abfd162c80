import type { HyvContext } from '../context/context';
import type { ImageArguments, ImagePeer, Length, LoadedImage } from '../context/peers';
import type { HyvPoint, HyvRectangle } from '../geometry/values';
import { BoxShape } from './placed-shape';

export class HyvImage extends BoxShape<Length> {
  declare protected impl: ImagePeer;

  constructor(context: HyvContext, ...shape: ImageArguments) {
    super(context, context.getImplFactory().newImage(...shape));
  }

  getSrc(): string | null | undefined {
    return this.impl.getSrc();
  }

  setSrc(source?: string | null): void {
    this.impl.setSrc(source);
  }

  getPos(): HyvPoint {
    return this.impl.getPos();
  }

  /** Takes the picture's own size, now or once it has come. */
  loadImage(): HyvRectangle | null | undefined {
    return this.impl.loadImage();
  }

  __setDimensions(image: LoadedImage): void {
    this.setWidth(image.width);
    this.setHeight(image.height);
  }
}
