import { HyvPoint, type HyvRectangle } from '../../../toolkit';
import type { ImagePeer, Length } from '../../context/peers';
import { measure } from '../displayable';
import { setHref, XLINK_NS } from '../elements';
import { HyvSvgImageLoader } from '../image-loader';
import { SvgBoxShape } from './placed-shape';

/** A picture, stretched to its box. */
export class HyvSvgImage extends SvgBoxShape<Length> implements ImagePeer {
  static readonly XLINK_NS = XLINK_NS;

  private __source?: string | null;

  constructor(source?: string | null, x = 0, y = 0, width?: Length, height?: Length, id?: string | null) {
    super(id, 'image', x, y, width, height);
    this.__element.setAttribute('preserveAspectRatio', 'none');
    // Fingers find an image by its fill.
    this.__element.setAttribute('fill', '#FFFFFF');
    this.__element.setAttribute('fill-opacity', '0');
    this.setSrc(source);
  }

  getSrc(): string | null | undefined {
    return this.__source;
  }

  setSrc(source?: string | null): void {
    if (source !== this.__source) {
      this.__source = source;
      setHref(this.__element, source);
    }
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

  /** The picture's own size as soon as it is known; else the loading begins. */
  loadImage(): HyvRectangle | null {
    const image = this.__source ? HyvSvgImageLoader.loadImage(this.__source) : null;
    if (!image) {
      return null;
    }
    this.setWidth(image.width);
    this.setHeight(image.height);
    return this.getDimensions();
  }

  /** Without a size of its own, an image is as large as its picture. */
  protected override __GetElemDimensions(): HyvRectangle | null {
    const live = this.__width && this.__height ? null : measure(this.__element);
    return live?.w && live.h ? live : super.__GetElemDimensions();
  }
}
