import { getColorFromName } from './color-names';

/** The canvas keeps its colour instead of one that it doesn't know. */
const UNCHANGED = '#010203';

/** What the web view has said of colours, by their texts. */
const translated = new Map<string, string | null>();

const variables = new Map<string, string>();

/**
 * A colour in a form that the toolkit reads. What it can't read itself the web view does; null stands for what neither
 * knows, which may be anything that a page gives.
 */
export function findColor(color: unknown): string | null {
  const text = String(color).replace(/^var\((--[\w-]+)\)$/, readVariable);
  if (/^(none$|#|rgba?\([\d .,]*\)$)/.test(text) || getColorFromName(text)) {
    return text;
  }
  if (!translated.has(text)) {
    translated.set(text, translate(text));
  }
  return translated.get(text) ?? null;
}

/**
 * Of the page's skin, so that drawings have its colours. Asked for while shapes come, the web view styles the page anew
 * each time: what it says counts until the drawing is done, or its root looks otherwise.
 */
function readVariable(_color: string, name: string): string {
  const root = document.documentElement;
  const key = `${name} ${root.className} ${root.style.cssText}`;
  const color = variables.get(key) ?? getComputedStyle(root).getPropertyValue(name).trim();
  if (!variables.size) {
    queueMicrotask(() => variables.clear());
  }
  variables.set(key, color);
  return color;
}

/** A dot in the colour has its channels, whatever the text looks like. */
function translate(text: string): string | null {
  const pen = document.createElement('canvas').getContext('2d') as CanvasRenderingContext2D;
  pen.fillStyle = UNCHANGED;
  pen.fillStyle = text;
  if (pen.fillStyle === UNCHANGED) {
    return null;
  }
  pen.fillRect(0, 0, 1, 1);
  const [red, green, blue, alpha] = pen.getImageData(0, 0, 1, 1).data;
  return `rgba(${red},${green},${blue},${alpha / 255})`;
}

/** Whether a record has something else under the name of a colour. */
export function isNoColor(name: string, value: unknown): boolean {
  return !!value && /color$/i.test(name) && findColor(value) === null;
}
