import type { HyvDisplayable } from '../display/displayable';
import type { HyvCanvasContext } from './context';
import type { Pen } from './displayable';

/** An image that is asked for when it is to be painted first, and there when all is painted after it has come. */
export class Picture {
  private __image?: HTMLImageElement;
  private __source?: string;
  private __loaded = false;

  draw(
    pen: Pen,
    object: HyvDisplayable,
    source: string | null | undefined,
    x: number,
    y: number,
    width?: number | null,
    height?: number | null,
  ): void {
    if (source && source !== this.__source) {
      this.__load(source, object.getContext() as HyvCanvasContext);
    } else if (this.__image && this.__loaded) {
      pen.drawImage(this.__image, x, y, width ?? this.__image.width, height ?? this.__image.height);
    }
  }

  /** An image that can't be had is finished too, and isn't asked for again. */
  private __load(source: string, context: HyvCanvasContext): void {
    const image = new Image();
    this.__image = image;
    this.__source = source;
    this.__loaded = false;
    context.incAsyncLoadCount();
    image.addEventListener('load', () => {
      this.__loaded ||= image === this.__image;
      context.decAsyncLoadCount();
    });
    image.addEventListener('error', () => context.decAsyncLoadCount());
    image.src = source;
  }
}
