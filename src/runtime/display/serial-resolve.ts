import { type TreeNode, TreeNodeIterator } from '../../core';
import { level, logInfoResource } from '../../core/base';
import type { Result } from '../../platform/dom';
import { iteratorResolve } from '../rows/iterator-resolve';
import { runInTurn } from '../util/run-in-turn';

/** Runs a step for each item or row, one after another, and resolves with what the steps gave. */
export function serialResolve<Item = TreeNode>(
  items: ArrayLike<Item> | TreeNodeIterator,
  step: (item: Item, index: number) => unknown,
): Result<unknown[]> {
  if (items instanceof TreeNodeIterator) {
    return iteratorResolve(items, step as (row: unknown, index: number) => unknown);
  }
  const list = items;
  let current = 0;
  return runInTurn((index) => {
    current = index;
    return index < list.length ? () => step(list[index], index) : null;
  }).fail(() => {
    const key = 'MSG_SERIAL_RESOLVE_DEFERRED_REJECTED';
    logInfoResource('ZUXInfoBundle', level.SEVERE, 'resolveAndNext', key, current);
  });
}
