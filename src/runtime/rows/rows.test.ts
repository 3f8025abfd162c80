import { beforeEach, expect, it, vi } from 'vitest';
import { addVariable, resetContext, type TreeNode, TreeNodeIterator } from '../../core';
import { useJava } from '../../core/java.fixture';
import { Deferred } from '../../platform/dom';
import { bulkLoadProviders, createIterator, iteratorResolve, serialResolve } from '..';

const calls = useJava();

/** A cursor over rows "k0", "k1" ... of which the first ones are cached. */
function cursor(total: number, cached: number, holder = ''): TreeNodeIterator {
  const keys = Array.from({ length: total }, (_, i) => `k${i}`);
  const providers = Object.fromEntries(keys.slice(0, cached).map((key, i) => [key, { n: i }]));
  const model = { '.type': 'TreeBindings', id: `${holder}list`, treeNodeBindings: { keys, providers } };
  addVariable('list', { collectionModel: model });
  addVariable('bindings', { list: { collectionModel: model } });
  return new TreeNodeIterator(model, 0);
}

const rows = (from: number, to: number) =>
  Object.fromEntries(Array.from({ length: to - from }, (_, i) => [`k${from + i}`, { n: from + i }]));

beforeEach(() => {
  qiv.vq.internal.zux.errorHandlerImpl = vi.fn();
});

it('walks a list and the cached rows of a collection alike', () => {
  for (const [rowsOf, total, keys] of [
    [['a', 'b', 'c'], 3, [0, 1, 2]],
    [cursor(5, 3), 5, ['k0', 'k1', 'k2']],
    [cursor(1, 1), 1, ['k0']],
    [[], 0, []],
  ] as const) {
    const iterator = createIterator(rowsOf);
    expect([iterator.getRowKey(), iterator.getTotalCount(), iterator.getAvailableCount()]).toEqual([
      null,
      total,
      keys.length,
    ]);
    const met: unknown[] = [];
    while (iterator.hasNext()) {
      iterator.next();
      met.push(iterator.getRowKey());
    }
    expect(met).toEqual(keys);
  }
});

it('goes on after the row that it was set to', () => {
  const iterator = createIterator(cursor(4, 4));
  expect(iterator.setCurrentRowKey('k1')).toBe(true);
  iterator.next();
  expect(iterator.getRowKey()).toBe('k2');
  iterator.setCurrentIndex(-1);
  iterator.next();
  expect(iterator.getRowKey()).toBe('k0');
  expect(createIterator(['x', 'y']).setCurrentRowKey('1')).toBe(true);
});

it('fetches row sets until enough is cached', () => {
  const [success, failure] = [vi.fn(), vi.fn()];
  bulkLoadProviders(cursor(100, 25), 0, 60, success, failure);
  calls[0].succeed(rows(25, 50));
  expect(success).not.toHaveBeenCalled();
  calls[1].succeed(rows(50, 75));
  expect(success).toHaveBeenCalledWith(null, null);
  expect(calls.map(({ params }) => params[2])).toEqual(['k25', 'k50']);
  expect(failure).not.toHaveBeenCalled();
});

it('fetches no more rows for a page that the user has left', () => {
  const [success, failure] = [vi.fn(), vi.fn()];
  bulkLoadProviders(cursor(100, 25, 'bindings.'), 0, -1, success, failure);
  const [first] = calls;
  resetContext();
  first.succeed(rows(25, 50));
  expect([success.mock.calls.length, failure.mock.calls.length]).toEqual([0, 1]);
  expect(calls.map(({ method }) => method)).toEqual(['fetchSetRelativeTo', 'setContext']);
});

it('fetches rows that are cached as null', () => {
  const list = cursor(3, 3);
  Object.assign(list.treeNodeBindings.providers, { k1: null });
  const success = vi.fn();
  bulkLoadProviders(list, 0, -1, success, vi.fn());
  calls[0].succeed(rows(1, 3));
  expect(success).toHaveBeenCalledOnce();
});

it('gives up when a row set brings nothing new', () => {
  const [success, failure] = [vi.fn(), vi.fn()];
  bulkLoadProviders(cursor(3, 1), 0, -1, success, failure);
  calls[0].succeed({});
  expect(failure).toHaveBeenCalledOnce();
  expect(calls).toHaveLength(1);
});

it('gives up when the collection itself has gone meanwhile', () => {
  const failure = vi.fn();
  bulkLoadProviders(cursor(3, 1), 0, -1, vi.fn(), failure);
  addVariable('list', null);
  calls[0].succeed(rows(1, 2));
  expect([failure.mock.calls.length, calls.length]).toEqual([1, 1]);
});

it('runs a step for each row, however many answer at once', () => {
  const many = cursor(20_000, 20_000);
  const done = vi.fn();
  iteratorResolve(many, (row: TreeNode) => row.rowKey()).done(done);
  expect(done.mock.calls[0][0]).toHaveLength(20_000);

  const failed = vi.fn();
  iteratorResolve(cursor(2, 1), () => 1).fail(failed);
  calls[0].fail('no connection');
  expect(failed).toHaveBeenCalledOnce();
});

it('ends when a step throws after one that took time', () => {
  for (const items of [[1, 2], cursor(2, 2)]) {
    const slow = new Deferred();
    const failed = vi.fn();
    serialResolve<unknown>(items, (_item, index) => {
      if (index === 1) {
        throw new Error('no such step');
      }
      return slow;
    }).fail(failed);
    slow.resolve();
    expect(failed).toHaveBeenCalledWith(new Error('no such step'));
  }
  expect(qiv.vq.internal.zux.errorHandlerImpl).toHaveBeenCalledTimes(2);
});
