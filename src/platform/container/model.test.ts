import { beforeEach, describe, expect, it, vi } from 'vitest';
import {
  addBatchDataChangeListener,
  addVariable,
  type CollectionChangeDetails,
  getLocalValue,
  getValue,
  invoke,
  type NameValuePair,
  removeBatchDataChangeListener,
  setValue,
} from '../../core';
import '.';
import '../../core/device';

const { model } = phoneBridge;
const { define } = model;

type Success<T> = (request: unknown, answer: T) => void;
type Failure = (request: unknown, error: unknown) => void;

/** Makes a call of the page's side and waits for the answer of the other one, and until the page knows what has changed. */
function ask<T>(start: (success: Success<T>, failure: Failure) => void): Promise<T> {
  return new Promise((resolve, reject) => {
    start(
      (_request, answer) => setTimeout(resolve, 30, answer),
      (_request, error) => setTimeout(reject, 30, error),
    );
  });
}

async function read(expression: string): Promise<unknown> {
  const pairs = await ask<NameValuePair[]>((...callbacks) => getValue(expression, ...callbacks));
  return pairs.find(({ name }) => name === expression)?.value;
}
const write = (name: string, value: unknown) =>
  ask<unknown>((...callbacks) => setValue({ name, value }, ...callbacks));
const call = (method: string, ...params: unknown[]) =>
  ask<unknown>((...callbacks) =>
    qiv.vq.api.invokeMethod('vantrel.qivvq.framework.api.Model', method, ...params, ...callbacks),
  );

class Lamp {
  isOn = true;
  get color() {
    return this.isOn ? 'red' : 'grey';
  }
}
const shop = {
  lamp: new Lamp(),
  name: 'Corner',
  opened: new Date(0),
  owner: null,
  staff: [{ name: 'Ann' }, { name: 'Bo' }],
  count: 2,
  guests: 2,
  room: 10,
  get isFull() {
    return this.count > 3;
  },
  raise(by: number) {
    this.count += by;
    return this.isFull ? 'full' : 'open';
  },
  close() {
    this.count = 0;
    throw new Error('Somebody is still in.');
  },
};
const makeOrders = () => [
  { id: 'a.b', total: 1 },
  { id: 2, total: 2 },
  { id: 3, total: 3 },
];
const orderRows = makeOrders();
let orders = model.collection(orderRows, { rangeSize: 2 });
const bindings = { orders, title: 'Shop' };
define({
  variables: { shop, bindings },
  beans: { 'shop.Cart': () => ({ count: 0 }) },
  bundles: { 'shop.Texts': { title: 'Shop' } },
  validators: {
    '#{shop.name}': (name) => (name ? undefined : 'A shop has a name.'),
    '#{shop.guests}': (guests) => (Number(guests) > shop.room ? 'There is no room.' : undefined),
    '#{pageFlowScope.cart.count}': (count) => (Number(count) > 9 ? `${count} are too many.` : undefined),
  },
});

beforeEach(async () => {
  model.change(() => {
    Object.assign(shop, { name: 'Corner', count: 2 });
    bindings.title = 'Shop';
    orderRows.splice(0, orderRows.length, ...makeOrders());
    orders = bindings.orders = model.collection(orderRows, { rangeSize: 2 });
  });
  await ask((...callbacks) => qiv.vq.api.resetContext(...callbacks));
});

it.each([
  ['#{shop.staff[1].name}', 'Bo'],
  ['#{shop.count * 2}', 4],
  ['#{shop.opened}', { '.type': 'java.util.Date', time: 0 }],
  ['#{shop.owner}', { '.null': true }],
  ['#{shop.lamp}', { isOn: true, color: 'red' }],
  ['#{shop.unknown}', { '.null': true }],
  ["#{bindings.orders.collectionModel.treeNodeBindings.providers['a.b'].total}", 1],
])('answers %s', async (expression, value) => {
  expect(await read(expression)).toEqual(value);
});

it('names a variable that nobody has defined', async () => {
  const message = 'There is no variable shpo in #{shpo.owner.name}';
  await expect(read('#{shpo.owner.name}')).resolves.toMatchObject({ message });
});

