/**
 * The types of the values kept on elements, by key. Modules declare their own keys by merging:
 * `declare module '../../platform/dom/element-data' { interface ElementData { zuxNode: ZuxNode } }`.
 * Other keys hold values of unknown type.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface ElementData {}

type Value<Key extends string> = Key extends keyof ElementData ? ElementData[Key] : unknown;

type Name = `data:${string}`;

/** Members of the element itself: with thousands of elements a weak map costs more than drawing them. */
type Holder = Element & { [name: Name]: unknown };

/** Each name is joined once: the browser's compiled code only takes the very string that it has met before. */
const names = new Map<string, Name>();

function nameOf(key: string): Name {
  let name = names.get(key);
  if (!name) {
    name = `data:${key}`;
    names.set(key, name);
  }
  return name;
}

/** A value kept on the element. It goes with the element, and a clone doesn't have it. */
export function getData<Key extends string>(element: Element, key: Key): Value<Key> | undefined {
  return (element as Holder)[nameOf(key)] as Value<Key> | undefined;
}

export function setData<Key extends string>(element: Element, key: Key, value: Value<Key>): void {
  (element as Holder)[nameOf(key)] = value;
}
