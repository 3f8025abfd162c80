import type { Value } from './records';

/** Null for what is not given: 0 is, but an empty text or a record isn't. */
export function toText(value: Value): string | null {
  return value === undefined || value === '' || typeof value === 'object' ? null : String(value);
}

/** The elements that say what the rows under their id are. */
export const COLOR_STYLES = 'colorStyles';
export const GRADUATED_SYMBOL = 'graduatedSymbol';
export const IMAGE = 'image';

/** The attributes come as markup already, or as what is to be written. */
export function writeElement(
  name: string,
  attributes: string | Record<string, Value>,
  ...content: string[]
): string {
  const written = typeof attributes === 'string' ? attributes : writeAttributes(attributes);
  return `<${name}${written}>${content.join('')}</${name}>`;
}

/** Only what is given. */
export function writeAttributes(attributes: Record<string, Value>): string {
  const written = Object.entries(attributes).map(([name, value]) => {
    const text = toText(value);
    return text === null ? '' : ` ${name}="${escapeText(text)}"`;
  });
  return written.join('');
}

const references: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** A document can't hold control characters and halves of letters at all, and reads line breaks as blanks. */
function escapeText(text: string): string {
  // Most texts are plain, and a map may have thousands.
  if (/^[\w #%'(-;]*$/.test(text)) {
    return text;
  }
  return text
    .replace(/[^\P{Cc}\t\n\r]|[\ud800-\udfff\ufffe\uffff]/gu, '')
    .replace(/[&<>"\t\n\r]/g, (character) => references[character] ?? `&#${character.charCodeAt(0)};`);
}
