import { beforeEach, describe, expect, it, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import {
  addBatchDataChangeListener,
  addErrorHandler,
  flushGetValueBatchRequest,
  getLocalValue,
  getPresentValue,
  getValue,
  invoke,
  popPageFlowScope,
  processDataChangeEvent,
  pushPageFlowScope,
  readAgain,
  removeBatchDataChangeListener,
  removeErrorHandler,
  removeVariable,
  resetContext,
  setContext,
  setValue,
  startGetValueBatchRequest,
  type TreeNodeIterator,
} from '../..';
import { pairs, useJava } from '../../java.fixture';
import { askAgain } from './ask-again';

const calls = useJava();
const nothing = () => {};

/** Asks for what is missing, as a pass over the page does; returns what it sees. */
function readOnPage(...expressions: string[]): unknown[] {
  startGetValueBatchRequest();
  const values = expressions.map(getLocalValue);
  flushGetValueBatchRequest();
  return values;
}

const push = (variableChanges: Record<string, unknown>) => processDataChangeEvent({ variableChanges });
const lastCall = () => calls[calls.length - 1];
const answer = (values: Record<string, unknown>) => lastCall().succeed(pairs(values));

beforeEach(() => {
  resetContext();
  lastCall().succeed(null);
  removeVariable('m');
  calls.length = 0;
});

describe('an answer that comes late', () => {
  it.each([
    ['value', { 'm.n': 'new' }, { '#{m.n}': 'old' }, 'new'],
    ['record around the value', { m: { n: 'new' } }, { '#{m.n}': 'old' }, 'new'],
    ['member of the value', { 'm.n.a': 'new' }, { '#{m.n}': { a: 'old', b: 1 } }, { a: 'new', b: 1 }],
    ['same value in another spelling', { "m['n']": 'new' }, { '#{m.n}': 'old' }, 'new'],
  ])('leaves alone what has been pushed since: the %s', (_case, change, reply, expected) => {
    readOnPage('#{m.n}');
    const [call] = calls;
    push(change);
    call.succeed(pairs(reply));
    expect(getLocalValue('#{m.n}')).toEqual(expected);
  });

  it('leaves alone what the user has entered since', () => {
    readOnPage('#{m.n}');
    const [call] = calls;
    setValue({ name: '#{m.n}', value: 'typed' }, nothing, nothing);
    call.succeed(pairs({ '#{m.n}': 'old' }));
    expect(getLocalValue('#{m.n}')).toBe('typed');
  });

  it('leaves alone what a later request has brought', () => {
    readOnPage('#{m.n}');
    readOnPage('#{m.n}');
    calls[1].succeed(pairs({ '#{m.n}': 'new' }));
    calls[0].succeed(pairs({ '#{m.n}': 'old' }));
    expect(getLocalValue('#{m.n}')).toBe('new');
  });

  it('counts no more where the model has told of a place that the page does not know yet', () => {
    const texts = ['#{m.list[m.i]}', '#{m.i}'];
    readOnPage(...texts);
    push({ 'm.list[m.i]': 'new' });
    calls[0].succeed(pairs({ [texts[0]]: 'old', [texts[1]]: 0 }));
    expect(texts.map(getLocalValue)).toEqual([undefined, 0]);
  });

  it('belongs to the place in a list that it was asked for', () => {
    push({ 'm.list': ['a', 'b'], 'm.position': 0 });
    getValue(['#{m.list[m.position]}', '#{m.other}'], nothing, nothing);
    push({ 'm.position': 1 });
    answer({ '#{m.list[m.position]}': 'a', '#{m.position}': 0 });
    expect(readOnPage('#{m.list}', '#{m.position}')).toEqual([['a', 'b'], 1]);
  });
});

describe('a page', () => {
  const open = (name: string) => {
    setContext('');
    const toNoPage = lastCall();
    return () => {
      toNoPage.succeed(null);
      setContext(name);
      lastCall().succeed(null);
    };
  };

  it.each([
    ['an answer', { '#{bindings.detail}': 'A' }],
    ['an error', 'A has failed'],
  ])('gets nothing of the page before it from %s', (_case, reply) => {
    readOnPage('#{bindings.detail}');
    const [late] = calls;
    const finish = open('B');
    push({ 'bindings.detail': 'A' });
    finish();
    expect(readOnPage('#{bindings.detail}')).toEqual([undefined]);
    const own = lastCall();
    if (typeof reply === 'string') {
      late.fail(reply);
    } else {
      late.succeed(pairs(reply));
    }
    expect(readOnPage('#{bindings.detail}')).toEqual([undefined]);
    own.succeed(pairs({ '#{bindings.detail}': 'B' }));
    expect(readOnPage('#{bindings.detail}')).toEqual(['B']);
  });

  it('keeps its rows when the keys of the page before it come', () => {
    const show = (keys: string[]) => {
      const treeNodeBindings = { keys, providers: Object.fromEntries(keys.map((key) => [key, {}])) };
      push({
        'bindings.emp.collectionModel': { '.type': 'TreeBindings', id: 'bindings.emp', treeNodeBindings },
      });
      return getLocalValue('#{bindings.emp.collectionModel.iterator}') as TreeNodeIterator;
    };
    show(['a1', 'a2']).getKeys();
    const late = lastCall();
    open('B')();
    const rows = show(['b1']);
    late.succeed(['a1', 'a2']);
    expect(rows.getTreeNodeBindings().keys).toEqual(['b1']);
  });

  it.each([
    ['called', pushPageFlowScope],
    ['left', popPageFlowScope],
  ])('gets nothing of the flow before it when a flow is %s', (_case, exchange) => {
    readOnPage('#{pageFlowScope.x}');
    const [late] = calls;
    exchange(() => qiv.vq.api.addVariable('pageFlowScope', {}), nothing);
    lastCall().succeed(null);
    late.succeed(pairs({ '#{pageFlowScope.x}': 'old' }));
    expect(readOnPage('#{pageFlowScope.x}')).toEqual([undefined]);
  });
});

describe('rows that come late', () => {
  const model = () => ({
    '.type': 'TreeBindings',
    id: 'm.emp',
    treeNodeBindings: { keys: ['1', '2', '3'], providers: { 1: { name: 'Ann' } } as Record<string, unknown> },
  });
  const NAME = "m.emp.collectionModel.treeNodeBindings.providers['2'].name";
  const changeRows = (providers: object) =>
    processDataChangeEvent({ providerChanges: { 'm.emp': { providers } } });
  const rows = () => (getLocalValue('#{m.emp.collectionModel}') as ReturnType<typeof model>).treeNodeBindings;

  it('leave alone what has changed since, and are asked for again when that is gone', () => {
    push({ 'm.emp.collectionModel': model() });
    const cursor = getLocalValue('#{m.emp.collectionModel.iterator}') as TreeNodeIterator;
    const success = vi.fn();
    cursor.fetch(1, success);
    const old = { 2: { name: 'Bob', age: 1 }, 3: { name: 'Cid' } };
    changeRows({ update: { 3: { name: 'Cindy' } }, dirty: { 2: 1 } });
    calls[0].succeed(old);
    expect(rows().providers).toEqual({ 1: { name: 'Ann' }, 3: { name: 'Cindy' } });
    expect(success).not.toHaveBeenCalled();
    setValue({ name: `#{${NAME}}`, value: 'typed' }, nothing, nothing);
    calls[1].succeed({ 2: { name: 'Bill', age: 2 } });
    expect(success).toHaveBeenCalledOnce();
    expect(rows().providers[2]).toEqual({ name: 'typed', age: 2 });
  });

  it('belong to the collection that an earlier question has brought meanwhile', () => {
    push({ 'm.emp.collectionModel': model() });
    const cursor = getLocalValue('#{m.emp.collectionModel.iterator}') as TreeNodeIterator;
    readAgain('#{m.emp.collectionModel}');
    cursor.fetch(1);
    calls[0].succeed(pairs({ '#{m.emp.collectionModel}': model() }));
    calls[1].succeed({ 2: { name: 'Bob' }, 3: { name: 'Cid' } });
    expect([Object.keys(rows().providers), cursor.getCachedRowCount(0)]).toEqual([['1', '2', '3'], 3]);
  });

  it('are fetched, and counted anew, when they changed before their collection was there', () => {
    readOnPage('#{m.emp.collectionModel}');
    changeRows({ create: { 4: { name: 'Dan' } }, update: { 1: { name: 'Amy' } } });
    answer({ '#{m.emp.collectionModel}': model() });
    const cursor = getLocalValue('#{m.emp.collectionModel.iterator}') as TreeNodeIterator;
    expect([cursor.getCachedRowCount(0), cursor.getChangeOfKeys()]).toEqual([0, expect.any(Number)]);
  });
});

it('whoever decides by a value has the model asked for what a method may have changed', () => {
  const names = ['#{m.n}', '#{m.a && m.own}'];
  const success = vi.fn();
  const decide = () => getPresentValue(names, success, nothing);
  const told = () => success.mock.lastCall?.[1].map(({ value }: { value: unknown }) => value);
  push({ m: { n: 1, a: true, own: true } });
  decide();
  expect([told(), calls.length]).toEqual([[1, true], 0]);
  invoke('#{m.go}', [], null, []);
  push({ 'm.a': true });
  decide();
  expect(lastCall().params).toEqual([['#{m.n}', '#{m.own}']]);
  // Java doesn't know what a script has put there.
  const [unknown] = pairs({ '#{m.own}': 'not found' });
  lastCall().succeed([...pairs({ '#{m.n}': 2 }), { ...unknown, '.exception': true }]);
  expect(told()).toEqual([2, true]);
  qiv.el.setLocalValue({ name: '#{m.own}', value: false }, nothing, nothing);
  invoke('#{m.go}', [], null, []);
  decide();
  expect(lastCall().params).toEqual([['#{m.n}', '#{m.a}']]);
  lastCall().succeed(pairs({ '#{m.n}': 3, '#{m.a}': true }));
  expect(told()).toEqual([3, false]);
  qiv.el.setVariable('mine', 4);
  invoke('#{m.go}', [], null, []);
  getPresentValue(['#{mine}'], success, nothing);
  expect(told()).toEqual([4]);
});

it('asks again when an answer is lost, but not while the model is busy', () => {
  vi.useFakeTimers();
  readOnPage('#{m.n}');
  vi.advanceTimersByTime(10_000);
  expect(calls.map(({ method }) => method)).toEqual(['getValue', 'getContextId']);
  lastCall().succeed(null);
  answer({ '#{m.n}': 'second' });
  calls[0].succeed(pairs({ '#{m.n}': 'first' }));
  expect(readOnPage('#{m.n}')).toEqual(['second']);
  vi.advanceTimersByTime(60_000);
  expect(calls).toHaveLength(3);
  vi.useRealTimers();
});

it.each([
  ['the model has another value', () => answer({ '#{m.n}': 7 }), 7],
  ['there is no answer to it', () => lastCall().fail('no connection'), null],
])('a value that is read again is replaced when %s', (_case, reply, expected) => {
  push({ 'm.n': 999 });
  readAgain('#{m.n}');
  expect(readOnPage('#{m.n}')).toEqual([999]);
  reply();
  expect(readOnPage('#{m.n}')).toEqual([expected]);
});

describe('what the model has nothing of', () => {
  const none = { '.null': true };

  it('adds no row to a list, and is asked for again when the list has changed', () => {
    const texts = ['#{m.items}', '#{m.items[2]}', '3. #{m.items[2].name}'];
    readOnPage(...texts);
    const items = [{ name: 'a' }, { name: 'b' }];
    answer({ '#{m.items[2]}': none, '#{m.items[2].name}': none, '#{m.items}': items });
    expect(readOnPage(...texts)).toEqual([items, none, '3. ']);
    expect(calls).toHaveLength(1);
    push({ 'm.items': [...items, { name: 'c' }] });
    expect(readOnPage(...texts).slice(1)).toEqual([{ name: 'c' }, '3. c']);
    expect(items).toHaveLength(2);
  });

  it.each([[null], [none]])('leaves the null around it: %o', (emp) => {
    push({ 'm.emp': emp });
    expect(readOnPage('#{m.emp.name}')).toEqual([undefined]);
    answer({ '#{m.emp.name}': none });
    expect(readOnPage('#{m.emp.name}', '#{m.emp}')).toEqual([none, emp]);
    push({ 'm.emp.name': none });
    expect(readOnPage('#{m.emp}')).toEqual([emp]);
    push({ 'm.emp': { name: 'Ann' } });
    expect(readOnPage('#{m.emp.name}')).toEqual(['Ann']);
  });
});

it('takes what was read of a list or record for no more than that', () => {
  readOnPage('#{m.items[0].name}', '#{m.emp.name}');
  answer({ '#{m.items[0].name}': 'a', '#{m.emp.name}': 'Ann' });
  expect(readOnPage('#{m.items[0].name}', '#{m.emp.name}')).toEqual(['a', 'Ann']);
  expect(readOnPage('#{m.items}', '#{m.emp == null}')).toEqual([undefined, undefined]);
  answer({ '#{m.items}': [{ name: 'a' }, { name: 'b' }], '#{m.emp}': { name: 'Ann' } });
  expect(readOnPage('#{m.items.length}', '#{m.emp == null}')).toEqual([2, false]);
});

it.each([
  ['#{m.city.name}', 'Rome', '#{m.city}'],
  ['#{m.boss.name}', 'Ann', '#{m.boss}'],
  ['#{m.boss.name}', 'Ann', '#{m.boss.name}'],
  ['#{m.filter}', { name: 'Ann' }, '#{m.filter.name}'],
])('what a script has put at %s stays when the model refuses a read: %o, %s', (name, value, refused) => {
  push({ 'm.boss': { id: 1 } });
  qiv.el.setLocalValue({ name, value }, nothing, nothing);
  qiv.el.getValue([refused, '#{m.n}'], nothing);
  const [refusal] = pairs({ [refused]: 'not found' });
  lastCall().succeed([{ ...refusal, '.exception': true }]);
  expect(readOnPage(name)).toEqual([value]);
  expect(readOnPage('#{m.boss.id}')).toEqual([refused === '#{m.boss}' ? undefined : 1]);
  push({ [name.slice(2, -1)]: 'Bob' });
  expect(readOnPage(name)).toEqual(['Bob']);
});

it('takes a failed read for no value, until the value is pushed or another page opens', () => {
  const texts = ['#{m.isAdmin}', '#{not m.isAdmin}', '#{m.isAdmin and m.yes}', 'Admin: #{m.isAdmin}'];
  readOnPage(...texts);
  const error = { '.type': 'java.lang.RuntimeException', '.exception': true, message: 'no connection' };
  const failed = { '.type': 'x.NameValuePair', '.exception': true, name: '#{m.isAdmin}', value: error };
  calls[0].succeed([failed, ...pairs({ '#{m.yes}': true })]);
  expect(readOnPage(...texts)).toEqual([null, null, null, null]);
  push({ 'm.is': 1, isAdmin: 1 });
  expect(readOnPage(...texts)).toEqual([null, null, null, null]);
  expect(calls).toHaveLength(1);
  push({ 'm.isAdmin': false });
  expect(readOnPage(...texts)).toEqual([false, true, false, 'Admin: false']);

  push({ m: { isAdmin: error, yes: true } });
  readOnPage(...texts);
  calls[1].succeed([failed]);
  expect(readOnPage(...texts)).toEqual([null, null, null, null]);
  resetContext();
  readOnPage(...texts);
  expect(lastCall()).toMatchObject({ method: 'getValue', params: [['#{m.isAdmin}', '#{m.isAdmin}']] });
});

it('tells the page of a request that failed, whatever has changed meanwhile, and asks again without a word', () => {
  vi.useFakeTimers();
  const hear = vi.fn();
  addBatchDataChangeListener(hear);
  const tellUser = vi.fn();
  addErrorHandler(tellUser);
  readOnPage('#{m.labels[m.kind]}');
  push({ 'm.total': 3 });
  hear.mockClear();
  calls[0].fail(new Error('no connection'));
  expect(hear).toHaveBeenCalledOnce();
  vi.advanceTimersByTime(2000);
  calls[1].fail(new Error('no connection'));
  removeErrorHandler(tellUser);
  expect(tellUser).toHaveBeenCalledOnce();
  hear.mockClear();
  vi.advanceTimersByTime(4000);
  answer({ '#{m.kind}': 'a', '#{m.labels[m.kind]}': 'A' });
  expect([hear.mock.calls.length, calls.length, readOnPage('#{m.labels[m.kind]}')]).toEqual([1, 3, ['A']]);
  removeBatchDataChangeListener(hear);
  vi.useRealTimers();
});

it('keeps nothing of a page for which it has asked again', async () => {
  const { WeakRef: Trace } = globalThis as unknown as {
    WeakRef: new (target: object) => { deref(): unknown };
  };
  vi.useFakeTimers();
  const leavePage = () => {
    const page = {};
    askAgain('rows', () => String(page));
    return new Trace(page);
  };
  const trace = leavePage();
  vi.advanceTimersByTime(2000);
  vi.useRealTimers();
  await cdp().send('HeapProfiler.collectGarbage');
  expect(trace.deref()).toBeUndefined();
});
