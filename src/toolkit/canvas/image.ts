import { HyvPoint, HyvRectangle } from '../../toolkit';
import type { ImagePeer } from '../context/peers';
import { HyvSvgImageLoader, withNumbers } from '../svg';
import type { Pen } from './displayable';
import { Picture } from './picture';
import { HyvCanvasShape } from './shape';

type Size = number | null | undefined;

/** A picture, stretched to its box. */
export class HyvCanvasImage extends withNumbers(HyvCanvasShape, 'x', 'y') implements ImagePeer {
  private readonly picture = new Picture();
  private source?: string | null;
  private width: Size;
  private height: Size;

  constructor(source?: string | null, x = 0, y = 0, width?: Size, height?: Size, id?: string | null) {
    super(id);
    this.source = source;
    this.x = x;
    this.y = y;
    this.width = width;
    this.height = height;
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

  getWidth(): Size {
    return this.width;
  }

  setWidth(width: Size): void {
    this.width = width;
  }

  getHeight(): Size {
    return this.height;
  }

  setHeight(height: Size): void {
    this.height = height;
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

  protected GetOwnBox(): HyvRectangle {
    return new HyvRectangle(this.x, this.y, this.width, this.height);
  }
}
