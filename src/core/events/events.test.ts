import { beforeEach, describe, expect, it, vi } from 'vitest';
import {
  addBatchDataChangeListener,
  addDataChangeListeners,
  addVariable,
  getLocalValue,
  notifyErrorHandlers,
  processDataChangeEvent,
  removeBatchDataChangeListener,
  removeDataChangeListeners,
  resetContext,
  setContextInstance,
  TreeNode,
} from '..';
import { getContextFreeExpression } from '../el/terms';
import { useJava } from '../java.fixture';
import { purgeCache } from './purge-cache';
import { arraySimulatedErrors } from './reply-errors';

useJava();
const batch = vi.fn();
const row = (name: string) => ({ name });
const rowsPath = 'bindings.emp.collectionModel.treeNodeBindings.providers';

beforeEach(() => {
  resetContext();
  batch.mockReset();
  addBatchDataChangeListener(batch);
  addBatchDataChangeListener(batch);
});

describe('a data change event', () => {
  it('brings values, and tells each listener for each of its expressions', () => {
    const heard: string[] = [];
    // Two functions of the same code count as one.
    for (const expression of ['#{bindings.a}', '#{bindings.a + 1}', '#{bindings.a}']) {
      addDataChangeListeners(expression, (id) => heard.push(`first ${id}`));
      addDataChangeListeners(expression, (id) => heard.push(`second ${id}`));
    }
    processDataChangeEvent({ variableChanges: { 'bindings.a': 1 } });
    expect(getLocalValue('#{bindings.a}')).toBe(1);
    const ids = ['#{bindings.a}', '#{bindings.a + 1}'];
    expect(heard).toEqual([...ids.map((id) => `first ${id}`), ...ids.map((id) => `second ${id}`)]);
    expect(batch).toHaveBeenCalledExactlyOnceWith(['bindings.a'], {});

    heard.length = 0;
    removeDataChangeListeners('#{bindings.a}');
    processDataChangeEvent({ variableChanges: { 'bindings.a': 2 } });
    expect(heard).toEqual(['first #{bindings.a + 1}', 'second #{bindings.a + 1}']);
  });

  it('brings the other values when one of them has no place', () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => {});
    processDataChangeEvent({ variableChanges: { 'bindings.last-login': 'x', 'bindings.n': 'new' } });
    expect(getLocalValue('#{bindings.n}')).toBe('new');
    expect(log).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('bindings.last-login'));
    log.mockRestore();
  });

  it('brings what an index leads to that has changed with it', () => {
    addVariable('shop', { tab: 'a', tabs: { a: 'Apples', b: 'Beans' } });
    processDataChangeEvent({ variableChanges: { 'shop.tabs[shop.tab]': 'Beets', 'shop.tab': 'b' } });
    expect(getLocalValue('#{shop.tabs}')).toEqual({ a: 'Apples', b: 'Beets' });
  });

  it('changes rows one by one, and goes on behind a collection that is not cached', () => {
    const providers = { 1: row('Ann'), 2: row('Bob'), 3: row('Cid') };
    const model = {
      '.type': 'x.TreeBindings',
      id: 'bindings.emp',
      treeNodeBindings: { keys: ['1'], providers },
    };
    const boss = { id: 1 };
    processDataChangeEvent({
      variableChanges: { 'bindings.emp.collectionModel': model, 'bindings.boss': boss },
    });
    // Records have no details.
    expect(batch).toHaveBeenLastCalledWith(['bindings.emp.collectionModel', 'bindings.boss'], {
      'bindings.emp.collectionModel': { itemized: false },
    });
    processDataChangeEvent({
      providerChanges: {
        'bindings.unknown': { providers: { create: { 1: row('x') } } },
        'bindings.emp': {
          providers: {
            create: { 4: row('Dan') },
            update: { 1: row('Amy') },
            dirty: { 2: 1 },
            remove: { 3: 1 },
          },
        },
      },
    });
    expect(model.treeNodeBindings).toEqual({ keys: ['1'], providers: { 1: row('Amy'), 4: row('Dan') } });
    const details = {
      itemized: true,
      created: [{ key: '4' }],
      updated: ['1'],
      deleted: ['3'],
      dirtied: ['2'],
    };
    expect(batch).toHaveBeenLastCalledWith(['bindings.emp.collectionModel'], {
      'bindings.emp.collectionModel': details,
    });
  });

  it.each([null, { '.null': true }])(
    'takes %j for what has no changes, and for keys not sent yet',
    (none) => {
      const treeNodeBindings = { keys: none, providers: none };
      addVariable('shop', { orders: { collectionModel: { '.type': 'TreeBindings', treeNodeBindings } } });
      const change = (rows: object | null) =>
        processDataChangeEvent({
          variableChanges: none,
          providerChanges: {
            'shop.none': none,
            'shop.others': { providers: none },
            'shop.orders': { columnAttributes: none, providers: rows as Record<string, null> },
          },
        });
      change({ create: { 7: row('Ann') }, update: none, dirty: none, remove: none });
      expect(treeNodeBindings).toEqual({ keys: [], providers: { 7: row('Ann') } });
      const [[names, details]] = batch.mock.calls;
      expect([names, details['shop.orders.collectionModel'].created]).toEqual([
        ['shop.orders.collectionModel'],
        [{ key: '7' }],
      ]);
      // Scripts ask it as any record.
      expect(details.hasOwnProperty).toBeTypeOf('function');

      purgeCache(none, none);
      purgeCache(none, [none, { name: 'shop.orders' }] as { name: string }[]);
      expect(getLocalValue('#{shop.orders}')).toBeUndefined();
    },
  );

  it('reaches the listener of a row under either spelling of its key, and names its short form', () => {
    const listener = vi.fn();
    const treeNodeBindings = { keys: ["O'Hara"], providers: {} };
    addVariable('row', new TreeNode({ id: 'bindings.emp', treeNodeBindings }, 0));
    addDataChangeListeners('#{row.name}', listener);
    // Rows get a short name when one of their expressions is written for the Java side.
    getContextFreeExpression('#{row.name}');
    const term = `${rowsPath}["O\\'Hara"].name`;
    processDataChangeEvent({ variableChanges: { [term]: 'Ann' } });
    expect(listener).toHaveBeenCalledExactlyOnceWith('#{row.name}');
    expect(batch).toHaveBeenCalledExactlyOnceWith([term, '_0.name'], {});
    expect(getLocalValue(`#{${rowsPath}['O\\'Hara'].name}`)).toBe('Ann');
  });
});

