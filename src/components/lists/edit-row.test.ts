import { expect, it } from 'vitest';
import { showPage } from '../../../test/show-page';
import { processDataChangeEvent } from '../../core';
import { useJava } from '../../core/java.fixture';
import { getData } from '../../platform/dom';
import { findOnPage, processZuxEvent, ValueChangeEvent } from '../../runtime';
import { sendLost } from '../../runtime/events/process-event';
import '../common';
import '.';

const calls = useJava();

it.each([
  ['listView', (field: string) => `<zux:listItem>${field}</zux:listItem>`],
  ['iterator', (field: string) => field],
])('writes what is typed in a row of a plain list to where the Java side has it (%s)', (tag, wrap) => {
  const field = wrap('<zux:inputText id="name" value="#{row.name}"/>');
  const page = showPage(`<zux:${tag} value="#{team.people}" var="row">${field}</zux:${tag}>`, {
    team: { people: [{ name: 'Ann' }, { name: 'Ben' }] },
  });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  const [, second] = page.querySelectorAll('.zux-inputText');
  const node = getData(second, 'zuxNode')!;
  processZuxEvent(node, 'valueChange', 'value', 'Bea', new ValueChangeEvent('Ben', 'Bea'));
  expect(calls[0].params[1]).toMatchObject([
    { params: [[{ name: '#{team.people["1"].name}', value: 'Bea' }]] },
  ]);
  calls[0].succeed([]);
});

const lines = ['Pipe', 'Valve', 'Pump'].map((item) => ({ item, count: 1, price: 0 }));
const fields = `<zux:inputText id="count" value="#{line.count}"/><zux:inputText id="price" value="#{line.price}"/>`;

it.each([
  ['where its row is by then', [lines[1], lines[2]], ['#{order.lines["1"].price}']],
  [
    'when figures have been worked out anew',
    [...lines.slice(0, 2), { ...lines[2], count: 7 }],
    ['#{order.lines["2"].price}'],
  ],
  [
    'when the model has made something else of what was entered',
    [...lines.slice(0, 2), { ...lines[2], count: 'seven' }],
    ['#{order.lines["2"].price}'],
  ],
  ['to no other row when its own has gone', [lines[0], lines[1], { ...lines[0], item: 'Hose' }], []],
])('writes what waits for its turn %s', (_case, others, expected) => {
  const page = showPage(`<zux:iterator value="#{order.lines}" var="line">${fields}</zux:iterator>`, {
    order: { lines: structuredClone(lines) },
  });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  const [count, price] = [...page.querySelectorAll('.zux-inputText')]
    .slice(-2)
    .map((field) => getData(field, 'zuxNode')!);
  for (const [node, text] of [
    [count, '7'],
    [price, '30'],
  ] as const) {
    node.getElement()!.querySelector('input')!.value = text;
    processZuxEvent(node, 'valueChange', 'value', text);
  }
  processDataChangeEvent({ variableChanges: { 'order.lines': others } });
  calls[0].succeed([[]]);
  const written = calls.slice(1).flatMap(({ params }) => params[1]) as { params: [{ name: string }[]] }[];
  expect(written.map(({ params }) => params[0][0].name)).toEqual(expected);
  calls[1]?.succeed([[]]);
  const shown = [...page.querySelectorAll<HTMLInputElement>('[id$="price__inputElement"]')].map(
    ({ value }) => value,
  );
  expect(shown.filter((text) => text === '30')).toHaveLength(expected.length);
});

it('follows a row from list to list while its texts change too', () => {
  const page = showPage(
    `<zux:iterator value="#{people}" var="row"><zux:inputText id="name" value="#{row.name}"/></zux:iterator>`,
    { people: [{ name: 'Ann' }, { name: 'Ben' }, { name: 'Cem' }] },
  );
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  const node = getData(page.querySelectorAll('.zux-inputText')[2], 'zuxNode')!;
  for (const name of ['Ce', 'Cel', 'Celia']) processZuxEvent(node, 'valueChange', 'value', name);
  const push = (...names: string[]) =>
    processDataChangeEvent({ variableChanges: { people: names.map((name) => ({ name })) } });
  push('Ce', 'Ann', 'Ben');
  calls[0].succeed([[]]);
  // The model may also name single values, by the places of the list that comes with them.
  processDataChangeEvent({ variableChanges: { 'people[0].name': 'Ann' } });
  push('Ann', 'Cel', 'Ben');
  calls[1].succeed([[]]);
  const written = calls.map(
    ({ params }) => (params[1] as { params: [{ name: string }[]] }[])[0].params[0][0],
  );
  expect(written.map(({ name }) => name)).toEqual([2, 0, 1].map((place) => `#{people["${place}"].name}`));
  calls[2].succeed([[]]);
});

const pair = ['Ann', 'Ben'].map((name) => ({ name, size: 1 }));

it.each([
  ['by its figures where it has no texts', [{ size: 1 }, { size: 2 }], '', [{ size: 2 }]],
  [
    "by its figures, when the model hasn't kept what was entered",
    [{ size: 1 }, { size: 2 }],
    'Bea',
    [{ size: 2 }],
  ],
  ['by the only text, which the user has changed', pair, 'Bea', [{ name: 'Bea', size: 5 }, { name: 'Ann' }]],
  [
    'by the only text, when the model has kept that',
    pair,
    'Bea',
    [{ name: 'Ben', size: 5 }, { name: 'Ann' }],
  ],
  ...[null, 0, 'd1'].map((id): [string, object[], string, object[]] => [
    `when it has got another id than ${id} with what was entered`,
    [
      { id: 5, name: 'Ann' },
      { id, name: 'Ben' },
    ],
    'Bea',
    [
      { id: 17, name: 'Bea' },
      { id: 5, name: 'Ann' },
    ],
  ]),
  [
    'by its id, whatever its texts are by then',
    pair.map((row, id) => ({ id, ...row })),
    '',
    [
      { id: 1, name: 'Bea' },
      { id: 2, name: 'Ben' },
    ],
  ],
])('finds a row again %s', (_case, rows, entered, now) => {
  const page = showPage(
    `<zux:iterator value="#{people}" var="row"><zux:inputText id="name" value="#{row.name}"/></zux:iterator>`,
    { people: structuredClone(rows) },
  );
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  const node = getData(page.querySelectorAll('.zux-inputText')[1], 'zuxNode')!;
  if (entered) {
    processZuxEvent(node, 'valueChange', 'value', entered);
    calls[0].succeed([[]]);
  }
  processDataChangeEvent({ variableChanges: { people: now } });
  expect(findOnPage(node)?.key).toBe(0);
});

it('sends a text that was lost again to where its row is by then', () => {
  const people = ['x', ''].map((note, place) => ({ name: pair[place].name, note }));
  const page = showPage(
    `<zux:iterator value="#{people}" var="row"><zux:inputText id="note" value="#{row.note}"/></zux:iterator>`,
    { people },
  );
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  const node = getData(page.querySelectorAll('.zux-inputText')[1], 'zuxNode')!;
  processZuxEvent(node, 'valueChange', 'value', 'typed');
  processDataChangeEvent({ variableChanges: { people: [{ name: 'Cem', note: '' }, ...people] } });
  calls[0].fail(new Error('no connection'));
  const values = () => [...page.querySelectorAll('input')].map(({ value }) => value);
  expect(values()).toEqual(['', 'x', 'typed']);
  sendLost();
  const [, { params }] = calls;
  expect(params[1]).toMatchObject([{ params: [[{ name: '#{people["2"].note}', value: 'typed' }]] }]);
  calls[1].succeed([[]]);
});