it('says once what an expression lacks, but not what nobody need have set', () => {
  class Till {
    get total() {
      return 5;
    }
    get average() {
      const stack = 'Error: No sales\n    at average (http://x/model.js:4:2)\n    at http://x/other.js:1:1';
      throw Object.assign(new Error('No sales'), { stack });
    }
  }
  const rooms = model.collection([{ id: 1 }, { id: 2 }]);
  const beds = model.collection([{ name: 'A' }, { name: 'B' }]);
  model.define({ variables: { till: new Till(), sales: [{ sum: 1 }], rooms, beds } });
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  qiv.vq.log.Framework.init(qiv.vq.log.level.WARNING);
  model.define({ validators: { till: () => undefined }, ...{ validator: {} } });
  const values = [
    'till.total',
    'till.totla',
    'till.totla.sum',
    'till.average',
    'sales[0].smu',
    'sales[1].sum',
    'sales[0].id',
    'sales.collectionModel',
    'rooms.iterator',
    'rooms.collectionModel.treeNodeBindings.providers["1"].seats',
    'rooms.collectionModel.treeNodeBindings.providers["2"].seats',
    'shop.owner.name',
    'till.id',
    'viewScope.any',
    'applicationScope.configuration.any',
  ].map((name) => model.read(`#{${name}}`));
  model.write({ name: '#{till.cash}', value: 1 });
  model.read('#{beds.collectionModel}');
  qiv.vq.log.Framework.init(qiv.vq.log.level.SEVERE);
  expect(values).toEqual([5, ...Array(14).fill({ '.null': true })]);
  expect(warn.mock.calls.map(([line]) => line.replace(/^.*\] /, ''))).toEqual([
    'define: There is no part "validator", but variables, beans, bundles, validators, includes.',
    'define: The validator "till" needs an expression, #{till}.',
    '#{till.totla}: There is no "totla".',
    '#{till.average}: Error: No sales at average (http://x/model.js:4:2)',
    '#{sales[0].smu}: There is no "smu".',
    '#{sales[0].id}: There is no "id".',
    '#{sales.collectionModel}: There is no "collectionModel". A plain list is bound without it.',
    '#{rooms.iterator}: There is no "iterator". Bind lists to its "collectionModel".',
    '#{rooms[row].seats}: There is no "seats".',
    '#{till.cash}: There is no "cash".',
    '#{beds}: Several rows have the id "undefined": all of them show the last one.',
  ]);
  warn.mockRestore();
});

it('answers, and then tells the page of all that a method has changed', async () => {
  await read('#{shop.count}');
  await read('#{shop.isFull}');
  const show = () => [getLocalValue('#{shop.count}'), getLocalValue('#{shop.isFull}')];
  const answered = vi.fn((_request: unknown, answer: unknown) => [answer, ...show()]);
  await ask((success, failure) =>
    invoke('#{shop.raise}', ['5'], null, ['int'], [answered, success as () => void], failure),
  );
  expect(answered).toHaveReturnedWith(['full', 2, false]);
  expect(show()).toEqual([7, true]);
});

it('hands a listener the values of its event as the model has them', async () => {
  const seen = vi.fn();
  model.define({ variables: { watch: { seen } } });
  const days = [{ '.type': 'java.util.Date', time: 0 }, new Date(1)];
  const event = { newValue: { '.null': true }, keys: ['a'], days };
  await ask((...callbacks) => invoke('#{watch.seen}', [event], null, ['x.Event'], ...callbacks));
  expect(seen).toHaveBeenCalledWith({ newValue: null, keys: ['a'], days: [new Date(0), new Date(1)] });
});

it('tells the page of what a method has changed before it failed', async () => {
  await read('#{shop.count}');
  await expect(ask((...callbacks) => invoke('#{shop.close}', [], null, [], ...callbacks))).rejects.toThrow(
    'Somebody is still in.',
  );
  expect(getLocalValue('#{shop.count}')).toBe(0);
});

it('tells the page of what becomes of a value that it has only written', async () => {
  await write('#{shop.motto}', 'Fresh');
  model.change(() => Object.assign(shop, { motto: 'Fresher' }));
  expect(getLocalValue('#{shop.motto}')).toBe('Fresher');
});

