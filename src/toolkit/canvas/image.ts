import { HyvPoint, type HyvRectangle } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { ImageArguments, ImagePeer, Length } from '../context/peers';
import { HyvSvgImageLoader } from '../svg';
import type { Pen } from './displayable';
import { Picture } from './picture';
import { CanvasBoxShape } from './placed-shape';

/** A picture, stretched to its box. */
export class HyvCanvasImage extends CanvasBoxShape<Length> implements ImagePeer {
  private readonly __picture = new Picture();
  private __source?: string | null;

  constructor(context: HyvContext, ...[source, x = 0, y = 0, width, height, id]: ImageArguments) {
    super(context, x, y, width, height, id);
    this.__source = source;
  }

  getSrc(): string | null | undefined {
    return this.__source;
  }

  setSrc(source?: string | null): void {
    this.__source = source;
  }

  setImage(source: string | null, x: number, y: number, width: Length, height: Length): void {
    this.setSrc(source);
    this.setPos(x, y);
    this.setWidth(width);
    this.setHeight(height);
  }

  getPos(): HyvPoint {
    return new HyvPoint(this.__x, this.__y);
  }

  setPos(x: number, y: number): void {
    this.setX(x);
    this.setY(y);
  }

  loadImage(): HyvRectangle | null {
    const image = this.__source ? HyvSvgImageLoader.loadImage(this.__source) : null;
    if (!image) {
      return null;
    }
    this.__width = image.width;
    this.__height = image.height;
    return this.getDimensions();
  }

  protected override __Paint(pen: Pen): void {
    this.__picture.draw(pen, this.getObj(), this.__source, this.__x, this.__y, this.__width, this.__height);
  }

  protected __Trace(): void {}
}
