import { createCanvasDocument } from './canvas-utils';
import { HyvCanvasContext } from './context';
import type { HyvCanvasStage } from './stage';

/** An empty drawing on a canvas of the page. */
export function createCanvasDrawing(width = 400, height = 300): HyvCanvasContext {
  const canvas = createCanvasDocument(width, height, 'canvas');
  document.body.append(canvas);
  return new HyvCanvasContext(canvas);
}

/** Paints the drawing at once. */
export function paint(context: HyvCanvasContext): HTMLCanvasElement {
  const stage = context.getStage().getImpl() as HyvCanvasStage;
  stage.render();
  return stage.getCanvasRoot();
}

/** Red, green, blue and alpha of a pixel. */
export function readPixel(canvas: HTMLCanvasElement, x: number, y: number): number[] {
  return [...(canvas.getContext('2d') as CanvasRenderingContext2D).getImageData(x, y, 1, 1).data];
}
