import { getObjectValue, getUnconvertedValue, isEqual, isSameValue, type ZuxNode } from '../../runtime';
import type { SelectItem } from './items';

export function isAmong(value: unknown, values: unknown[]): boolean {
  return values.some((other) => isEqual(value, other));
}

/** The value of a select for one: as the model has it, or as its converter writes it where only that is among the items. */
export function valueAmong(items: SelectItem[], node: ZuxNode): unknown {
  const value = getUnconvertedValue(node);
  return items.some((item) => isSameValue(item.value, value)) ? value : node.getAttribute('value');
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
