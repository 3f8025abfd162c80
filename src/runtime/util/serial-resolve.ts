import { describeError, type TreeNode, TreeNodeIterator } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { Deferred, outcomeOf, type Result, replyTo, resultOf, run, type Work } from '../../platform/dom';

type Step<Item> = (item: Item, index: number) => unknown;

/**
 * Runs a step for each item or row, one after another, and resolves with what the steps gave. The first one that is
 * rejected ends the run.
 */
export function serialResolve<Item = TreeNode>(
  items: ArrayLike<Item> | TreeNodeIterator,
  step: Step<Item>,
): Result<unknown[]> {
  return items instanceof TreeNodeIterator
    ? iteratorResolve(items, step as Step<unknown>)
    : run(resolveItems(items, step));
}

/** The same for each row from the first one on, fetching those that aren't cached. */
export function iteratorResolve(
  cursor: TreeNodeIterator,
  step: Step<TreeNode>,
  limit = Number.POSITIVE_INFINITY,
): Result<unknown[]> {
  return run(resolveRows(cursor, step, limit));
}

function* resolveItems<Item>(items: ArrayLike<Item>, step: Step<Item>): Work<unknown[]> {
  const values: unknown[] = [];
  for (let index = 0; index < items.length; index++) {
    try {
      values.push(yield* outcomeOf(runStep(() => step(items[index], index))));
    } catch (error) {
      logSevere('resolveAndNext', 'MSG_SERIAL_RESOLVE_DEFERRED_REJECTED', index);
      throw error;
    }
  }
  return values;
}

function* resolveRows(cursor: TreeNodeIterator, step: Step<TreeNode>, limit: number): Work<unknown[]> {
  const values: unknown[] = [];
  cursor.setCurrentIndex(-1);
  while (values.length < limit && cursor.hasNext()) {
    const row = yield* fetchNext(cursor);
    values.push(yield* outcomeOf(runStep(() => step(row, cursor.getCurrentIndex()))));
  }
  return values;
}

function* fetchNext(cursor: TreeNodeIterator): Work<TreeNode> {
  try {
    const [{ value: row }] = yield* replyTo<{ value: unknown }[]>((...callbacks) =>
      cursor.next(...callbacks),
    );
    return row as TreeNode;
  } catch (error) {
    logSevere('resolveNext', 'MSG_ITERATOR_FIRST_NEXT_ERROR', cursor.id, describeError(error));
    throw error;
  }
}

function logSevere(method: string, key: string, ...args: unknown[]): void {
  logInfoResource('ZUXInfoBundle', level.SEVERE, method, key, ...args);
}

/** A step that throws counts as rejected: whoever waits for it mustn't wait for ever. */
export function runStep(step: () => unknown): Result<unknown> {
  try {
    return resultOf(step());
  } catch (error) {
    qiv.vq.internal.zux.errorHandlerImpl(null, error);
    return new Deferred<unknown>().reject(error);
  }
}
