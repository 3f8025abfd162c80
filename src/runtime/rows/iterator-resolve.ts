import { describeError, type TreeNode, type TreeNodeIterator } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { Deferred, type Result } from '../../platform/dom';
import { runInTurn, runStep } from '../util/run-in-turn';

type RowStep = (row: TreeNode, index: number) => unknown;

/** Runs a step for each row from the first one on, fetching those that aren't cached. */
export function iteratorResolve(
  cursor: TreeNodeIterator,
  step: RowStep,
  limit = Number.POSITIVE_INFINITY,
): Result<unknown[]> {
  cursor.setCurrentIndex(-1);
  return runInTurn((count) => (count < limit && cursor.hasNext() ? () => runForNext(cursor, step) : null));
}

function runForNext(cursor: TreeNodeIterator, step: RowStep): Result<unknown> {
  const done = new Deferred<unknown>();
  cursor.next(
    (_request, [{ value: row }]) => {
      runStep(() => step(row as TreeNode, cursor.getCurrentIndex()))
        .done((value) => done.resolve(value))
        .fail((...reasons) => done.reject(...reasons));
    },
    (_request, error) => {
      const key = 'MSG_ITERATOR_FIRST_NEXT_ERROR';
      logInfoResource('ZUXInfoBundle', level.SEVERE, 'resolveNext', key, cursor.id, describeError(error));
      done.reject(error);
    },
  );
  return done;
}
