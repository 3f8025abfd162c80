/*
 * Checks cursors, row variables and row paths against a small collection at `bindings.emp`, with a
 * fixture in place of the Java side. Before each test the context is reset, the recorded calls are
 * emptied and a new cursor is read by an expression. Requests land in `calls`, and a test answers
 * them by hand with `succeed`, so it decides what happens between question and answer. The later
 * tests make sure that keys, ids and members from data are not run as code or taken for
 * collections.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import {
  addVariable,
  type CollectionModel,
  commonSpelling,
  flushGetValueBatchRequest,
  getContextFreeExpression,
  getLocalValue,
  getTerms,
  openCollection,
  processDataChangeEvent,
  resetContext,
  setLocalValue,
  startGetValueBatchRequest,
  TreeNode,
  type TreeNodeIterator,
  tokenSubsitution,
} from '../..';
import { level } from '../../base';
import { pairs, useJava } from '../../java.fixture';
import { Performance } from '../../perf/logger';

const calls = useJava();
const PROVIDERS = 'bindings.emp.collectionModel.treeNodeBindings.providers';
let cursor: TreeNodeIterator;

/**
 * Replaces the whole `bindings` variable. A key without a provider stands for a row that is known
 * but not cached, such as K2 in the setup below.
 */
function showCollection(keys: string[], providers: Record<string, { name: string }>) {
  const treeNodeBindings = { keys, providers, columnBindings: { name: { label: 'Name' } } };
  const model = { '.type': 'TreeBindings', id: 'bindings.emp', treeNodeBindings };
  addVariable('bindings', { emp: { collectionModel: model } });
  return model;
}

beforeEach(() => {
  resetContext();
  // Emptied in place, since the fixture fills this same array and tests count on `calls[0]` being
  // their own first request.
  calls.length = 0;
  showCollection(['K1', 'K2', 'K3'], { K1: { name: 'Ann' }, K3: { name: 'Cid' } });
  cursor = getLocalValue('#{bindings.emp.collectionModel.iterator}') as TreeNodeIterator;
});

it('asks for a collection in a row of which only a written value is known', () => {
  const lines = `${PROVIDERS}["K1"].lines.collectionModel`;
  setLocalValue({ name: `#{${lines}.treeNodeBindings.providers["L1"].name}`, value: 'Pipe' }, () => {}, null);
  expect(getLocalValue(`#{${lines}.treeNodeBindings.providers["L1"].name}`)).toBe('Pipe');
  // Writing one name below the path doesn't make the collection count as known. It stays
  // undefined, so that it can still be asked for.
  expect(getLocalValue(`#{${lines}}`)).toBeUndefined();
});

it.each([
  ['a record', (rows: object) => rows],
  ['frozen', Object.freeze],
])('the rows can be read as a whole beside a cursor, also when they are %s', (_case, prepare) => {
  // A frozen record can't take K2 itself, yet after the answer both rows have to be found at the
  // same path.
  showCollection(['K1', 'K2'], prepare({ K1: { name: 'Ann' } }) as Record<string, { name: string }>);
  const rows = getLocalValue('#{bindings.emp.collectionModel.iterator}') as TreeNodeIterator;
  expect(rows.localFirst()?.getProvider()).toEqual({ name: 'Ann' });
  rows.fetch(1);
  calls[0].succeed({ K2: { name: 'Bob' } });
  expect(getLocalValue(`#{${PROVIDERS}}`)).toStrictEqual({ K1: { name: 'Ann' }, K2: { name: 'Bob' } });
  // One that isn't there is yet to be asked for.
  addVariable('key', 'K3');
  expect(getLocalValue(`#{${PROVIDERS}[key]}`)).toBeUndefined();
});

