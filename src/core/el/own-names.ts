import type { Names } from './names';
import { keyOf } from './spelling';

/** What scripts have set on the page alone: the model doesn't know it, and no method changes it. */
const own = new Set<string>();

export function noteOwn(names: Names | undefined): void {
  if (names) {
    own.add(keyOf(names));
  }
}

/** Whether scripts have set the value, or what it stands in. */
export function isOwn(names: Names): boolean {
  const key = keyOf(names);
  return [...own].some((known) => key.startsWith(known));
}

/** What scripts have set in the value. */
export function findOwnIn(names: Names): Names[] {
  const key = keyOf(names);
  return [...own].filter((known) => known.startsWith(key)).map((known) => JSON.parse(`${known}]`));
}
