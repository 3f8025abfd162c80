import { HyvAgent } from '../agent/agent';

/** A font's lines, in pixels from the baseline. */
export interface FontMetrics {
  ascent: number;
  descent: number;
  xHeight: number;
}

interface MeasuredFont {
  widths: Map<string, number>;
  metrics?: FontMetrics;
}

/** Shortening a text measures many parts of it, which nobody asks for again. */
const MOST_WIDTHS = 10_000;

const DEFAULT_FONT = '11px sans-serif';

const fonts = new Map<string, MeasuredFont>();
let widthCount = 0;
let canvas: CanvasRenderingContext2D | undefined;
let scale = 1;

/** The form in which a canvas takes a font; a size without a unit is in pixels. */
export function fontText(
  family: string,
  size: string | number,
  style?: string | null,
  weight?: string | null,
): string {
  const length = String(size).indexOf('px') > 0 ? size : `${size}px`;
  return [style, weight, length, family].filter(Boolean).join(' ');
}

/** The width of a line of text, without a layout of the page. */
export function measureText(text: string, font: string): number {
  const { widths } = getFont(font);
  let width = widths.get(text);
  if (width === undefined) {
    if (widthCount >= MOST_WIDTHS) {
      forgetMeasures();
      return measureText(text, font);
    }
    width = getCanvas(font).measureText(text).width / scale;
    widths.set(text, width);
    widthCount += 1;
  }
  return width;
}

export function measureFont(font: string): FontMetrics {
  const measured = getFont(font);
  if (!measured.metrics) {
    const letter = getCanvas(font).measureText('x');
    measured.metrics = {
      ascent: letter.fontBoundingBoxAscent / scale,
      descent: letter.fontBoundingBoxDescent / scale,
      xHeight: letter.actualBoundingBoxAscent / scale,
    };
  }
  return measured.metrics;
}

function forgetMeasures(): void {
  fonts.clear();
  widthCount = 0;
}

function getFont(font: string): MeasuredFont {
  let measured = fonts.get(font);
  if (!measured) {
    measured = { widths: new Map() };
    fonts.set(font, measured);
  }
  return measured;
}

function getCanvas(font: string): CanvasRenderingContext2D {
  if (!canvas) {
    canvas = document.createElement('canvas').getContext('2d') as CanvasRenderingContext2D;
    // Until a font has arrived, another one is measured in its place. Who draws anew then comes after this.
    document.fonts.addEventListener('loadingdone', forgetMeasures, true);
    // WebKit sets the text of drawings in device pixels, where the phone's own font runs narrower or wider.
    scale = HyvAgent.getAgent().isSafari() ? devicePixelRatio : 1;
  }
  // What can't be read as a font changes nothing, and the one before must not stay.
  canvas.font = DEFAULT_FONT;
  canvas.font = font.replace(/[\d.]+(?=px)/, (size) => String(Number(size) * scale));
  return canvas;
}
