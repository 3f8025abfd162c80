import { asDate, toJavaDate } from '../../core';
import { warnOnce } from '../../core/base';
import { Collection } from './collection';

/** Values as they travel between the page and the Java side. */

const NAME_VALUE_PAIR = 'vantrel.qivvq.framework.api.NameValuePair';

export interface Pair {
  '.type': string;
  name: string;
  value: unknown;
  '.exception'?: true;
}

type Members = Record<string, unknown>;

/** A copy that the page may change; null and dates go as the records that stand for them. */
export function toWire(value: unknown): unknown {
  if (value === null || value === undefined) {
    return { '.null': true };
  }
  if (value instanceof Date) {
    return toJavaDate(value);
  }
  if (Array.isArray(value)) {
    return value.map(toWire);
  }
  if (value instanceof Collection) {
    // It is asked for by its own name, wherever it stands.
    return {};
  }
  if (typeof value === 'object') {
    const members = listNames(value).map((name): [string, unknown] => [name, (value as Members)[name]]);
    const sent = members.filter(
      ([, member]) => typeof member !== 'function' && !(member instanceof Collection),
    );
    return Object.fromEntries(sent.map(([name, member]) => [name, toWire(member)]));
  }
  return value;
}

/** The object's own members, and the getters of its class. */
function listNames(value: object): string[] {
  const names = Object.keys(value);
  let shape = Object.getPrototypeOf(value);
  while (shape && shape !== Object.prototype) {
    const members = Object.entries(Object.getOwnPropertyDescriptors(shape));
    names.push(...members.filter(([, { get }]) => get).map(([name]) => name));
    shape = Object.getPrototypeOf(shape);
  }
  return names;
}

export function fromWire(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) {
    return value;
  }
  if ((value as { '.null'?: boolean })['.null']) {
    return null;
  }
  const date = asDate(value);
  if (date) {
    return date;
  }
  return Array.isArray(value)
    ? value.map(fromWire)
    : Object.fromEntries(Object.entries(value).map(([name, member]) => [name, fromWire(member)]));
}

/** Numbers and flags that stand in a flow's file come as texts, with the Java class that they are meant for. */
export function toType(value: unknown, type?: string | null): unknown {
  if (typeof value !== 'string' || !type) {
    return value;
  }
  if (/\bboolean$/i.test(type)) {
    return value === 'true';
  }
  return value && /\b(byte|short|int|integer|long|float|double|Big\w+)$/i.test(type) ? Number(value) : value;
}

export function toPair(name: string, read: () => unknown): Pair {
  try {
    return { '.type': NAME_VALUE_PAIR, name, value: read() };
  } catch (error) {
    warnOnce('zux', 'model', `${name}: ${describeFailure(error)}`);
    return { '.type': NAME_VALUE_PAIR, name, value: toException(error), '.exception': true };
  }
}

/** What the Java side answers when something has gone wrong. */
export function toException(error: unknown): object {
  const message = error instanceof Error ? error.message : String(error);
  return { '.type': 'java.lang.RuntimeException', '.exception': true, severity: 'error', message };
}

/** What has failed and, if that is the feature's own model, in which line. */
export function describeFailure(error: unknown): string {
  const [place] = /^.*model\.js:\d+.*$/m.exec((error as Error | null)?.stack ?? '') ?? [];
  return place ? `${error} ${place.trim()}` : String(error);
}
