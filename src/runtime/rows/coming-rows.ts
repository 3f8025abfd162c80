import type { ZuxNode } from '../tree/zux-node';
import { type StampKey, ZuxNodeStates } from '../types';

/** By component, the keys of rows that have come to it on the page. Each is shown together with the rows in it. */
const comingRows = new WeakMap<ZuxNode, Set<string>>();

export function noteComing(node: ZuxNode, key: StampKey): void {
  comingRows.set(node, (comingRows.get(node) ?? new Set()).add(String(key)));
}

/** Whether what is in the row is yet to come as well. */
export function isComing(node: ZuxNode, key: StampKey): boolean {
  const keys = comingRows.get(node);
  if (!keys?.has(String(key))) {
    return false;
  }
  const isWaiting = isUnfinished(node, key);
  if (!isWaiting) {
    keys.delete(String(key));
  }
  return isWaiting;
}

/** Whether nodes of the row are yet to be brought to life. */
export function isUnfinished(node: ZuxNode, key: StampKey): boolean {
  return node.childNodes.ofRow(key).some(lacksNodes);
}

function lacksNodes({ state, childNodes }: ZuxNode): boolean {
  let isWaiting = state === ZuxNodeStates.INITIAL;
  childNodes.forEach((child) => {
    isWaiting ||= lacksNodes(child);
  });
  return isWaiting;
}
