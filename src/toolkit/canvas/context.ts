import { HyvContext, HyvTimer } from '../../toolkit';
import { HyvCanvasImplFactory } from './factory';
import type { HyvCanvasStage } from './stage';

/** A component's drawing on a canvas. It is painted as a whole, once for all changes since the last time. */
export class HyvCanvasContext extends HyvContext {
  override readonly __backend = 'canvas';
  private __redraw?: HyvTimer;
  private __loadingImages = 0;

  /** Without an id it takes that of its canvas, so that each component has tips of its own. */
  constructor(canvas: HTMLCanvasElement, id?: string | null) {
    super(new HyvCanvasImplFactory(), canvas, id ?? canvas.id);
  }

  /** A timer and not an animation frame: a page in the background must be painted too. */
  override queueRender(): void {
    if (!this.__redraw) {
      this.__redraw = new HyvTimer(this, 0, this.__render, this, 1);
      this.__redraw.start();
    }
  }

  /** Forgets the timer first, so that a request made while painting isn't lost. */
  private __render(): void {
    this.__redraw = undefined;
    (this.getStage().getImpl() as HyvCanvasStage).render();
  }

  incAsyncLoadCount(): void {
    this.__loadingImages += 1;
  }

  /** The images appear together, when the last one has come or failed. */
  decAsyncLoadCount(): void {
    this.__loadingImages = Math.max(this.__loadingImages - 1, 0);
    if (!this.__loadingImages) {
      this.queueRender();
    }
  }

  fixBrowserTextRTL(): void {}
}
