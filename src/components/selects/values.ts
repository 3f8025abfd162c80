import { getObjectValue } from '../../runtime';
import type { SelectItem } from './items';

/** What a record holds, in a form to compare: the model brings it anew each time. Names with a dot are its notes. */
function contentOf(record: object): string {
  return JSON.stringify(record, (name, value) => (name.startsWith('.') ? undefined : value));
}

/** Whether two values of any kind are the same. */
export function isEqual(first: unknown, second: unknown): boolean {
  const areObjects = typeof first === 'object' && typeof second === 'object' && first && second;
  return areObjects ? contentOf(first) === contentOf(second) : first === second;
}

export function isAmong(value: unknown, values: unknown[]): boolean {
  return values.some((other) => isEqual(value, other));
}

/** How a select for one value compares: a number and its text are the same, and so are true and 1. */
export function isSameValue(first: unknown, second: unknown): boolean {
  if (isEqual(first, second)) {
    return true;
  }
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
    .filter((item) => isAmong(item.value, values))
    .map((item) => item.label)
    .join(', ');
}
