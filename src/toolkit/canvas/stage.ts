import type { HyvContext } from '../context/context';
import { HyvCanvasContainer } from './container';

/** The root of a drawing, with the canvas that all of it is painted on. */
export class HyvCanvasStage extends HyvCanvasContainer {
  constructor(context: HyvContext, _canvas: HTMLCanvasElement, id?: string | null) {
    super(context, id);
  }

  getCanvasRoot(): HTMLCanvasElement {
    return this.getElem();
  }

  /** Setting the width clears the canvas, even to the same one. */
  render(): void {
    const canvas = this.getElem();
    canvas.width = Number(canvas.width);
    this.Render(this.getCtx());
  }
}
