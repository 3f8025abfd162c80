/*
 * Shows one picture as the land and swaps its source when the map's size calls for another
 * resolution. The candidates are narrowed to the page's reading direction once, and each zoom
 * event chooses among them again.
 */
import { HyvImage, type HyvMatrix, isLocaleR2L } from '../../../toolkit';
import { HyvMapAreaLayer } from './area-layer';

export interface AreaLayerImage {
  source: string;
  width: number;
  height: number;
  dir?: string | null;
}

const IMAGE = 'image';

/** Land that is a picture of the page's own, in several resolutions. */
export class HyvMapCustomAreaLayer extends HyvMapAreaLayer {
  private __images: AreaLayerImage[] = [];
  private __source: string | null = null;

  setAreaLayerImage(images?: AreaLayerImage[] | null): void {
    if (!images?.length) {
      return;
    }
    const dir = isLocaleR2L() ? 'rtl' : 'ltr';
    const ofDirection = images.filter((image) => image.dir === dir);
    // If no picture is marked for this direction, all of them stay candidates.
    this.__images = ofDirection.length ? ofDirection : images;
    this.__source = this.__chooseSource();
    // The first picture given sets the size of the land, whichever source is loaded, so a later
    // swap moves nothing.
    const [{ width, height }] = images;
    const image = new HyvImage(this._tmap.getContext(), this.__source, 0, 0, width, height);
    this.setAreaShapes({ [IMAGE]: image });
  }

  /** The first that is sharp at the map's size, or else the largest, which comes last. */
  private __chooseSource(): string | null {
    const [width, height] = [this._tmap.GetWidth(), this._tmap.GetHeight()];
    // For a map of 800 by 600, a picture of 640 by 480 is passed over and one of 1024 by 768
    // taken.
    const sharp = this.__images.find(
      (image) => image.source.includes('.svg') || (image.width >= width && image.height >= height),
    );
    return (sharp ?? this.__images[this.__images.length - 1])?.source ?? null;
  }

  override HandleZoomEvent(matrix: HyvMatrix): void {
    super.HandleZoomEvent(matrix);
    const source = this.__chooseSource();
    if (source && source !== this.__source) {
      this.__source = source;
      this.getArea(IMAGE)?.setSrc(source);
    }
  }
}
