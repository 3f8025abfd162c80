/**
 * What pages, servers and scripts hand over: a number, a text or a flag may each be written as one of the others, and
 * null stands for what is absent. Whole records of options are read by `readOptions`, and data by `copyData`.
 */

/** The finite number that a value stands for. */
export function readNumber(value: unknown): number | undefined {
  const isNumeric = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  const number = isNumeric ? Number(value) : Number.NaN;
  return Number.isFinite(number) ? number : undefined;
}

export function numberOr(value: unknown, otherwise: number): number {
  return readNumber(value) ?? otherwise;
}

/** The text that a value stands for; what is absent stays so. */
export function readText(value: unknown): string | null | undefined {
  return value === null || value === undefined ? value : String(value);
}

/** What a list holds, which may be null itself. */
export function listRecords<Item>(list?: readonly (Item | null | undefined)[] | null): Item[] {
  return (list ?? []).filter((record) => record !== null && record !== undefined);
}

/** The keys of rows in a text. One may hold a blank itself, and its parts be keys of other rows. */
export function splitKeys(
  text: string,
  rows?: readonly ({ _rowKey?: unknown } | null | undefined)[] | null,
): string[] {
  const keys = new Set(listRecords(rows).map((row) => String(row._rowKey)));
  const split = (part: string, by: RegExp) => (keys.has(part) ? [part] : part.split(by));
  return split(text.trim(), /\s*,\s*/)
    .flatMap((part) => split(part, /\s+/))
    .filter(Boolean);
}

/** Writes values as a page wants them. */
export interface Converter {
  /** With so many digits after the point at least, where the value has them; not every converter heeds it. */
  getAsString(value: unknown, fractionDigits?: number): string;
  getAsObject(text: string): unknown;
}

/** Half a converter counts as none. */
export function readConverter(converter?: Partial<Converter> | null): Converter | null {
  return converter?.getAsString && converter.getAsObject ? (converter as Converter) : null;
}

/** A text like "false" is true by itself. */
export function readFlag(value: unknown): boolean {
  return !!value && value !== 'false';
}
