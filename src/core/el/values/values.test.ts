import { beforeEach, describe, expect, it, vi } from 'vitest';
import {
  addBatchDataChangeListener,
  addVariable,
  flushGetValueBatchRequest,
  getLocalValue,
  getValue,
  NULL_VALUE,
  processDataChangeEvent,
  removeBatchDataChangeListener,
  removeContextInstance,
  resetContext,
  setContextInstance,
  setLocalValue,
  setValue,
  startGetValueBatchRequest,
  withRowVariable,
} from '../..';
import { pairs, useJava } from '../../java.fixture';

const calls = useJava();
const nothing = () => {};

beforeEach(() => {
  resetContext();
  calls.length = 0;
});

describe('a read', () => {
  it('is answered at once by the cache', () => {
    addVariable('bindings', { a: 1, b: null });
    const success = vi.fn();
    getValue(['#{bindings.a}', '#{bindings.b}'], success, nothing);
    const found = [
      { name: '#{bindings.a}', value: 1 },
      { name: '#{bindings.b}', value: null },
    ];
    expect(success).toHaveBeenCalledExactlyOnceWith(['#{bindings.a}', '#{bindings.b}'], found);
    expect(calls).toEqual([]);
  });

  it('has its values in the cache before the caller hears of them', () => {
    const seen: unknown[] = [];
    getValue(
      '#{bindings.a + bindings.b}',
      () => seen.push(getLocalValue('#{bindings.a + bindings.b}')),
      nothing,
    );
    expect(calls[0].params).toEqual([['#{bindings.a + bindings.b}', '#{bindings.a}', '#{bindings.b}']]);
    calls[0].succeed(pairs({ '#{bindings.a + bindings.b}': 9, '#{bindings.a}': 1, '#{bindings.b}': 2 }));
    expect(seen).toEqual([3]);
  });

  it('caches values behind indexes whatever their order', () => {
    getValue('#{bindings.list[bindings.pos]}', nothing, nothing);
    calls[0].succeed(pairs({ '#{bindings.list[bindings.pos]}': 'x', '#{bindings.pos}': 2 }));
    expect(getLocalValue('#{bindings.list[2]}')).toBe('x');
  });

  it('reports an error once, and takes it for no value', () => {
    const handler = vi.fn();
    qiv.vq.internal.errorHandlers = [handler];
    getValue('#{bindings.a}', nothing, nothing);
    const error = { '.type': 'x.NameValuePair', '.exception': true, name: '#{bindings.a}', value: 'bad' };
    calls[0].succeed([error, error]);
    getValue('#{bindings.b}', nothing, nothing, true);
    calls[1].succeed([{ ...error, name: '#{bindings.b}' }]);
    expect(handler).toHaveBeenCalledExactlyOnceWith('#{bindings.a}', 'bad');
    expect(['#{bindings.a}', '#{bindings.b}'].map(getLocalValue)).toEqual([undefined, undefined]);
    qiv.vq.internal.errorHandlers = [qiv.vq.internal.logError];
  });
});

