import { HyvCanvasContainer } from './container';

/** The root of a drawing, with the canvas that all of it is painted on. */
export class HyvCanvasStage extends HyvCanvasContainer {
  private readonly __canvas: HTMLCanvasElement;

  constructor(canvas: HTMLCanvasElement, id?: string | null) {
    super(id);
    this.__canvas = canvas;
  }

  getCanvasRoot(): HTMLCanvasElement {
    return this.__canvas;
  }

  /** Setting the width clears the canvas, even to the same one. */
  render(): void {
    const { __canvas: canvas } = this;
    canvas.width = Number(canvas.width);
    this.Render(this.getCtx());
  }
}
