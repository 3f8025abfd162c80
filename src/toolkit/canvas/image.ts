import { HyvPoint, type HyvRectangle } from '../../toolkit';
import type { ImagePeer, Length } from '../context/peers';
import { HyvSvgImageLoader } from '../svg';
import type { Pen } from './displayable';
import { Picture } from './picture';
import { CanvasBoxShape } from './placed-shape';

/** A picture, stretched to its box. */
export class HyvCanvasImage extends CanvasBoxShape<Length> implements ImagePeer {
  private readonly picture = new Picture();
  private source?: string | null;

  constructor(source?: string | null, x = 0, y = 0, width?: Length, height?: Length, id?: string | null) {
    super(x, y, width, height, id);
    this.source = source;
  }

  getSrc(): string | null | undefined {
    return this.source;
  }

  setSrc(source?: string | null): void {
    this.source = source;
  }

  getPos(): HyvPoint {
    return new HyvPoint(this.x, this.y);
  }

  loadImage(): HyvRectangle | null {
    const image = this.source ? HyvSvgImageLoader.loadImage(this.source) : null;
    if (!image) {
      return null;
    }
    this.width = image.width;
    this.height = image.height;
    return this.getDimensions();
  }

  protected override Paint(pen: Pen): void {
    this.picture.draw(pen, this.getObj(), this.source, this.x, this.y, this.width, this.height);
  }

  protected Trace(): void {}
}