describe('a pass over the page', () => {
  /** Reads as the page does: again whenever one of the terms is announced. */
  const watch = (expression: string) => {
    const seen: unknown[] = [];
    const pass = () => {
      startGetValueBatchRequest();
      seen.push(getLocalValue(expression));
      flushGetValueBatchRequest();
    };
    const listener = vi.fn(pass);
    addBatchDataChangeListener(listener);
    pass();
    return { seen, listener, end: () => removeBatchDataChangeListener(listener) };
  };

  it('asks for all that it missed in one request, whose answer is announced', () => {
    const { seen, listener, end } = watch('#{bindings.b.x + bindings.a + bindings.a}');
    expect(calls.map(({ params }) => params)).toEqual([
      [['#{bindings.a}', '#{bindings.b.x}', '#{bindings.a}', '#{bindings.b.x}']],
    ]);
    calls[0].succeed(pairs({ '#{bindings.a}': 1, '#{bindings.b.x}': 2 }));
    expect(seen).toEqual([undefined, 4]);
    expect(listener.mock.calls).toEqual([
      [['bindings.a', 'bindings.b.x', 'bindings.a', 'bindings.b.x'], undefined],
    ]);
    end();
  });

  it.each([
    ['#{bindings.sum(bindings.a)}', { '#{bindings.a}': 1, '#{bindings.sum(bindings.a)}': 5 }, 5],
    ['#{bindings.fleeting}', { '#{bindings.fleeting}': { '.transient': true } }, { '.transient': true }],
    ['#{bindings.left()}#{bindings.right()}', { '#{bindings.left()}': 1, '#{bindings.right()}': 2 }, 3],
  ])('sees the answer for %s, which the cache cannot hold', (expression, answer, value) => {
    const { seen, end } = watch(expression);
    calls[0].succeed(pairs(answer));
    expect(seen).toEqual([undefined, value]);
    expect(calls).toHaveLength(1);
    end();
    // The next pass has to ask again: the value may be another one by now.
    watch(expression).end();
    expect(calls).toHaveLength(2);
  });

  it('asks for what it reads, not for the row that holds it, and keeps that when there is no record for the row', () => {
    const row = 'bindings.rows.collectionModel.treeNodeBindings.providers["k"]';
    const { seen, end } = watch(`#{${row}.name}`);
    expect(calls[0].params).toEqual([[`#{${row}.name}`, `#{${row}.name}`]]);
    calls[0].succeed(pairs({ [`#{${row}}`]: { '.null': true }, [`#{${row}.name}`]: 'Ann' }));
    getValue(`#{${row}}`, nothing, nothing);
    calls[1].succeed(pairs({ [`#{${row}}`]: { '.null': true } }));
    expect([...seen, getLocalValue(`#{${row}.name}`)]).toEqual([undefined, 'Ann', 'Ann']);
    end();
  });

  it('waits before it asks once more for what no answer has helped with, unless something changes', () => {
    vi.useFakeTimers();
    const { end } = watch('#{bindings.a.b}');
    /** Each answer is overtaken by a later one, which doesn't say all. */
    const answerInVain = () => {
      for (let question = calls.length - 1; question < calls.length && question < 20; question++) {
        getValue('#{bindings.c}#{bindings.a}', nothing, nothing);
        calls.pop()!.succeed(pairs({ '#{bindings.a}': {} }));
        calls[question].succeed(pairs({ '#{bindings.a.b}': 1 }));
      }
      return calls.length;
    };
    const count = answerInVain();
    expect(count).toBeLessThan(5);
    vi.advanceTimersByTime(1000);
    expect(calls).toHaveLength(count);
    vi.advanceTimersByTime(1000);
    expect(calls).toHaveLength(count + 1);
    processDataChangeEvent({ variableChanges: { 'bindings.a': { c: 1 } } });
    expect(calls).toHaveLength(count + 2);
    end();
    vi.useRealTimers();
  });

  it('asks later for what got no answer, also when the row beside it has changed meanwhile', () => {
    vi.useFakeTimers();
    const log = vi.spyOn(console, 'error').mockImplementation(nothing);
    const { end } = watch('#{bindings.rows.collectionModel.treeNodeBindings.providers["k"].lines}');
    calls[0].fail('not yet');
    end();
    const update = { other: {} };
    processDataChangeEvent({ providerChanges: { 'bindings.rows': { providers: { update } } } });
    expect(calls).toHaveLength(1);
    vi.advanceTimersByTime(2000);
    expect(calls).toHaveLength(2);
    log.mockRestore();
    vi.useRealTimers();
  });

  it('does without what the Java side cannot give, until that changes', () => {
    const log = vi.spyOn(console, 'error').mockImplementation(nothing);
    const { seen, end } = watch('#{bindings.a}');
    calls[0].fail('no such bean');
    expect(seen).toEqual([undefined, undefined]);
    expect(calls).toHaveLength(1);
    processDataChangeEvent({ variableChanges: { 'bindings.a': { '.transient': true } } });
    expect(calls).toHaveLength(2);
    end();
    log.mockRestore();
  });

  it('hears of a value that came into the cache before the batch was sent', () => {
    const listener = vi.fn();
    addBatchDataChangeListener(listener);
    startGetValueBatchRequest();
    getLocalValue('#{bindings.a}');
    setLocalValue({ name: '#{bindings.a}', value: 1 }, nothing, nothing);
    flushGetValueBatchRequest();
    expect(listener).toHaveBeenCalledExactlyOnceWith(['bindings.a'], undefined);
    expect(calls).toEqual([]);
    removeBatchDataChangeListener(listener);
  });

  it('asks nobody for what the row of a plain list lacks', () => {
    const rows = [{ name: 'Pump', part: { price: 2 } }, { part: null }, null];
    const texts = ['#{row.name}', '#{row.part.price > 1}', '#{row.parts[0]}', '#{row.name}#{bindings.a}'];
    startGetValueBatchRequest();
    const seen = withRowVariable('row', () =>
      rows.map((row) => {
        addVariable('row', row);
        return texts.map(getLocalValue);
      }),
    );
    const none = { '.null': true };
    expect(seen).toEqual([
      ['Pump', true, none, undefined],
      [none, false, none, undefined],
      [none, false, none, undefined],
    ]);
    flushGetValueBatchRequest();
    expect(calls.map(({ params }) => params)).toEqual([[['#{bindings.a}', '#{bindings.a}']]]);
  });

  it.each([
    ['#{bindings.prices[2] * 3}', { '#{bindings.prices[2]}': 4 }, 12],
    ['#{bindings.rows[2].name}.', { '#{bindings.rows[2].name}': 'Cid' }, 'Cid.'],
    [`Hi #{applicationScope['who']}`, { '#{applicationScope["who"]}': 'Eve' }, 'Hi Eve'],
  ])('asks for %s, of which the model has told other members only', (expression, answer, value) => {
    getValue(['#{bindings.prices[0]}', '#{bindings.rows[0].name}'], nothing, nothing);
    calls[0].succeed(pairs({ '#{bindings.prices[0]}': 2, '#{bindings.rows[0].name}': 'Ann' }));
    const { seen, end } = watch(expression);
    expect(calls[1].params[0]).toEqual(expect.arrayContaining(Object.keys(answer)));
    calls[1].succeed(pairs(answer));
    expect(seen).toEqual([undefined, value]);
    end();
  });

  it('asks with what the row of a plain list holds', () => {
    const texts = ['kind', 'no + 1', 'none', 'list'].map((path) => ` #{bindings.labels[row.${path}]}`);
    const read = () =>
      withRowVariable('row', () => {
        addVariable('row', { name: 'Ann', kind: 'p', no: 1, list: ['bindings.wipe(7)'] });
        return getLocalValue(`#{row.name}${texts.join('')}`);
      });
    startGetValueBatchRequest();
    read();
    flushGetValueBatchRequest();
    const labels = {
      // As a text, or the model would call the method.
      '#{bindings.labels["bindings.wipe(7)"]}': '!',
      '#{bindings.labels["p"]}': 'Pump',
      '#{bindings.labels[2]}': 'two',
      '#{bindings.labels[null]}': null,
    };
    expect([...new Set(calls[0].params[0] as string[])]).toEqual(Object.keys(labels));
    calls[0].succeed(pairs(labels));
    expect(read()).toBe('Ann Pump two  !');
  });

  it.each([
    ['a value', 'bindings.a', (value: number) => value * 2, 8],
    ['what the model is called for, and answer nothing', 'bindings.find(1)', () => undefined, NULL_VALUE],
  ])("leaves out calls of the page's own functions, which take %s", (_case, argument, own, result) => {
    addVariable('own', own);
    const { seen, end } = watch(`#{own(${argument})}`);
    expect(new Set(calls[0].params[0] as string[])).toEqual(new Set([`#{${argument}}`]));
    calls[0].succeed(pairs({ [`#{${argument}}`]: 4 }));
    expect(seen.at(-1)).toEqual(result);
    expect(calls).toHaveLength(1);
    end();
  });

  it('is opened and closed once', () => {
    startGetValueBatchRequest();
    expect(startGetValueBatchRequest).toThrow('GetValueBatchRequest already started');
    flushGetValueBatchRequest();
    expect(flushGetValueBatchRequest).toThrow('No get value batch started.');
  });
});

