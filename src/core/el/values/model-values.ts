import type { Names } from '../names';
import { isNull } from '../null-value';
import { PartialRecord } from '../partial-record';
import { findMember } from '../path-end';

/** What is cached under these names. */
export function readAt(names: Names): unknown {
  return names.reduce<unknown>(readMember, null);
}

/**
 * Writes what the model says. There may be no place for it: a null has no members, and a list ends where it ends. When
 * the model says more than the cache knows of these, `makesPlace` puts it there all the same.
 */
export function writeAt(names: Names, value: unknown, makesPlace = false): void {
  const { context } = qiv.vq.internal;
  const resolver = context.getELResolver();
  let holder: unknown = null;
  for (const [index, name] of names.entries()) {
    if (index > 0 && !hasPlace(holder, name, makesPlace)) {
      return;
    }
    if (index === names.length - 1) {
      resolver.setValue(context, holder, name, value);
      return;
    }
    let member = readMember(holder, name, index);
    if (member === undefined || (makesPlace && isNull(member))) {
      member = new PartialRecord();
      resolver.setValue(context, holder, name, member);
    }
    holder = member;
  }
}

function readMember(holder: unknown, name: string, index: number): unknown {
  const isMissing = index > 0 && (holder === undefined || isNull(holder));
  return isMissing ? undefined : findMember(qiv.vq.internal.context, holder, name);
}

function hasPlace(holder: unknown, name: string, makesPlace: boolean): boolean {
  return (
    typeof holder === 'object' &&
    !isNull(holder) &&
    (makesPlace || !Array.isArray(holder) || Number(name) < holder.length)
  );
}
