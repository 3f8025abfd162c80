import type { HyvContext } from '../context/context';
import type { ImageArguments, ImagePeer, LoadedImage } from '../context/peers';
import type { HyvPoint, HyvRectangle } from '../geometry/values';
import { HyvShape } from './shape';

export class HyvImage extends HyvShape {
  declare protected impl: ImagePeer;

  constructor(context: HyvContext, ...shape: ImageArguments) {
    super(context, context.getImplFactory().newImage(...shape));
  }

  getSrc(): string | null | undefined {
    return this.impl.getSrc();
  }

  setSrc(src: string | null | undefined): void {
    this.impl.setSrc(src);
  }

  getX(): number {
    return this.impl.getX();
  }

  setX(x: number): void {
    this.impl.setX(x);
  }

  getY(): number {
    return this.impl.getY();
  }

  setY(y: number): void {
    this.impl.setY(y);
  }

  getWidth(): number | null | undefined {
    return this.impl.getWidth();
  }

  setWidth(width: number | null | undefined): void {
    this.impl.setWidth(width);
  }

  getHeight(): number | null | undefined {
    return this.impl.getHeight();
  }

  setHeight(height: number | null | undefined): void {
    this.impl.setHeight(height);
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