it('tells all of the page of a value that one field has written', async () => {
  const push = vi.spyOn(qiv.vq.api, 'processDataChangeEvent');
  await read('#{shop.count}');
  await write('#{shop.count}', 3);
  expect(push).toHaveBeenCalledWith({ variableChanges: { 'shop.count': 3 }, providerChanges: {} });
});

it('tells the page what the model has made of a value that was written', async () => {
  let held = 2;
  const seats = {
    get taken() {
      return held;
    },
    set taken(count) {
      held = Math.min(5, count);
    },
  };
  define({ variables: { seats } });
  for (const count of [9, 3, 7, 8]) {
    addVariable('seats', { taken: count });
    await write('#{seats.taken}', count);
    expect(getLocalValue('#{seats.taken}')).toBe(Math.min(5, count));
  }
});

it('tells another record from members that have changed', async () => {
  const people = [
    { name: 'Ann', note: '' },
    { name: 'Bo', note: '' },
  ];
  const desk = {
    customer: people[0],
    get copy() {
      return { ...this.customer };
    },
  };
  define({ variables: { desk } });
  await read('#{desk.customer.note}');
  const push = vi.spyOn(qiv.vq.api, 'processDataChangeEvent');
  const tell = (step: () => void) => {
    push.mockClear();
    model.change(step);
    return push.mock.calls.map(([{ variableChanges }]) => variableChanges);
  };
  expect(tell(() => Object.assign(desk, { customer: people[1] }))).toEqual([{ 'desk.customer': people[1] }]);
  expect(tell(() => Object.assign(people[1], { note: 'VIP' }))).toEqual([{ 'desk.customer.note': 'VIP' }]);
  await read('#{desk.copy.note}');
  expect(tell(() => {})).toEqual([]);
  expect(tell(() => Object.assign(desk, { customer: null }))[0]).toMatchObject({
    'desk.customer': { '.null': true },
  });
});

it('tells the page of changes behind an index', async () => {
  const places = { items: [{ name: 'a' }, { name: 'b' }], at: 0, map: { k: 1 } };
  model.define({ variables: { places } });
  const expressions = ['#{places.items[places.at].name}', '#{places.items[1].name}', "#{places.map['k']}"];
  const show = () => expressions.map(getLocalValue);
  for (const expression of ['#{places.items}', '#{places.at}', ...expressions]) {
    await read(expression);
  }
  model.change(() => Object.assign(places, { at: 1, map: { k: 2 } }));
  expect(show()).toEqual(['b', 'b', 2]);
  model.change(() => places.items.pop());
  expect(getLocalValue('#{places.items}')).toEqual([{ name: 'a' }]);
});

it('knows a value by the longer names that pages have for it', async () => {
  const total =
    "#{bindings.orders.collectionModel.treeNodeBindings.providers['2'].bindings.total.inputValue}";
  await read('#{bindings.orders.collectionModel}');
  expect([await read('#{bindings.title.inputValue}'), await read(total)]).toEqual(['Shop', 2]);
  await write('#{bindings.title.inputValue}', 'Store');
  await write(total, 20);
  expect([bindings.title, orders.rows[1].total]).toEqual(['Store', 20]);
});

it('keeps a value and what is wrong with it', async () => {
  expect(await read('#{validationScope.unsetList}')).toContain('#{shop.name}');
  await write('#{shop.name}', '');
  expect(shop.name).toBe('');
  expect(await read('#{validationScope.invalidList}')).toEqual({
    '#{shop.name}': [{ name: 'ERROR', value: 'A shop has a name.' }],
  });
  await write('#{shop.name}', 'Corner');
  expect(await read('#{validationScope.invalidList}')).toEqual({});
  await write('#{shop.guests}', 20);
  expect(Object.keys((await read('#{validationScope.invalidList}')) as object)).toEqual(['#{shop.guests}']);
  // What was wrong with it may end with another value.
  await write('#{shop.room}', 20);
  expect(await read('#{validationScope.invalidList}')).toEqual({});
});

it('judges all others beside a validator that leads nowhere, as that of a row', async () => {
  define({ validators: { '#{row.count}': () => undefined } });
  const unset = await read('#{validationScope.unsetList}');
  expect(unset).toContain('#{pageFlowScope.cart.count}');
  expect(unset).not.toContain('#{row.count}');
});

