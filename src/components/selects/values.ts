import { getObjectValue } from '../../runtime';
import type { SelectItem } from './items';

/** How a select for one value compares: a number and its text are the same, and so are true and 1. */
export function isSameValue(first: unknown, second: unknown): boolean {
  // biome-ignore lint/suspicious/noDoubleEquals: this is its rule; only the empty text isn't 0
  return first == second && (first === '') === (second === '');
}

/** The label of the chosen item, for a read-only select. */
export function labelOf(items: SelectItem[], value: unknown): string {
  return items.filter((item) => isSameValue(item.value, value)).pop()?.label ?? '';
}

/** The value of a select for several. */
export function toList(value: unknown): unknown[] {
  if (Array.isArray(value)) {
    return value.map(getObjectValue);
  }
  return value === undefined || value === null ? [] : [value];
}

/** The labels of the chosen items, for a read-only select. */
export function labelsOf(items: SelectItem[], values: unknown[]): string {
  return items
    .filter((item) => values.includes(item.value))
    .map((item) => item.label)
    .join(', ');
}
