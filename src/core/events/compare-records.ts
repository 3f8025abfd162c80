import { isNull } from '../el/null-value';
import { PartialRecord } from '../el/partial-record';

type Members = Record<string, unknown>;

/**
 * What the record that the model has sent is to the former one: the same again, with other members at most, or another.
 * Both are known by their `id`. Without one, and as long as it is new, a record stays the same with most of its texts,
 * since figures are worked out anew all the time; of a name and a state, the name decides, which comes first. One that is
 * only unlike may be the same after all.
 */
export function compareRecords(former: unknown, now: unknown): 'same' | 'another' | 'unlike' {
  if (!isRecord(former) || !isRecord(now)) {
    const hasGone = isRecord(former) && isNull(now);
    const hasCome = isNull(former) && isRecord(now);
    return hasGone || hasCome ? 'another' : 'same';
  }
  if ('id' in now && !isNull(former.id ?? null)) {
    return String(former.id) === String(now.id) ? 'same' : 'another';
  }
  const texts = Object.keys(former).filter((name) => !name.startsWith('.') && isText(former[name]));
  if (texts.length === 0) {
    // Of a record that was never sent as a whole, what is known may say nothing about which one it is.
    return former instanceof PartialRecord ? 'unlike' : 'same';
  }
  const kept = texts.filter((name) => former[name] === now[name]);
  const surplus = kept.length * 2 - texts.length;
  return surplus > 0 || (surplus === 0 && kept[0] === texts[0]) ? 'same' : 'unlike';
}

function isRecord(value: unknown): value is Members {
  return typeof value === 'object' && !Array.isArray(value) && !isNull(value) && !(value instanceof Date);
}

function isText(value: unknown): value is string {
  return typeof value === 'string' && /^\D/.test(value);
}
