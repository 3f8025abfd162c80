import { getPlainRows, getRowsAround } from '../rows/plain-rows';
import type { StampKey } from '../types';
import { getPageRootNode, isOfPage, visitOnPage } from './page-root';
import type { ZuxNode } from './zux-node';

/** What a component is known by. It can be kept when the page has gone. */
export interface NodePlace extends Pick<ZuxNode, 'tag' | 'key' | 'attr'> {
  readonly parent: NodePlace | null;
}

/** Whether the node stands for the same thing as the other one, which may have been made for an earlier state. */
export function isSuccessor(node: ZuxNode, former: ZuxNode): boolean {
  if (node === former || node.tag !== former.tag || !node.parent || !former.parent) {
    return node === former;
  }
  return isSuccessor(node.parent, former.parent) && String(findKey(former, node.parent)) === String(node.key);
}

/**
 * Rows that change get new nodes, maybe while the finger is still on one of them: what it does counts for the
 * component that stands there now. Null when there is none.
 */
export function findOnPage(node: ZuxNode): ZuxNode | null {
  const found = isOfPage(node) ? findAt(node) : null;
  // What has been drawn and isn't any more has left the page.
  return node.element && !found?.getElement() ? null : found;
}

/** The same for a place that has been kept, maybe since the page was there before. */
export function findAt(place: NodePlace): ZuxNode | null {
  const { parent, tag } = place;
  if (!parent) {
    return getPageRootNode();
  }
  const present = findAt(parent);
  const presentKey = present && findKey(place, present);
  if (!present || presentKey === undefined) {
    return null;
  }
  const siblings = [present.getChildren(null, presentKey), ...present.getFacets(presentKey).values()].flat();
  return siblings.find((sibling) => sibling.tag === tag) ?? null;
}

/** Holds on to no elements and children. */
export function copyPlace(node: NodePlace): NodePlace {
  const { parent, tag, key } = node;
  return {
    parent: parent && copyPlace(parent),
    tag,
    key,
    attr: new Map([['_plainRows', getPlainRows(node)]]),
  };
}

export function isInRow({ key, parent }: ZuxNode): boolean {
  return key !== null || (parent !== null && isInRow(parent));
}

/** The key that the node's row has by now; undefined when the row has left the page or the model. */
export function findStampKey(node: ZuxNode): StampKey | undefined {
  const present = findOnPage(node);
  return present && visitOnPage(present, () => {}) ? present.key : undefined;
}

/** Whether its row is known by its place only, to which another one may have come. */
export function isInPlainRow({ key, parent }: ZuxNode): boolean {
  return typeof key === 'number' && getPlainRows(parent) !== undefined;
}

export function isWithinPlainRow(node: ZuxNode): boolean {
  return isInPlainRow(node) || (node.parent !== null && isWithinPlainRow(node.parent));
}

/** The key that the node's row has under that parent; undefined when the row has gone. */
function findKey(place: NodePlace, present: ZuxNode): StampKey | undefined {
  const { key } = place;
  const [former, now] = [getRowsAround(place), getPlainRows(present)];
  return typeof key === 'number' && former && now ? (former.find(key, now) ?? undefined) : key;
}