describe('a cursor', () => {
  it('moves over cached rows only', () => {
    // From 0 the count stops at the gap of K2, from 2 it finds K3, 3 lies behind the last row, and
    // a negative start counts nothing.
    expect([0, 2, 3, -1].map((start) => cursor.getCachedRowCount(start))).toEqual([1, 1, 0, 0]);
    expect(cursor.localFirst()?.rowKey()).toBe('K1');
    // K2 isn't cached, so the cursor goes back to where it was and still stands on K1.
    expect(cursor.localNext()).toBeUndefined();
    expect([cursor.getCurrentIndex(), cursor.getCurrentKey()]).toEqual([0, 'K1']);
    // An unknown key leaves the cursor in place; K3 then moves it to index 2, the last of three.
    expect(cursor.setCurrentRowKey('K9')).toBe(false);
    expect(cursor.setCurrentRowKey('K3')).toBe(true);
    expect([cursor.index, cursor.hasNext(), cursor.getCurrentRow()]).toEqual([2, false, { name: 'Cid' }]);
  });

  it('stands before the first row after a step past the end', () => {
    const failure = vi.fn();
    cursor.setCurrentIndex(2);
    // Index 3 is no row, so the cursor falls back to -1 and the failure callback runs at once,
    // without a key and without a request.
    cursor.next(undefined, failure);
    expect(failure).toHaveBeenCalledExactlyOnceWith(
      [{ name: undefined }],
      [{ name: undefined, value: undefined }],
    );
    // From -1 the next row is index 0, so there is one again.
    expect([cursor.index, cursor.hasNext()]).toEqual([-1, true]);
  });

  it('fetches a missing row, wherever it is moved meanwhile', () => {
    const success = vi.fn();
    cursor.fetch(1, success);
    expect(calls[0]).toMatchObject({ method: 'fetchSetRelativeTo', params: ['bindings.emp', 'next', 'K2'] });
    // The cursor leaves K2 while the request is open. The callback must still get K2, because its
    // index was fixed when the request was made.
    cursor.localFirst();
    calls[0].succeed({ K2: { name: 'Bob' } });
    const row = success.mock.calls[0][1][0].value as TreeNode;
    expect([row.rowKey(), row.getProvider()]).toEqual(['K2', { name: 'Bob' }]);
    // With K2 filled in there is no gap left, so all three rows count.
    expect(cursor.getCachedRowCount(0)).toBe(3);
  });

  it('times any number of requests that wait at the same time', () => {
    const log = vi.spyOn(Performance, 'logp');
    // Forty requests are open before the first is answered, so their timings overlap. None of them
    // may lead to a log entry of level SEVERE.
    for (let count = 0; count < 40; count++) cursor.nextSet();
    for (const call of calls) call.succeed({});
    expect(log.mock.calls.filter(([severity]) => severity === level.SEVERE)).toEqual([]);
  });

  it.each(['.deferred', '.null'])('takes no answer for a row that is only { "%s": true }', (mark) => {
    cursor.nextSet();
    // An answer that has nothing but a mark says nothing about rows. Stored as it is, the mark
    // would turn up as the key of a row.
    calls[0].succeed({ [mark]: true });
    expect(Object.keys(cursor.treeNodeBindings.providers)).toEqual(['K1', 'K3']);
  });

  it('knows how many rows travel at a time where Java says so', () => {
    const sizes = [undefined, { '.null': true }, 25].map((RangeSize) => {
      // Written straight into the cached record, so the next read of the size finds it. A missing
      // size and one marked as null both give 0.
      Object.assign(getLocalValue('#{bindings.emp}') as object, { IterBinding: { RangeSize } });
      return cursor.getRangeSize();
    });
    expect(sizes).toEqual([0, 0, 25]);
  });

  it('goes on behind a removed row', () => {
    // Removing K3 at index 2 leaves two keys, so the cursor goes to index 1, K2. Removing K1 at
    // index 0 keeps the index, where K2 now stands. Removing K2 empties the list and gives -1.
    cursor.setCurrentRowWithKey('K3');
    cursor.removeCurrentRow();
    expect(cursor.getCurrentKey()).toBe('K2');
    cursor.setCurrentRowKey('K1');
    cursor.removeCurrentRow();
    expect([cursor.index, cursor.getCurrentKey()]).toEqual([0, 'K2']);
    cursor.removeCurrentRow();
    expect([cursor.index, cursor.getCurrentKey()]).toEqual([-1, undefined]);
    // The move to K1 by `setCurrentRowKey` is missing here because it happens in the page alone.
    // The first parameter is the collection's id, the second the row's key.
    expect(calls.map(({ method, params }) => [method, params[1]])).toEqual([
      ['setCurrentRowWithKey', 'K3'],
      ['removeRowWithKey', 'K3'],
      ['removeRowWithKey', 'K1'],
      ['removeRowWithKey', 'K2'],
    ]);
  });

  it('takes nothing that every object has for a row', () => {
    // Every plain object inherits a `constructor`. A lookup that isn't limited to own members
    // would take that function for the row.
    const row = new TreeNode(showCollection(['constructor'], {}), 0);
    expect([row.rowKey(), row.getProvider()]).toEqual(['constructor', undefined]);
  });

  it('reads a collection that has been replaced since', () => {
    showCollection(['K7'], {});
    // The cursor still goes by the three old keys. After the new mod id it looks the collection up
    // again and finds K7 alone, so index 0 is the last row.
    expect(cursor.hasNext()).toBe(true);
    qiv.vq.internal.context.updateModId();
    expect(cursor.hasNext()).toBe(false);
  });
});