it('keeps listeners under "bindings" with the instance they were made in', () => {
  const listener = vi.fn();
  const change = () => processDataChangeEvent({ variableChanges: { 'bindings.a': 1 } });
  setContextInstance('page', 'a', false, false);
  addDataChangeListeners('#{bindings.a}', listener);
  setContextInstance('page', 'b', false, false);
  change();
  expect(listener).not.toHaveBeenCalled();
  setContextInstance('page', 'a', false, false);
  change();
  expect(listener).toHaveBeenCalledOnce();
  resetContext();
  change();
  expect(listener).toHaveBeenCalledOnce();
});

it('goes on when a listener fails', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const fail = () => {
    throw new Error('bad listener');
  };
  removeBatchDataChangeListener(batch);
  addBatchDataChangeListener(fail);
  addBatchDataChangeListener(batch);
  addDataChangeListeners('#{bindings.a}', fail);
  processDataChangeEvent({ variableChanges: { 'bindings.a': 1 } });
  expect(batch).toHaveBeenCalledOnce();
  removeBatchDataChangeListener(fail);
  log.mockRestore();
});

it('forgets a purged value, however its name is written', () => {
  addVariable('bindings', { a: 1, b: { c: 2 }, d: 3 });
  purgeCache(null, [{ name: 'bindings.other.c' }, { name: 'bindings.a' }]);
  purgeCache(null, { result: [{ name: "#{bindings.b['c']}" }] });
  const values = ['a', 'b.c', 'd'].map((name) => getLocalValue(`#{bindings.${name}}`));
  expect(values).toEqual([undefined, undefined, 3]);
});

describe('errors', () => {
  it('are found in the replies to a batch', () => {
    const handler = vi.fn();
    qiv.vq.internal.errorHandlers = [handler];
    const bad = { '.type': 'x.NameValuePair', '.exception': true, name: '#{a}', value: 'bad' };
    const exception = { '.type': 'java.io.IOException' };
    arraySimulatedErrors('request', [
      [bad],
      bad,
      [],
      null,
      exception,
      { '.deferred': true, '.exception': true },
    ]);
    expect(handler.mock.calls).toEqual([
      ['#{a}', 'bad'],
      ['#{a}', 'bad'],
      ['request', exception],
    ]);
    qiv.vq.internal.errorHandlers = [qiv.vq.internal.logError];
  });

  it('are logged without the values that were sent', () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => {});
    const params = [[{ name: '#{bindings.password}', value: 'secret' }], 'secret'];
    const error = { '.type': 'java.lang.IllegalArgumentException', message: 'secret is too short' };
    notifyErrorHandlers({ classname: 'x.Model', method: 'setValue', params }, error);
    const line = String(log.mock.calls[0]);
    expect(line).toContain('x.Model:setValue(#{bindings.password}),java.lang.IllegalArgumentException');
    expect(line).not.toContain('secret');
    log.mockRestore();
  });
});