it('makes no bean to tell which fields are still to be judged', async () => {
  const make = vi.fn(() => ({}));
  define({ beans: { 'shop.Form': make }, validators: { '#{pageFlowScope.form.name}': () => undefined } });
  await call('pushPageFlowScope');
  await call('setBeanDefinitions', [
    { beanName: 'form', fqnClassname: 'shop.Form', scope: 'pageFlow', props: [] },
  ]);
  expect(await read('#{validationScope.unsetList}')).toContain('#{pageFlowScope.form.name}');
  expect(make).not.toHaveBeenCalled();
  await call('popPageFlowScope');
});

it('judges the value that is there, not that of an earlier flow', async () => {
  const count = '#{pageFlowScope.cart.count}';
  const complaints = async () => Object.keys((await read('#{validationScope.invalidList}')) as object);
  const openFlow = async (first: number) => {
    await call('pushPageFlowScope');
    await call('setBeanDefinitions', [
      { beanName: 'cart', fqnClassname: 'shop.Cart', scope: 'pageFlow', props: [] },
    ]);
    await write(count, first);
  };
  await openFlow(99);
  expect(await complaints()).toEqual([count]);
  await call('popPageFlowScope');
  expect(await complaints()).toEqual([]);
  expect(await read('#{validationScope.unsetList}')).toContain(count);
  await openFlow(2);
  expect(await complaints()).toEqual([]);
  // What the model has changed since is still to be judged.
  model.change(() => Object.assign(model.evaluate('#{pageFlowScope.cart}') as object, { count: 50 }));
  expect(await read('#{validationScope.unsetList}')).toContain(count);
  await call('popPageFlowScope');
});

it('tells of a change in a record that calls itself a collection', async () => {
  const form = { '.type': 'TreeBindings', text: 'a' };
  model.define({ variables: { inbox: { form } } });
  await read('#{inbox.form}');
  model.change(() => Object.assign(form, { text: 'b' }));
  expect(getLocalValue('#{inbox.form}')).toMatchObject({ text: 'b' });
});

describe('rows', () => {
  const details: (CollectionChangeDetails | null | undefined)[] = [];
  beforeEach(() => {
    details.length = 0;
  });
  const listener = (_names: string[], change: CollectionChangeDetails | null | undefined) => {
    details.push(change);
  };
  const keys = async () => {
    const { treeNodeBindings } = (await read('#{bindings.orders.collectionModel}')) as {
      treeNodeBindings: { keys: string[]; providers: object };
    };
    return [treeNodeBindings.keys, Object.keys(treeNodeBindings.providers)];
  };

  it('come set by set, and change one by one', async () => {
    expect(await keys()).toEqual([
      ['a.b', '2', '3'],
      ['2', 'a.b'],
    ]);
    addBatchDataChangeListener(listener);
    model.change(() => {
      orders.rows[0].total = 10;
    });
    removeBatchDataChangeListener(listener);
    expect(details).toMatchObject([
      { 'bindings.orders.collectionModel': { itemized: true, created: [], updated: ['a.b'], deleted: [] } },
    ]);
  });

  it('show at once what is written in them', async () => {
    await keys();
    addBatchDataChangeListener(listener);
    await write("#{bindings.orders.collectionModel.treeNodeBindings.providers['a.b'].total}", 30);
    removeBatchDataChangeListener(listener);
    expect(details).toMatchObject([{ 'bindings.orders.collectionModel': { updated: ['a.b'] } }]);
  });

  it('refuse what is written to one that has gone', async () => {
    const path = "#{bindings.orders.collectionModel.treeNodeBindings.providers['gone'].total}";
    await expect(write(path, 30)).rejects.toMatchObject({
      message: expect.stringContaining('no row any more'),
    });
  });

  it('tell by their members where a value belongs', async () => {
    const notes = { 2: '' };
    define({ variables: { notes } });
    await keys();
    await write("#{notes[bindings.orders.collectionModel.treeNodeBindings.providers['2'].id]}", 'late');
    expect(notes).toEqual({ 2: 'late' });
  });

  it('come and go', async () => {
    await keys();
    const { rows } = orders;
    addBatchDataChangeListener(listener);
    model.change(() => {
      orders.rows = [{ id: 9 }, ...rows.slice(1)];
    });
    model.change(() => {
      orders.rows = rows;
    });
    removeBatchDataChangeListener(listener);
    const name = 'bindings.orders.collectionModel';
    expect(details).toMatchObject([
      { [name]: { created: [{ key: '9' }], updated: [], deleted: ['a.b'] } },
      { [name]: { created: [{ key: 'a.b' }], updated: [], deleted: ['9'] } },
    ]);
  });

  it('change places', async () => {
    await keys();
    model.change(() => orders.move('a.b', '3'));
    expect((await keys())[0]).toEqual(['2', 'a.b', '3']);
    model.change(() => orders.move('2', undefined));
    expect((await keys())[0]).toEqual(['a.b', '3', '2']);
  });

  it("are the author's own array, also after one has gone", async () => {
    model.change(() => {
      orders.remove(3);
      orderRows.push({ id: 4, total: 4 });
    });
    expect((await keys())[0]).toEqual(['a.b', '2', '4']);
  });
});

