import { askWhenBack, getLocalValue, isOutOfReach, type TreeNodeIterator, watchPath } from '../../core';
import { runWhenFree } from '../update/critical-section';
import { completePageBuild } from '../update/data-change-listener';

type Callback = (request: unknown, error: unknown) => void;

/** What loading ends with when the rows were for a page that the user has left. */
export const PAGE_LEFT = new Error('The page has been left.');
/** And when the collection stands in a record that has come anew meanwhile, without it. */
export const COME_ANEW = new Error('The collection is to be read again.');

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
  const isWanted = watchPath(cursor.id);
  const isCached = () => Boolean(getLocalValue(`#{${cursor.id}.collectionModel}`));
  const wasCached = isCached();
  const fail: Callback = (request, error) => {
    if (!isWanted()) {
      failure(request, PAGE_LEFT);
      return;
    }
    failure(request, error);
    // Without these rows the page has nothing more to wait for.
    runWhenFree(completePageBuild);
  };
  const load = (from: number, to: number): void => {
    if (!isWanted()) {
      fail(null, null);
      return;
    }
    if (isOutOfReach(cursor.id)) {
      askWhenBack(() => load(from, to));
      return;
    }
    if (wasCached && !isCached()) {
      fail(null, COME_ANEW);
      return;
    }
    const change = cursor.getChangeOfKeys();
    if (change !== undefined) {
      cursor.getKeys((request) => {
        if (isCached() && cursor.getChangeOfKeys() === change) {
          fail(request, new Error(`the keys of ${cursor.id} didn't come`));
        } else {
          load(from, to);
        }
      }, fail);
      return;
    }
    const { keys } = cursor.getTreeNodeBindings();
    const end = to === -1 ? keys.length : Math.min(to, keys.length);
    const missing = from + cursor.getCachedRowCount(from);
    if (missing >= end) {
      try {
        success(null, null);
      } catch (error) {
        fail(error, null);
      }
      return;
    }
    if (!wasCached) {
      fail(null, new Error(`${cursor.id} isn't cached`));
      return;
    }
    const key = keys[missing];
    cursor.setCurrentIndex(missing);
    cursor.nextSet((request) => {
      // The row may be gone by now, and others in its place.
      const isExpected =
        isCached() &&
        cursor.getChangeOfKeys() === undefined &&
        cursor.getTreeNodeBindings().keys[missing] === key;
      if (isExpected && cursor.getCachedRowCount(missing) === 0) {
        // Asking again would give the same answer, and so on without end.
        fail(request, new Error(`row ${key} of ${cursor.id} didn't come`));
      } else {
        load(missing, end);
      }
    }, fail);
  };
  load(Math.max(start, 0), max);
}
