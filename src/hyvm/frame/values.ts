import { showDate } from '../../core';
import type { ZuxNode } from '../../runtime';

/** An attribute that is shown as a text: a date by its day, all else as it is. */
export function readText(source: ZuxNode, name: string): string | undefined {
  return showDate(source.getAttribute(name)) as string | undefined;
}

/** "25%" and "0.25" as a fraction; 1 for what is none. */
export function processPercetageAttribute(value: unknown): number {
  const text = String(value ?? '').trim();
  const isPercent = text.endsWith('%');
  const number = Number.parseFloat(text) / (isPercent ? 100 : 1);
  return number >= 0 && number <= 1 ? number : 1;
}

export function getValueByKeyWithDefault<Value>(
  table: Record<string, Value | null | undefined> | null | undefined,
  key: string,
  fallback: Value,
): Value {
  return table?.[key] ?? fallback;
}

export function isAncestor(ancestor: Node | null, element: Node | null): boolean {
  return !!ancestor?.contains(element) && ancestor !== element;
}

const usesSkin = (name: string) =>
  (qiv.vq.environment.profile?.cssResources ?? []).some((path: string) => path.indexOf(name) > 0);

export const isMirelo = () => usesSkin('Tarsel');
export const isVemi = () => usesSkin('Vemi');

/** Whether two copies of a component's data hold the same. */
export function isSameData(first: unknown, second: unknown): boolean {
  if (!isPlain(first) || !isPlain(second)) {
    return Object.is(first, second);
  }
  const names = Object.keys(first);
  return (
    names.length === Object.keys(second).length &&
    names.every((name) => name in second && isSameData(first[name], second[name]))
  );
}

function isPlain(value: unknown): value is Record<string, unknown> {
  return !!value && (Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype);
}
