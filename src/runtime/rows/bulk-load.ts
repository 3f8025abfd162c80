import type { TreeNodeIterator } from '../../core';

type Callback = (request: unknown, error: unknown) => void;

/** Fetches row sets until all rows from `start` up to `max`, or all there are with -1, are cached. */
export function bulkLoadProviders(
  cursor: TreeNodeIterator,
  start: number,
  max: number,
  success: Callback,
  failure: Callback,
): void {
  const { keys, providers } = cursor.getTreeNodeBindings();
  const end = max === -1 ? keys.length : Math.min(max, keys.length);
  let missing = Math.max(start, 0);
  while (missing < end && providers[keys[missing]] !== undefined) {
    missing++;
  }
  if (missing >= end) {
    try {
      success(null, null);
    } catch (error) {
      failure(error, null);
    }
    return;
  }
  cursor.setCurrentIndex(missing);
  cursor.nextSet((request) => {
    if (cursor.getTreeNodeBindings().providers[keys[missing]] === undefined) {
      // Asking again would give the same answer, and so on without end.
      failure(request, new Error(`row ${keys[missing]} of ${cursor.id} didn't come`));
    } else {
      bulkLoadProviders(cursor, missing, end, success, failure);
    }
  }, failure);
}

export function isFiniteNumber(value: unknown): boolean {
  return Number.isFinite(Number.parseFloat(String(value)));
}
