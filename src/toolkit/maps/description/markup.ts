import type { Value } from './records';

/** Null for what is not given: 0 is, but an empty text or a record isn't. */
export function toText(value: Value): string | null {
  return value === undefined || value === '' || typeof value === 'object' ? null : String(value);
}

/** An element with the attributes that are given. */
export function writeElement(name: string, attributes: Record<string, Value>, ...content: string[]): string {
  const written = Object.entries(attributes).map(([attribute, value]) => {
    const text = toText(value);
    return text === null ? '' : ` ${attribute}="${escapeText(text)}"`;
  });
  return `<${name}${written.join('')}>${content.join('')}</${name}>`;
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
