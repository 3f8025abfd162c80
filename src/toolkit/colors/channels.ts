import { getColorFromName } from './color-names';
import { findColor } from './find-color';

export const _RED = 0;
export const _GREEN = 1;
export const _BLUE = 2;
export const _ALPHA = 3;
export const _RGBA = 'rgba(';
export const _RGB = 'rgb(';
export const _POUND = '#';

/** Colours from 0 to 255 and alpha from 0 to 1; what the text doesn't tell is not a number. */
export type Channels = [red: number, green: number, blue: number, alpha: number];
/** A channel may be written as it stands in another colour's text. */
type Part = number | string | null | undefined;

export function readChannels(color?: string | null): Channels {
  const text = replaceName(color);
  if (text.startsWith(_POUND)) {
    return readHex(text);
  }
  if (!text.includes('(')) {
    return [Number.NaN, Number.NaN, Number.NaN, text === 'none' ? 0 : 1];
  }
  const [red, green, blue, alpha = 1] = splitBrackets(text).map((part) => Number.parseFloat(part));
  return [red, green, blue, alpha];
}

function replaceName(color?: string | null): string {
  const text = findColor(color) ?? 'none';
  return getColorFromName(text) ?? text;
}

/** Eight digits begin with the alpha. */
function readHex(text: string): Channels {
  const digits = text.length === 4 ? text.slice(1).replace(/./g, '$&$&') : text.slice(1).padEnd(6, '0');
  const value = Number.parseInt(digits, 16);
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255, digits.length > 6 ? (value >>> 24) / 255 : 1];
}

function splitBrackets(text: string): string[] {
  return text
    .slice(text.indexOf('(') + 1)
    .split(')', 1)[0]
    .split(',');
}

export function makeRGB(red: Part, green: Part, blue: Part): string {
  return `rgb(${written(red, 0)},${written(green, 0)},${written(blue, 0)})`;
}

export function makeRGBA(red: Part, green: Part, blue: Part, alpha: Part): string {
  return `rgba(${written(red, 0)},${written(green, 0)},${written(blue, 0)},${written(alpha, 1)})`;
}

export function makePound(red: Part, green: Part, blue: Part): string {
  const pairs = [red, green, blue].map((part) =>
    Math.round(Number(written(part, 0)))
      .toString(16)
      .padStart(2, '0'),
  );
  return _POUND + pairs.join('');
}

function written(part: Part, otherwise: number): number | string {
  return part === null || part === undefined || Number.isNaN(Number(part)) ? otherwise : part;
}

export function _getChannel(color: string, channel: number): number {
  return readChannels(color)[channel];
}

export function getRed(color: string): number {
  return _getChannel(color, _RED);
}

export function getGreen(color: string): number {
  return _getChannel(color, _GREEN);
}

export function getBlue(color: string): number {
  return _getChannel(color, _BLUE);
}

export function getAlpha(color: string): number {
  return _getChannel(color, _ALPHA);
}

export function _setChannel(color: string, channel: number, value?: number | null): string {
  if (value === null || value === undefined || !(channel >= _RED && channel <= _ALPHA)) {
    return color;
  }
  const text = replaceName(color);
  const parts: Part[] = splitParts(text);
  parts[channel] = value;
  return writeLike(text, parts);
}

export function setRed(color: string, red?: number | null): string {
  return _setChannel(color, _RED, red);
}

export function setGreen(color: string, green?: number | null): string {
  return _setChannel(color, _GREEN, green);
}

export function setBlue(color: string, blue?: number | null): string {
  return _setChannel(color, _BLUE, blue);
}

export function setAlpha(color: string, alpha?: number | null): string {
  return _setChannel(color, _ALPHA, alpha);
}

/** Replaces the colour and keeps its form and alpha. */
export function setRGB(color: string, red: Part, green: Part, blue: Part): string {
  const text = replaceName(color);
  return writeLike(text, [red, green, blue, splitParts(text)[_ALPHA]]);
}

/** The channels, and an alpha only where the text has one; parts in brackets keep their spelling. */
function splitParts(text: string): Part[] {
  if (text.includes('(')) {
    return splitBrackets(text);
  }
  return readChannels(text).slice(0, text.startsWith(_POUND) && text.length > 7 ? 4 : 3);
}

/** Hex digits hold no alpha that the web view would read right, so a colour with an alpha is written in brackets. */
function writeLike(text: string, [red, green, blue, alpha]: Part[]): string {
  if (alpha !== undefined) {
    return makeRGBA(red, green, blue, alpha);
  }
  return text.startsWith(_POUND) ? makePound(red, green, blue) : makeRGB(red, green, blue);
}

export function isRGBA(color?: string | null): boolean {
  return !!color?.startsWith(_RGBA);
}

/** The colour without its alpha. */
export function getRGB(color: string): string {
  const text = replaceName(color);
  if (text.startsWith(_POUND)) {
    const [red, green, blue] = readHex(text);
    return makeRGB(red, green, blue);
  }
  return isRGBA(text) ? `${_RGB}${text.slice(_RGBA.length, text.lastIndexOf(','))})` : text;
}

export function getRGBA(color: string): string {
  const text = replaceName(color);
  if (text.startsWith(_POUND)) {
    return makeRGBA(...readHex(text));
  }
  return text.startsWith(_RGB) ? `${_RGBA}${text.slice(_RGB.length).split(')', 1)[0]},1)` : text;
}

export function getPound(color?: string | null): string {
  if (color?.startsWith(_POUND)) {
    return color.length > 7 ? _POUND + color.slice(3, 9) : color;
  }
  const [red, green, blue] = readChannels(color);
  return makePound(red, green, blue);
}

/** The strict test reads the whole text; else the way in which it begins is enough. */
export function isColor(text?: string | null, strict = false): boolean {
  if (!text) {
    return false;
  }
  return strict ? isWholeColor(text.trimStart().toLowerCase()) : /^(#|rgba?\()/.test(text);
}

function isWholeColor(text: string): boolean {
  const form = /^(rgba?)\(([^)]*)\)/.exec(text);
  if (!form) {
    return /^#[0-9a-f]{6}$/.test(text);
  }
  const parts = form[2].split(',').map(Number);
  return (
    parts.length === form[1].length &&
    !parts.some((part, index) => part < 0 || part > (index === _ALPHA ? 1 : 255))
  );
}
