import { askWhenBack, isOutOfReach, type TreeNodeIterator } from '../../core';
import { runWhenFree } from '../update/critical-section';
import { completePageBuild } from '../update/data-change-listener';

type Callback = (request: unknown, error: unknown) => void;

/**
 * Fetches row sets until all rows from `start` up to `max`, or all there are with -1, are cached. When rows have come
 * or gone, it first asks which ones there are.
 */
export function bulkLoadProviders(
  cursor: TreeNodeIterator,
  start: number,
  max: number,
  success: Callback,
  failure: Callback,
): void {
  const fail: Callback = (request, error) => {
    failure(request, error);
    // Without these rows the page has nothing more to wait for.
    runWhenFree(completePageBuild);
  };
  const load = () => bulkLoadProviders(cursor, start, max, success, failure);
  if (isOutOfReach(cursor.id)) {
    askWhenBack(load);
    return;
  }
  const change = cursor.getChangeOfKeys();
  if (change !== undefined) {
    cursor.getKeys((request) => {
      if (cursor.getChangeOfKeys() === change) {
        fail(request, new Error(`the keys of ${cursor.id} didn't come`));
      } else {
        load();
      }
    }, fail);
    return;
  }
  const { keys } = cursor.getTreeNodeBindings();
  const end = max === -1 ? keys.length : Math.min(max, keys.length);
  const first = Math.max(start, 0);
  const missing = first + cursor.getCachedRowCount(first);
  if (missing >= end) {
    try {
      success(null, null);
    } catch (error) {
      fail(error, null);
    }
    return;
  }
  const key = keys[missing];
  cursor.setCurrentIndex(missing);
  cursor.nextSet((request) => {
    // The row may be gone by now, and others in its place.
    const isExpected =
      cursor.getChangeOfKeys() === undefined && cursor.getTreeNodeBindings().keys[missing] === key;
    if (isExpected && cursor.getCachedRowCount(missing) === 0) {
      // Asking again would give the same answer, and so on without end.
      fail(request, new Error(`row ${key} of ${cursor.id} didn't come`));
    } else {
      bulkLoadProviders(cursor, missing, end, success, failure);
    }
  }, fail);
}

export function isFiniteNumber(value: unknown): boolean {
  return Number.isFinite(Number.parseFloat(String(value)));
}
