import { isNull } from '../el/null-value';
import { PartialRecord } from '../el/partial-record';

type Members = Record<string, unknown>;

/**
 * Whether the record that the model has sent is another one than the former, and not just the same again with other
 * members. Both are known by their `id`; without one, and as long as it is new, by their texts, since figures are worked out
 * anew all the time. One text may be all that tells two people apart, and what is typed for one mustn't reach the other.
 */
export function isAnotherRecord(former: unknown, now: unknown): boolean {
  if (!isRecord(former) || !isRecord(now)) {
    return isRecord(former) ? isNull(now) : isRecord(now) && isNull(former);
  }
  if ('id' in now && !isNull(former.id ?? null)) {
    return String(former.id) !== String(now.id);
  }
  const texts = Object.keys(former).filter((name) => !name.startsWith('.') && isText(former[name]));
  // Of a record that was never sent as a whole, what is known may say nothing about which one it is.
  return texts.length > 0
    ? texts.some((name) => former[name] !== now[name])
    : former instanceof PartialRecord;
}

function isRecord(value: unknown): value is Members {
  return typeof value === 'object' && !Array.isArray(value) && !isNull(value) && !(value instanceof Date);
}

function isText(value: unknown): value is string {
  return typeof value === 'string' && /^\D/.test(value);
}