it('sends a collection that stands in a row, and its changes', async () => {
  const lines = model.collection([{ id: 1, text: 'a' }]);
  const days = model.collection([{ id: 'mon', lines }]);
  model.define({ variables: { plan: { days } } });
  const path = "plan.days.collectionModel.treeNodeBindings.providers['mon'].lines.collectionModel";
  const text = `#{${path}.treeNodeBindings.providers['1'].text}`;
  await read('#{plan.days.collectionModel}');
  expect(getLocalValue(`#{${path}}`)).toBeUndefined();
  await read(`#{${path}}`);
  expect(getLocalValue(text)).toBe('a');
  model.change(() => Object.assign(lines.rows[0], { text: 'b' }));
  expect(getLocalValue(text)).toBe('b');
});

it('gives each task flow a scope and beans of its own', async () => {
  const cart = {
    beanName: 'cart',
    fqnClassname: 'shop.Cart',
    scope: 'pageFlow',
    props: [
      { name: 'count', value: '#{shop.staff.length}' },
      { name: 'most', type: 'java.lang.Integer', value: '9' },
      { name: 'isNew', type: 'java.lang.Boolean', value: 'false' },
    ],
  };
  const changeFlow = async (method: string) => {
    await call(method);
    // The controller empties the page's own scope.
    addVariable('pageFlowScope', {});
  };
  await changeFlow('pushPageFlowScope');
  await call('setBeanDefinitions', [cart]);
  expect(await read('#{pageFlowScope.cart}')).toEqual({ count: 2, most: 9, isNew: false });
  await changeFlow('pushPageFlowScope');
  expect(await read('#{pageFlowScope.cart}')).toEqual({ '.null': true });
  await changeFlow('popPageFlowScope');
  expect(await read('#{pageFlowScope.cart.count}')).toBe(2);
});

it('knows the binding context that the page has to put back', async () => {
  await call('setContext', 'home.zux');
  expect(await call('getContextId')).toBe('home.zux');
  const getKeys = () =>
    ask((...callbacks) =>
      qiv.vq.api.invokeMethod(
        'vantrel.qivvq.bindings.iterator.IteratorHandler',
        'getKeys',
        'bindings.orders',
        ...callbacks,
      ),
    );
  expect(await getKeys()).toHaveLength(orderRows.length);
  await call('setContext', '@pay');
  await expect(getKeys()).rejects.toMatchObject({ message: expect.stringContaining('context @pay') });
  await call('setContext', '');
  expect(await call('getContextId')).toBeNull();
});

it('reports what it lacks', async () => {
  await expect(call('paint')).rejects.toMatchObject({ message: expect.stringContaining('no method paint') });
  await expect(
    call('setBeanDefinitions', [{ beanName: 'x', fqnClassname: 'shop.Nothing', props: [] }]),
  ).rejects.toMatchObject({ message: 'There is no class shop.Nothing' });
  await expect(
    ask((...callbacks) => invoke('#{shop.paint}', [], null, [], ...callbacks)),
  ).rejects.toMatchObject({ message: 'There is no method #{shop.paint}' });
  await expect(
    ask((...callbacks) => invoke('#{drink.more}', [], null, [], ...callbacks)),
  ).rejects.toMatchObject({ message: expect.stringContaining("copy the row's id") });
});