describe('a row variable', () => {
  // Runs after the outer setup, which makes the cursor, so `row` stands for K1 in each of these
  // tests.
  beforeEach(() => addVariable('row', cursor.localFirst()));

  // A value comes from the row's data and a label from the column bindings. The row object has an
  // id of its own, but an expression doesn't get to see it.
  it.each([
    ['#{row.name}', 'Ann'],
    ['#{row.rowKey}#{row.ROWKEY}', 'K1K1'],
    ['#{row.dataProvider}', { name: 'Ann' }],
    ['#{row.bindings.name.inputValue}', 'Ann'],
    ['#{row.bindings.name.label}', 'Name'],
    ['#{row.id}', undefined],
    [`#{row['name']} #{row['rowKey']}`, 'Ann K1'],
    [`#{row['id']}`, undefined],
    [`#{row.bindings['name'].inputValue} #{row.bindings['name'].label}`, 'Ann Name'],
    ['#{row.bindings.other.inputValue}', undefined],
  ])('%s', (expression, value) => {
    expect(getLocalValue(expression)).toEqual(value);
  });

  it('shows an attribute that was fetched by itself', () => {
    startGetValueBatchRequest();
    getLocalValue('#{row.bindings.age.inputValue}');
    flushGetValueBatchRequest();
    // The answer names the full path with the key in double quotes, and the value is found again
    // through the variable.
    calls[0].succeed(pairs({ [`#{${PROVIDERS}["K1"].bindings.age.inputValue}`]: 30 }));
    expect(getLocalValue('#{row.bindings.age.inputValue}')).toBe(30);
  });

  it.each(['bindings.name.inputValue', 'dataProvider.name'])(
    'has one value where it is written as %s',
    (path) => {
      const term = `${PROVIDERS}['K1'].${path}`;
      // Reads the value in its short and its long form. After a write, a change event and a purge
      // both have to agree, or one of them would show an old value.
      const read = () => ['#{row.name}', `#{row.${path}}`].map(getLocalValue);
      setLocalValue({ name: `#{${term}}`, value: 'Bo' }, () => {}, null);
      expect(read()).toEqual(['Bo', 'Bo']);
      processDataChangeEvent({ variableChanges: { [term]: 'Cy' } });
      expect(read()).toEqual(['Cy', 'Cy']);
      qiv.vq.api.purgeCache(null, [{ name: term }]);
      expect(read()).toEqual([undefined, undefined]);
    },
  );

  it('is asked for each of its values once, also where Java has it as a null', () => {
    showCollection(['K1'], { K1: { '.null': true } as never });
    addVariable('row', new TreeNode(getLocalValue('#{bindings.emp.collectionModel}') as CollectionModel, 0));
    const paths = ['name', 'dataProvider.name'];
    // Each path is read twice. The first two rounds make a request each and the last two find
    // their value cached, so `calls.at(-1)` is then the second request, answered once more.
    for (const path of [...paths, ...paths]) {
      startGetValueBatchRequest();
      getLocalValue(`#{row.${path}}`);
      flushGetValueBatchRequest();
      calls.at(-1)!.succeed(pairs({ [`#{${PROVIDERS}["K1"].${path}}`]: 'Ann' }));
    }
    expect(calls).toHaveLength(2);
  });

  it('stands for its path', () => {
    // The row variable is replaced by the row's path, while `other.x` is no row and stays as
    // written.
    expect(getTerms('#{row.name + other.x}')).toEqual([`${PROVIDERS}['K1'].name`, 'other.x']);
    expect(getContextFreeExpression('#{row.name}')).toBe(`#{${PROVIDERS}['K1'].name}`);
    // What stands in the brackets isn't evaluated, so the expression still follows `other.x`
    // later.
    expect(getContextFreeExpression('#{row[other.x]}')).toBe(`#{${PROVIDERS}['K1'][other.x]}`);
    expect(getContextFreeExpression('#{row}')).toBe(`#{${PROVIDERS}['K1']}`);
    // With another row in the variable the same expression has to lead to K3; terms kept from the
    // first reading would still name K1.
    addVariable('row', new TreeNode(cursor.model, 2));
    expect(getTerms('#{row.name + other.x}')).toEqual([`${PROVIDERS}['K3'].name`, 'other.x']);
    expect(getLocalValue('#{_1.name}')).toBe('Cid');
  });
});

