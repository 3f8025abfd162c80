import type { HyvContext } from '../context/context';
import type { ImageArguments, ImagePeer, LoadedImage } from '../context/peers';
import type { HyvPoint, HyvRectangle } from '../geometry/values';
import { forwarding } from './forwarding';

export class HyvImage extends forwarding('Src', 'X', 'Y', 'Width', 'Height')<ImagePeer> {
  declare protected impl: ImagePeer;

  constructor(context: HyvContext, ...shape: ImageArguments) {
    super(context, context.getImplFactory().newImage(...shape));
  }

  getPos(): HyvPoint {
    return this.impl.getPos();
  }

  setPos(x: number, y: number): void {
    this.setX(x);
    this.setY(y);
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
