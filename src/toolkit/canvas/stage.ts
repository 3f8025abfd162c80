import { HyvCanvasContainer } from './container';
import type { Pen } from './displayable';

/** The root of a drawing, with the canvas that all of it is painted on. */
export class HyvCanvasStage extends HyvCanvasContainer {
  private readonly canvas: HTMLCanvasElement;

  constructor(canvas: HTMLCanvasElement, id?: string | null) {
    super(id);
    this.canvas = canvas;
  }

  getCanvasRoot(): HTMLCanvasElement {
    return this.canvas;
  }

  /** Setting the width clears the canvas, even to the same one. */
  render(): void {
    const { canvas } = this;
    canvas.width = Number(canvas.width);
    this.Render(canvas.getContext('2d') as Pen);
  }
}
