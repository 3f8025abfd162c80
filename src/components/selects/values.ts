import { getObjectValue, getUnconvertedValue, isEqual, isSameValue, type ZuxNode } from '../../runtime';
import type { SelectItem } from './items';

export function isAmong(value: unknown, values: unknown[]): boolean {
  return values.some((other) => isEqual(value, other));
}

/**
 * What the value of a select for one is called among its items: as the model has it, or as its converter writes it, for
 * which an empty text is null.
 */
export function valueAmong(items: Pick<SelectItem, 'value'>[], node: ZuxNode): unknown {
  const told = getUnconvertedValue(node);
  const readings = [told, node.getAttribute('value'), node.getConverter() && told === '' ? null : told];
  const isItem = (value: unknown) => items.some((item) => isSameValue(item.value, value));
  const [value = told] = readings.filter(isItem);
  return value;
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
