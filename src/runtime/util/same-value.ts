import { isNull } from '../../core';

/**
 * What a value holds, in a form to compare: the model brings its records anew each time, with their members in any order.
 * Names with a dot are its notes.
 */
export function contentOf(value: unknown): string | undefined {
  return JSON.stringify(value, (name, member) => {
    if (name.startsWith('.')) {
      return undefined;
    }
    if (isNull(member)) {
      return null;
    }
    const isRecord = typeof member === 'object' && !Array.isArray(member);
    // By the names alone: not every value can be a text.
    return isRecord
      ? Object.fromEntries(
          Object.keys(member)
            .sort()
            .map((key) => [key, member[key]]),
        )
      : member;
  });
}

export function isEqual(first: unknown, second: unknown): boolean {
  return first === second || contentOf(first) === contentOf(second);
}

/** The same, but a number and its text are the same too, and so are true and 1. */
export function isSameValue(first: unknown, second: unknown): boolean {
  const hasRecord = first instanceof Object || second instanceof Object;
  // biome-ignore lint/suspicious/noDoubleEquals: this is its rule; only the empty text isn't 0
  return isEqual(first, second) || (!hasRecord && first == second && (first === '') === (second === ''));
}
