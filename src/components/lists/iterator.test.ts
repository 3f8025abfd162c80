import { expect, it, vi } from 'vitest';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { addVariable, getLocalValue, processDataChangeEvent } from '../../core';
import { Framework, level } from '../../core/base';
import { pairs, useJava } from '../../core/java.fixture';
import { byId } from '../../platform/dom';
import '../common';
import '.';
import { collectionModel, setCollection, toProviders } from './collection.fixture';

const calls = useJava();
const textOf = (value: string) => `<zux:outputText value="${value}"/>`;
const repeat = (value: string, content: string) =>
  `<zux:iterator value="#{${value}}" var="row">${content}</zux:iterator>`;

it('repeats its children in its own place, for rows that are null too', () => {
  const page = showPage(
    `<zux:view>${textOf('-')}${repeat('list', textOf('#{row}') + textOf(','))}</zux:view>`,
    {
      list: ['a', null, null, 0],
    },
  );
  expect(page.textContent).toBe('-a,,,0,');
  expect(new Set([...page.querySelectorAll('[id]')].map(({ id }) => id)).size).toBe(11);
});

it('gives a variable its former value back', () => {
  const lists = [
    { name: 'A', parts: [{ name: 'a1' }, { name: 'a2' }] },
    { name: 'B', parts: null },
  ];
  addVariable('row', 'page');
  const page = showPage(repeat('lists', repeat('row.parts', textOf('#{row.name}')) + textOf('#{row.name}')), {
    lists,
  });
  expect(page.textContent).toBe('a1a2AB');
  expect(getLocalValue('#{row}')).toBe('page');
});

it.each(['vantrel.qivvq.bindings.dbf.TreeNode', 'TreeNodeIterator', 'TreeBindings', 'Attribute'])(
  'shows a record that calls itself %s',
  (type) => {
    const record = { '.type': type, name: 'a' };
    const name = textOf('#{row.name}');
    const page = showPage(repeat('list', name) + repeat('owner', textOf('x')) + textOf('b'), {
      list: [record],
      owner: { iterator: { ...record, length: 2 } },
    });
    expect(page.textContent).toBe('ab');
  },
);

it('tells the author of a page what a row lacks, but not what nothing lacks', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  Framework.init(level.WARNING);
  showPage(repeat('lists', textOf('#{row.nmae}') + textOf('#{row.part.size}')), {
    lists: [{ name: 'A', part: null }, { part: { '.null': true } }],
  });
  Framework.init(level.SEVERE);
  const row = warn.mock.calls.map(([line]) => String(line)).filter((line) => line.includes('#{row'));
  expect(row).toEqual([expect.stringContaining('#{row.nmae}: There is no "nmae".')]);
  warn.mockRestore();
});

it('follows single rows of a plain list, and what these name', () => {
  const rows = ['a', 'b'].map((name) => ({ name, kind: 'p' }));
  const groups = [{ parts: [{ name: 'x' }, { name: 'y' }] }];
  const page = showPage(
    repeat('m.rows', textOf('#{row.name}#{m.labels[row.kind]} ')) +
      repeat('m.groups', repeat('row.parts', textOf('#{row.name}'))),
    { m: { rows, groups, labels: { p: 1, v: 2 } } },
  );
  const first = page.querySelector('span');
  const steps: [string, unknown, string][] = [
    ['m.rows[1].name', 'B', 'a1 B1 xy'],
    ['m.rows[1].kind', 'v', 'a1 B2 xy'],
    ['m.labels.v', 3, 'a1 B3 xy'],
    ['m.rows[1]', { name: 'C', kind: 'p' }, 'a1 C1 xy'],
  ];
  for (const [term, value, text] of steps) {
    processDataChangeEvent({ variableChanges: { [term]: value } });
    expect(page.textContent).toBe(text);
  }
  expect(page.querySelector('span')).toBe(first);
  const row = { name: 'd', kind: 'v' };
  processDataChangeEvent({ variableChanges: { 'm.groups[0].parts[1].name': 'z', 'm.rows[2]': row } });
  expect(page.textContent).toBe('a1 C1 d3 xz');
});

