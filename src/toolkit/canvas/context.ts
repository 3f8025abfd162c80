import { HyvContext, HyvTimer } from '../../toolkit';
import { HyvCanvasImplFactory } from './factory';
import type { HyvCanvasStage } from './stage';

/** A component's drawing on a canvas. It is painted as a whole, once for all changes since the last time. */
export class HyvCanvasContext extends HyvContext {
  override readonly backend = 'canvas';
  private redraw?: HyvTimer;
  private loadingImages = 0;

  /** Without an id it takes that of its canvas, so that each component has tips of its own. */
  constructor(canvas: HTMLCanvasElement, id?: string | null) {
    super(new HyvCanvasImplFactory(), canvas, id ?? canvas.id);
  }

  /** A timer and not an animation frame: a page in the background must be painted too. */
  override queueRender(): void {
    if (!this.redraw) {
      this.redraw = new HyvTimer(this, 0, this.render, this, 1);
      this.redraw.start();
    }
  }

  /** Forgets the timer first, so that a request made while painting isn't lost. */
  private render(): void {
    this.redraw = undefined;
    (this.getStage().getImpl() as HyvCanvasStage).render();
  }

  incAsyncLoadCount(): void {
    this.loadingImages += 1;
  }

  /** The images appear together, when the last one has come or failed. */
  decAsyncLoadCount(): void {
    this.loadingImages = Math.max(this.loadingImages - 1, 0);
    if (!this.loadingImages) {
      this.queueRender();
    }
  }

  fixBrowserTextRTL(): void {}
}