describe('a write', () => {
  it('goes to the element that the whole expression names, here and on the Java side', () => {
    addVariable('viewScope', { list: ['a', 'b'], pos: 1 });
    const success = vi.fn();
    setValue({ name: '#{viewScope.list[viewScope.pos]}', value: 'c' }, success, nothing);
    expect(getLocalValue('#{viewScope}')).toEqual({ list: ['a', 'c'], pos: 1 });
    expect(calls[0]).toMatchObject({
      method: 'setValue',
      params: [[{ name: '#{viewScope.list[viewScope.pos]}', value: 'c' }]],
    });
    expect(success).not.toHaveBeenCalled();
    calls[0].succeed([]);
    expect(success).toHaveBeenCalledOnce();
  });

  it('leaves references and transient values to the Java side', () => {
    const written = [
      { name: '#{bindings.a}', value: '#{bindings.b}', '.valueref': true },
      { name: '#{bindings.c}', value: { '.transient': true } },
    ];
    setValue(written, nothing, nothing);
    expect(['#{bindings.a}', '#{bindings.c}'].map(getLocalValue)).toEqual([undefined, undefined]);
    expect(calls[0].params).toEqual([written]);
  });

  it("isn't taken for the whole record, which a method may get", () => {
    setValue({ name: '#{pageFlowScope.order.amount}', value: 5 }, nothing, nothing);
    getValue('#{pageFlowScope.order}', nothing, nothing);
    calls[1].succeed(pairs({ '#{pageFlowScope.order}': { amount: 5, discount: 15 } }));
    expect(getLocalValue('#{pageFlowScope.order.discount}')).toBe(15);
  });

  it('that makes no sense is a failure', () => {
    const log = vi.spyOn(console, 'error').mockImplementation(nothing);
    const failure = vi.fn();
    setValue({ name: '#{a b}', value: 1 }, nothing, failure);
    expect(failure).toHaveBeenCalledOnce();
    log.mockRestore();
  });

  it('without Java tells the listeners itself', () => {
    vi.unstubAllGlobals();
    const listener = vi.fn();
    const success = vi.fn();
    addBatchDataChangeListener(listener);
    setValue({ name: '#{bindings.a}', value: 1 }, success, nothing);
    expect(listener).toHaveBeenCalledExactlyOnceWith(['bindings.a'], undefined);
    expect(success).toHaveBeenCalledOnce();
    removeBatchDataChangeListener(listener);
  });
});

it('keeps the values of each binding instance, but not those read after its end', () => {
  const write = (value: number) => setLocalValue({ name: '#{bindings.a}', value }, nothing, nothing);
  setContextInstance('page', '1', false, false);
  write(1);
  setContextInstance('page', '2', false, false);
  expect(getLocalValue('#{bindings.a}')).toBeUndefined();
  setContextInstance('page', '1', false, false);
  removeContextInstance('page', '1');
  write(5);
  setContextInstance('page', '1', false, false);
  expect(getLocalValue('#{bindings.a}')).toBe(1);
  expect(calls.map(({ method }) => method)).toEqual([
    'setContextInstance',
    'setContextInstance',
    'setContextInstance',
    'removeContextInstance',
    'setContextInstance',
  ]);
});