it('waits for all rows of a collection, and draws changed ones anew', () => {
  const rows = [{ name: 'a' }, { name: 'b' }, { name: 'c' }];
  setCollection('parts', rows, 1);
  const page = showPage(`<zux:view>${repeat('parts.collectionModel', textOf('#{row.name}'))}</zux:view>`);
  calls[0].succeed(toProviders(rows.slice(1), 1));
  expect(page.textContent).toBe('abc');
  processDataChangeEvent({ providerChanges: { parts: { providers: { update: { K1: { name: 'B' } } } } } });
  expect(page.textContent).toBe('aBc');
});

it('shows a collection that stands in a row, or behind an index, also after other changes', () => {
  const inRow = "orders.collectionModel.treeNodeBindings.providers['K0'].lines";
  const lines = collectionModel(inRow, [{ name: 'a' }]);
  setCollection('orders', [{ name: 'A', lines: { collectionModel: lines } }]);
  const inner = repeat('order.lines.collectionModel', textOf('#{row.name}'));
  const page = showPage(
    `<zux:iterator value="#{orders.collectionModel}" var="order">${inner}</zux:iterator>` +
      repeat("months['may'].collectionModel", textOf('#{row.name}')),
    { months: { may: { collectionModel: collectionModel("months['may']", [{ name: 'm' }]) } } },
  );
  expect(page.textContent).toBe('am');
  processDataChangeEvent({ variableChanges: { other: 1 } });
  const update = { K0: { name: 'b' } };
  processDataChangeEvent({ providerChanges: { [inRow]: { providers: { update } } } });
  expect(page.textContent).toBe('bm');
});

it('follows a tap to the collection that a value chooses, and asks for that value alone', () => {
  const tabs = ['a', 'b'].map((name, tab) => ({
    collectionModel: collectionModel(`shop.tabs[${tab}]`, [{ name }]),
  }));
  const page = showPage(
    `${repeat('shop.tabs[shop.tab].collectionModel', textOf('#{row.name}'))}
    <zux:commandButton id="next"><zux:setPropertyListener from="1" to="#{shop.tab}"/></zux:commandButton>`,
    { shop: { tabs, tab: 0 } },
  );
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  touch(byId('next')!);
  calls[0].succeed([]);
  // An error in the answer to any other question would be shown to the user.
  expect(new Set(calls.slice(1).flatMap(({ params }) => params[0]))).toEqual(new Set(['#{shop.tab}']));
  calls[1].succeed(pairs({ '#{shop.tab}': 1 }));
  expect([page.textContent?.trim(), calls.length]).toEqual(['b', 2]);
});

it('hands over the row that the user taps also where a condition chooses the list', () => {
  const list = (name: string) => [{ parts: [{ name: `${name}0` }, { name: `${name}1` }] }];
  const pick =
    '<zux:commandButton><zux:setPropertyListener from="#{row.name}" to="#{hit}"/></zux:commandButton>';
  const inner = repeat('isWhole ? group.parts : none', pick);
  const page = showPage(
    `<zux:iterator value="#{isAll ? all : isLate ? late : open}" var="group">${inner}</zux:iterator>`,
    { isAll: false, isLate: true, isWhole: true, all: list('a'), late: list('l'), open: list('o'), none: [] },
  );
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  // The page doesn't show that yet.
  addVariable('isLate', false);
  touch(page.querySelectorAll<HTMLElement>('.zux-commandButton')[1]);
  const row = { name: '#{hit}', value: `#{late['0'].parts["1"].name}` };
  expect(calls[0].params).toMatchObject([false, [{ params: [[row]] }]]);
  calls[0].succeed([]);
});

it('hands over what stands in a list within a row, though both rows have the same variable', () => {
  setCollection('orders', [{ parts: [{ name: 'a' }, { name: 'b' }] }]);
  const pick =
    '<zux:commandButton><zux:setPropertyListener from="#{row.name}" to="#{hit}"/></zux:commandButton>';
  const page = showPage(repeat('orders.collectionModel', repeat('row.parts', pick)), {});
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  touch(page.querySelectorAll<HTMLElement>('.zux-commandButton')[1]);
  const order = 'orders.collectionModel.treeNodeBindings.providers["K0"]';
  const row = { name: '#{hit}', value: `#{${order}.parts["1"].name}` };
  expect(calls[0].params).toMatchObject([false, [{ params: [[row]] }]]);
  calls[0].succeed([]);
});

