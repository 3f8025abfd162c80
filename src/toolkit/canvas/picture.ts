import type { HyvDisplayable } from '../display/displayable';
import type { HyvCanvasContext } from './context';
import type { Pen } from './displayable';

/** An image that is asked for when it is to be painted first, and there when all is painted after it has come. */
export class Picture {
  private image?: HTMLImageElement;
  private source?: string;
  private loaded = false;

  draw(
    pen: Pen,
    object: HyvDisplayable,
    source: string | null | undefined,
    x: number,
    y: number,
    width?: number | null,
    height?: number | null,
  ): void {
    if (source && source !== this.source) {
      this.load(source, object.getContext() as HyvCanvasContext);
    } else if (this.image && this.loaded) {
      pen.drawImage(this.image, x, y, width ?? this.image.width, height ?? this.image.height);
    }
  }

  /** An image that can't be had is finished too, and isn't asked for again. */
  private load(source: string, context: HyvCanvasContext): void {
    const image = new Image();
    this.image = image;
    this.source = source;
    this.loaded = false;
    context.incAsyncLoadCount();
    image.addEventListener('load', () => {
      this.loaded ||= image === this.image;
      context.decAsyncLoadCount();
    });
    image.addEventListener('error', () => context.decAsyncLoadCount());
    image.src = source;
  }
}
