import { quoteKey, unescapeText } from './quoted-text';

const FIXED_INDEX = /\[(?:(\d+)|(["'])((?:\\[\s\S]|(?!\2)[^\\])*)\2)\]/g;
const NAME = /^[\w\u0080-\uffff]+$/;

/** A step of a path: behind a dot when it can stand there. */
export function spellStep(name: string): string {
  return NAME.test(name) ? `.${name}` : `[${quoteKey(name)}]`;
}

/**
 * One member can be written `rows[7]`, `rows['7']` and `rows.7`. Whatever is looked up by term is kept under this
 * spelling.
 */
export function commonSpelling(term: string): string {
  return term.includes('[')
    ? term.replace(FIXED_INDEX, (_index, number: string | undefined, _mark, text: string) =>
        spellStep(number ?? unescapeText(text)),
      )
    : term;
}

/** Where a term in the common spelling has an index that is a value itself, and may lead elsewhere later; else -1. */
export function findMovingIndex(spelled: string): number {
  return spelled.search(/\[(?!')/);
}

/** The names that lead to a value, as one text. It begins like the key of all that the value stands in. */
export function keyOf(names: readonly string[]): string {
  return JSON.stringify(names).slice(0, -1);
}