it.each(['iterator', 'listView'])(
  'shows a new row together with the rows within it, and meanwhile those that it had (%s)',
  (tag) => {
    const pathOf = (key: string) => `orders.collectionModel.treeNodeBindings.providers["${key}"].lines`;
    const linesOf = (key: string, name: string) => collectionModel(pathOf(key), [{ name }]);
    const inner = repeat('order.lines.collectionModel', textOf('#{row.name}'));
    setCollection('orders', [{ name: 'A', lines: { collectionModel: linesOf('K0', 'a') } }]);
    const order = textOf('#{order.name}') + inner;
    const row = tag === 'listView' ? `<zux:listItem>${order}</zux:listItem>` : order;
    const page = showPage(
      `<zux:view><zux:${tag} value="#{orders.collectionModel}" var="order">${row}</zux:${tag}></zux:view>`,
    );
    const former = page.querySelectorAll('.zux-outputText');
    const orders = collectionModel('orders', [{ name: 'B' }, { name: 'A' }]);
    processDataChangeEvent({ variableChanges: { 'orders.collectionModel': orders } });
    expect(page.textContent).toBe('Ba');
    const lines = { K0: linesOf('K0', 'b'), K1: linesOf('K1', 'a') };
    const values = Object.entries(lines).map(([key, value]) => [`#{${pathOf(key)}.collectionModel}`, value]);
    calls[0].succeed(pairs(Object.fromEntries(values)));
    expect(page.textContent).toBe('BbAa');
    expect([...former].every((text) => text.isConnected)).toBe(true);
  },
);

it.each([
  ['rows', { dirty: { K0: true } }, { K0: { name: 'b' } }],
  ['keys', { create: { K1: { name: 'c' } } }, ['K0', 'K1']],
])('reads a collection again when its row has come anew before its %s', (_case, providers, answer) => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const path = 'orders.collectionModel.treeNodeBindings.providers["K1"].lines';
  setCollection('orders', [{}, { lines: { collectionModel: collectionModel(path, [{ name: 'a' }]) } }]);
  const inner = repeat('order.lines.collectionModel', textOf('#{row.name}'));
  const page = showPage(
    `<zux:iterator value="#{orders.collectionModel}" var="order">${inner}</zux:iterator>`,
  );
  calls.length = 0;
  processDataChangeEvent({ providerChanges: { orders: { providers: { dirty: { K0: true } } } } });
  processDataChangeEvent({ providerChanges: { [path]: { providers } } });
  const [orders, lines] = calls.splice(0);
  orders.succeed({ K0: {}, K1: {} });
  lines.succeed(answer);
  const now = collectionModel(path, [{ name: 'b' }, { name: 'c' }]);
  for (const call of calls) {
    call.succeed(pairs({ [`#{${path}.collectionModel}`]: now }));
  }
  expect([page.textContent, log.mock.calls]).toEqual(['bc', []]);
  log.mockRestore();
});

it.each(['iterator', 'listView'])('shows a collection that was null at first (%s)', (tag) => {
  const name = textOf('#{row.name}');
  const row = tag === 'listView' ? `<zux:listItem>${name}</zux:listItem>` : name;
  const page = showPage(
    `<zux:view><zux:${tag} value="#{jobs.collectionModel}" var="row">${row}</zux:${tag}></zux:view>`,
    { jobs: { collectionModel: null } },
  );
  const jobs = collectionModel('jobs', [{ name: 'A' }, { name: 'B' }]);
  processDataChangeEvent({ variableChanges: { 'jobs.collectionModel': jobs } });
  expect(page.textContent).toBe('AB');
});

it('comes and goes with all its rows', () => {
  const page = showPage(
    `<zux:view>${['#{open}', 'false'].map((rendered) => repeat('list', textOf('#{row}')).replace('var', `rendered="${rendered}" var`)).join('')}</zux:view>`,
    { list: ['a', 'b'], open: true },
  );
  expect(page.textContent).toBe('ab');
  for (const [open, text] of [
    [false, ''],
    [true, 'ab'],
  ] as const) {
    processDataChangeEvent({ variableChanges: { open } });
    expect(page.textContent).toBe(text);
  }
});
