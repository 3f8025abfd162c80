import type { TreeNode, TreeNodeIterator } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { Deferred, type Result, resultOf } from '../../platform/dom';
import { runInTurn } from '../util/run-in-turn';

/** Runs a step for each row from the first one on, fetching those that aren't cached. */
export function iteratorResolve(
  cursor: TreeNodeIterator,
  step: (row: TreeNode, index: number) => unknown,
  limit = Number.POSITIVE_INFINITY,
): Result<unknown[]> {
  cursor.setCurrentIndex(-1);
  return runInTurn((count) => {
    if (count >= limit || !cursor.hasNext()) {
      return null;
    }
    const done = new Deferred<unknown>();
    cursor.next(
      (_request, [{ value: row }]) => {
        resultOf(step(row as TreeNode, cursor.getCurrentIndex()))
          .done((value) => done.resolve(value))
          .fail((...reasons) => done.reject(...reasons));
      },
      (_request, error) => {
        const key = 'MSG_ITERATOR_FIRST_NEXT_ERROR';
        logInfoResource('ZUXInfoBundle', level.SEVERE, 'resolveNext', key, cursor.id, error);
        done.reject(error);
      },
    );
    return done;
  });
}