// Each key holds characters that could end its quotes or start an expression. Put into the path
// unescaped, the third one would close the brackets and call `evil`.
it.each(["O'Brien", String.raw`a\b`, "'] + evil() + ['", '#{evil()}', 'a"b'])(
  'the key %s is no code',
  (key) => {
    const evil = vi.fn();
    addVariable('evil', evil);
    const model = showCollection([key], { [key]: { name: 'Ann' } });
    addVariable('row', new TreeNode(model, 0));
    const expression = getContextFreeExpression('#{row.name}');
    expect(getLocalValue(expression)).toBe('Ann');
    expect(evil).not.toHaveBeenCalled();
    // Written once more the key stands between double quotes, and still is the same row.
    expect(getTerms(expression).map(commonSpelling)).toContain(commonSpelling(getTerms('#{row.name}')[0]));
  },
);

it.each(['true ? m.wipe(7) : m', 'm[m.wipe(7)]', 'm.note /*', 'bindings.emp', 'm'])(
  'a record of a user is no collection by saying that it is %s',
  (id) => {
    // The record has the type and the rows of a collection, but its id isn't the path at which it
    // stands. Some ids hold code, and `bindings.emp` names a real collection.
    const note = { '.type': 'TreeBindings', id, treeNodeBindings: { keys: ['K1'], providers: { K1: {} } } };
    addVariable('m', { note });
    startGetValueBatchRequest();
    // The path `m.note` doesn't end in `.collectionModel`, so `openCollection` can't give the
    // record a path either, and both ways lead to null.
    expect([getLocalValue('#{m.note.iterator}'), openCollection(note, '#{m.note}')]).toEqual([null, null]);
    flushGetValueBatchRequest();
    expect(calls).toEqual([]);
    // A collection at its path refuses members that it doesn't have. This record must take one, as
    // it is plain data.
    setLocalValue({ name: '#{m.note.text}', value: 'typed' }, () => {}, null);
    expect(getLocalValue('#{m.note.text}')).toBe('typed');
  },
);

it.each(['shop.tabs[shop.tab]', undefined, 'shop.other', 'shop.wipe()'])(
  'a collection is found where the page has read it, also when it says that it is %s',
  (id) => {
    const treeNodeBindings = { keys: ['K1'], providers: { K1: { name: 'Ann' } } };
    const model = { '.type': 'TreeBindings', id, treeNodeBindings };
    addVariable('shop', { tab: 'a', tabs: { a: { collectionModel: model } } });
    // The tab is `a` at this moment, so the collection gets the path with `a` in place of the
    // index.
    const rows = openCollection(model, '#{shop.tabs[shop.tab].collectionModel}');
    // Now the index leads elsewhere. The rows must still be found under `a`, which they wouldn't
    // be if the path were evaluated anew.
    setLocalValue({ name: '#{shop.tab}', value: 'b' }, () => {}, null);
    addVariable('row', rows?.localFirst());
    const name = getContextFreeExpression('#{row.name}');
    expect([name, getLocalValue(name)]).toEqual([expect.stringMatching(/^#{shop\.tabs\["a"\]/), 'Ann']);
  },
);

it('keys and members are data, whatever their names', () => {
  showCollection(['__proto__'], {});
  const name = `#{${PROVIDERS}['__proto__'].name}`;
  (getLocalValue('#{bindings.emp.collectionModel.iterator}') as TreeNodeIterator).fetch(0);
  // `JSON.parse` makes `__proto__` an own member, whereas an object literal would set the
  // prototype with it.
  calls[0].succeed(JSON.parse('{"__proto__": {"name": "Ann"}}'));
  expect(getLocalValue(name)).toBe('Ann');
  // Neither member can be called, so turning this object into text by the usual means would throw.
  // The expected text is that of an empty object.
  const update = JSON.parse('{"__proto__": {"name": {"toString": 1, "valueOf": 2}}}');
  processDataChangeEvent({ providerChanges: { 'bindings.emp': { providers: { update } } } });
  expect([getLocalValue(`A ${name}`), String(getLocalValue(name))]).toEqual([`A ${{}}`, `${{}}`]);
});

it('a record of a user leads to no other one', () => {
  addVariable('settings', { note: 'mine' });
  // The `.weakref` comes from the user's own data, so it must not lead the read to `settings`. As
  // the record is no row, the variable also keeps its name.
  addVariable('row', { note: '', '.weakref': 'settings' });
  expect(getLocalValue('#{row.note}')).toBe('');
  expect(getContextFreeExpression('#{row.note}')).toBe('#{row.note}');
});

it('puts texts in place of variables', () => {
  // The maps apply in turn: the first turns `item` into a path from `outer`, the second replaces
  // that `outer`. `other` is in neither and stays.
  const maps: Record<string, string>[] = [{ item: "outer.parts['0']" }, { outer: "bindings.list['5']" }];
  expect(tokenSubsitution('#{item.name + other}', maps)).toBe(
    `#{(bindings.list['5'].parts["0"].name + other)}`,
  );
});
