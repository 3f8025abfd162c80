import type { ZuxNode } from './zux-node';

/** The number of each row key among those that get the same id segment. */
const numbers = new WeakMap<ZuxNode, Map<string, Map<string, number>>>();

/** The node's id, which is also that of its element: the tag's, behind those of the rows it stands in. */
export function createUniqueId(node: ZuxNode): string {
  // As it is written: an expression has no value yet, and the id must not change with it.
  const own = node.tag.getAttribute('id') as string;
  const { parent, key } = node;
  if (!parent) {
    return own;
  }
  const above = String(parent.id);
  return key === null
    ? above.slice(0, above.lastIndexOf(':') + 1) + own
    : `${above}:${segmentOf(parent, String(key))}:${own}`;
}

/** Different keys may give the same text once their special characters are replaced; the later ones get a number. */
function segmentOf(parent: ZuxNode, key: string): string {
  if (!/[^\w.-]|\._\./.test(key)) {
    return key;
  }
  const segment = key.replace(/[^\w.-]/g, '._.');
  const segments = numbers.get(parent) ?? new Map<string, Map<string, number>>();
  numbers.set(parent, segments);
  const keys = segments.get(segment) ?? new Map<string, number>();
  segments.set(segment, keys);
  const number = keys.get(key) ?? keys.size;
  keys.set(key, number);
  return number === 0 ? segment : `${segment}~${number}`;
}
