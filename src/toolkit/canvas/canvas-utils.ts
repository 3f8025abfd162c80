/** The element that a component's drawing is painted on; the caller puts it into the page. */
export function createCanvasDocument(width?: number, height?: number, id?: string | null): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.id = id ?? '';
  canvas.width = width || canvas.width;
  canvas.height = height || canvas.height;
  return canvas;
}
