/*
 * Reads the single values that style declarations are made of: colours, border widths and numbers.
 * Colour names go through a table first, and what the table doesn't know is kept as written.
 * Border readers take a text apart token by token and pass each token to these small tests and
 * converters. Unreadable numbers end as 0 or "0px" instead of an error.
 */
import { styleColors } from '../colors/color-names';
import { findColor } from '../colors/find-color';
import { lookUp } from '../table';

export const borderWidths: Record<string, string> = { thin: '2', medium: '4', thick: '6' };

/** The number that the value begins with, whatever its unit. */
export function toNumber(value: unknown): number {
  return Number.parseFloat(String(value)) || 0;
}

function beginsWithNumber(text: string): boolean {
  return !Number.isNaN(Number.parseFloat(text));
}

export function isValueInEM(value: unknown): boolean {
  return typeof value === 'string' && value.toLowerCase().includes('em');
}

export function _toColorVal(text: string): string | null {
  return lookUp(styleColors, text.trim().toLowerCase()) ?? null;
}

export function isColorVal(text: string): boolean {
  const color = text.trim();
  // "none" is held back from findColor, so that as a border style it never counts as a colour.
  return (
    /^(rgb|#)/.test(color) || _toColorVal(color) !== null || (color !== 'none' && findColor(color) !== null)
  );
}

/** Takes the alpha off eight digits. */
export function parseHexColor(token: string): string {
  // "#80FF0000" loses its first two digits and becomes "#FF0000"; seven characters or fewer stay
  // as they are.
  return token.startsWith('#') && token.length > 7 ? `#${token.slice(3)}` : token;
}

function readColor(token: string): string {
  return token.startsWith('rgb') ? token : (_toColorVal(token) ?? parseHexColor(token));
}

/** Adds the colour that the text begins with to the list, and answers the rest of the text. */
export function parseBorderColor(text: string, colors: string[]): string {
  const trimmed = text.trimStart();
  // An rgb form runs to its closing bracket, spaces included; other tokens end at the next space.
  const token = /^(rgb[^)]*\)?|[^ ]*)/.exec(trimmed)?.[0];
  if (token) {
    colors.push(readColor(token));
  }
  return trimmed.slice(token?.length);
}

export function parseBorderColorString(_name: string, text: string): string[] {
  const colors: string[] = [];
  let rest = text.trim();
  // The trimmed rest begins with a token of at least one character, so each round shortens it and
  // the loop ends.
  while (rest) {
    rest = parseBorderColor(rest, colors).trim();
  }
  return colors;
}

export function isBorderWidthVal(text: string): boolean {
  return !!lookUp(borderWidths, text.trim()) || beginsWithNumber(text);
}

export function _getBorderWidth(text: string): string {
  const token = text.trim();
  return lookUp(borderWidths, token) ?? _getBorderRadius(token);
}

export function _getBorderRadius(text: string): string {
  const token = text.trim();
  return beginsWithNumber(token) ? token : '0px';
}

/** The colour and the width among a border's values; its style is not kept. */
export function readBorder(value: string): { color?: string; width?: string } {
  const border: { color?: string; width?: string } = {};
  // Spaces inside rgb() would split the colour into several tokens below.
  const withoutGaps = value.replace(/rgb[^)]*/g, (color) => color.replace(/ /g, ''));
  for (const token of withoutGaps.split(' ')) {
    if (isColorVal(token)) {
      border.color = readColor(token);
    } else if (isBorderWidthVal(token)) {
      border.width = _getBorderWidth(token);
    }
  }
  // Only "none" on its own means width 0; "none red" gives a colour and leaves the width open.
  return value === 'none' ? { width: '0' } : border;
}
