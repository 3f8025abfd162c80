import { isNoColor } from '../colors/find-color';
import { listRecords, readText } from '../plain-values';

type Tree = Record<string, unknown>;

/** What components write and read out, by its name in their data. */
const TEXTS = [
  'categories',
  'footnote',
  'name',
  'referenceObjectTitle',
  'shortDesc',
  'subtitle',
  'text',
  'title',
  'tooltip',
];

/** Lists of records in their data, where null stands for nothing. In other lists it keeps a place. */
const RECORDS = ['items', 'referenceObjects', 'sections', 'selection', 'thresholds'];

/**
 * A deep copy of options or data, null for what is no object. Objects of all kinds become plain ones, so that a date
 * loses its time.
 */
export function clone<Value extends object>(value: Value): Value;
export function clone(value: unknown): object | null;
export function clone(value: unknown): object | null {
  return _isDeepClonable(value) ? (copyMember(value) as object) : null;
}

/**
 * A component's own copy of its data. Its texts are texts there, also where the page has brought numbers. Colours that
 * nobody can read are left out, so that the next one in line counts.
 */
export function copyData<Data extends object>(data: Data, ...moreTexts: string[]): Data {
  return copyMember(data, new Set([...TEXTS, ...moreTexts])) as Data;
}

/** @param keepsOthers whether what is no plain record stays the object that it is */
function copyMember(value: unknown, texts?: Set<string>, keepsOthers = false): unknown {
  const copyNext = (member: unknown) =>
    keepsOthers && isOther(member) ? member : copyMember(member, texts, keepsOthers);
  if (Array.isArray(value)) {
    return value.map(copyNext);
  }
  if (!_isDeepClonable(value)) {
    return value;
  }
  const copy: Tree = {};
  // A record with a member named "toString" brings what makes a text of it all the same.
  const writer = Object.getOwnPropertyDescriptor(value, Symbol.toPrimitive);
  if (writer) {
    Object.defineProperty(copy, Symbol.toPrimitive, writer);
  }
  for (const key of getKeys(value)) {
    const member = value[key];
    if (texts?.has(key)) {
      copy[key] = key === 'categories' && Array.isArray(member) ? member.map(readText) : readText(member);
    } else if (!texts || !isNoColor(key, member)) {
      const isOfRecords = texts && Array.isArray(member) && RECORDS.includes(key);
      copy[key] = copyNext(isOfRecords ? listRecords(member) : member);
    }
  }
  return copy;
}

/** Whether it is made by a class, which may keep more in it than can be copied. */
function isOther(value: unknown): boolean {
  const type = _isDeepClonable(value) && !Array.isArray(value) && Object.getPrototypeOf(value);
  return !!type && !!Object.getPrototypeOf(type);
}

/**
 * Lays the source over a copy of the base, which serves for what the source doesn't name. Lists are replaced whole, and a
 * converter or another object of a class stays as it is.
 */
export function merge<Options extends object>(source: object | null | undefined, base: Options): Options;
export function merge(source?: object | null, base?: object | null): object;
export function merge(source?: object | null, base?: object | null): object {
  const [over, result] = [source, base].map((tree) =>
    _isDeepClonable(tree) ? (copyMember(tree, undefined, true) as object) : null,
  );
  if (over && result) {
    _copy(over, result);
  }
  return result ?? over ?? {};
}

/** Lays one tree over another in place. */
export function _copy(from: object, to: object): void {
  const [source, target] = [from as Tree, to as Tree];
  for (const key of getKeys(source)) {
    const value = source[key];
    // A name may be that of a member that all objects share, which must stay as it is.
    const under = Object.getOwnPropertyDescriptor(target, key)?.value;
    if (!under || !isTree(value)) {
      target[key] = value;
    } else if (isTree(under)) {
      _copy(value, under);
    } else if (Array.isArray(under)) {
      target[key] = value;
    }
  }
}

function isTree(value: unknown): value is Tree {
  return _isDeepClonable(value) && !Array.isArray(value);
}

export function _isDeepClonable(value: unknown): value is Tree {
  return typeof value === 'object' && !!value && !(value instanceof String) && !(value instanceof Number);
}

/** Inherited ones as well. A member "__proto__" can come out of JSON, and would change what an object is. */
function getKeys(tree: object): string[] {
  const keys: string[] = [];
  for (const key in tree) {
    if (key !== '__proto__') {
      keys.push(key);
    }
  }
  return keys;
}
