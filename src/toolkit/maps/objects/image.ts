import { HyvImage } from '../../../toolkit';
import type { LoadedImage } from '../../context/peers';
import { HyvMapDataObject } from './data-object';
import type { Extent } from './name';

/** A picture at a place of the map. */
export class HyvMapDataImage extends HyvMapDataObject {
  override __getExtents(): Extent[] {
    const image = this.Shape;
    if (!(image instanceof HyvImage)) {
      return [];
    }
    const x = image.getX() + image.getTranslateX();
    const y = image.getY() + image.getTranslateY();
    return [{ x, y, w: image.getWidth() ?? 0, h: image.getHeight() ?? 0 }];
  }

  /** A picture without a size of its own takes that of its file, which may come late. */
  onImageLoaded({ width, height }: LoadedImage): void {
    const image = this.Shape;
    if (image instanceof HyvImage && this.Center && width && height) {
      image.setWidth(image.getWidth() || width);
      image.setHeight(image.getHeight() || height);
      image.setX(this.Center.x - (image.getWidth() ?? 0) / 2);
      image.setY(this.Center.y - (image.getHeight() ?? 0) / 2);
    }
  }
}
