import { getLocalValue } from '../../core';

/** Scripts may hand over any record that gives its attributes so. */
export interface ConverterTag {
  getAttribute(name: string): unknown;
}

/** What a converter tag's attribute says; undefined when it is absent, null or empty. */
export function readAttribute(tag: ConverterTag, name: string): unknown {
  const raw = tag.getAttribute(name);
  const value = typeof raw === 'string' && raw.includes('#{') ? getLocalValue(raw) : raw;
  return value === null || value === '' ? undefined : value;
}

/** Like that, but only for a text: what else a value brings stands for none. */
export function readText(tag: ConverterTag, name: string): string | undefined {
  const value = readAttribute(tag, name);
  return typeof value === 'string' ? value : undefined;
}

/** A flag: only true and "true" set it, undefined leaves it open. */
export function readFlag(tag: ConverterTag, name: string): boolean | undefined {
  const value = readAttribute(tag, name);
  return value === undefined ? undefined : value === true || value === 'true';
}
