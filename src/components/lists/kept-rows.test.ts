import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { showPage } from '../../../test/show-page';
import { processDataChangeEvent } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { byId } from '../../platform/dom';
import '../common';
import '../panels';
import '.';

type Row = { name: string; isOpen: boolean };
/** A collection on the Java side. */
type Rows = Map<string, Row>;

const calls = useJava();
const LINES = /^jobs\.collectionModel\.treeNodeBindings\.providers\["(\w+)"\]\.lines$/;
let random: () => number;
let jobs: Rows;
let lines: Map<string, Rows>;
let created: number;

/** Always the same numbers for a seed, so that a failure can be seen again. */
function startRandom(seed: number): () => number {
  let state = seed * 2654435761;
  return () => {
    state = (Math.imul(state ^ (state >>> 15), 2246822519) + 3266489917) | 0;
    return ((state ^ (state >>> 13)) >>> 0) / 2 ** 32;
  };
}

function startModel(seed: number): void {
  random = startRandom(seed);
  [jobs, lines, created] = [new Map(), new Map(), 0];
}

const below = (limit: number) => Math.floor(random() * limit);
const makeRow = (): Row => ({ name: `${'ABC'[below(3)]}${below(100)}`, isOpen: below(4) > 0 });
const pathOf = (key: string) => `jobs.collectionModel.treeNodeBindings.providers["${key}"].lines`;

function addRow(rows: Rows): string {
  const key = `K${created++}`;
  const entries = [...rows];
  entries.splice(below(entries.length + 1), 0, [key, makeRow()]);
  replaceRows(rows, entries);
  if (rows === jobs) {
    lines.set(key, new Map([[`L${created++}`, makeRow()]]));
  }
  return key;
}

function replaceRows(rows: Rows, entries: [string, Row][]): void {
  rows.clear();
  for (const [key, row] of entries) rows.set(key, row);
}

const toModel = (id: string, rows: Rows) => ({
  '.type': 'TreeBindings',
  id,
  treeNodeBindings: { keys: [...rows.keys()], providers: pick(rows), columnBindings: {} },
});
/** The same records again and again, as from a container that doesn't write them down on the way. */
const pick = (rows: Rows, keys = [...rows.keys()]) =>
  Object.fromEntries(keys.map((key) => [key, rows.get(key) as Row]));

const rowsAt = (path: string): Rows => {
  const key = LINES.exec(path.replace(/'/g, '"'))?.[1];
  return (key ? lines.get(key) : jobs) ?? new Map();
};

/** One change of the model, and what Java tells of it. */
function change(): void {
  const key = [...jobs.keys()][below(jobs.size)];
  const isInner = below(3) === 0 && key !== undefined;
  const path = isInner ? pathOf(key) : 'jobs';
  const rows = rowsAt(path);
  const keys = [...rows.keys()];
  const chosen = keys[below(keys.length)];
  const tell = (providers: object) => processDataChangeEvent({ providerChanges: { [path]: { providers } } });
  const kind = chosen === undefined ? 0 : below(6);
  if (kind <= 1) {
    const added = [addRow(rows), ...(below(3) ? [] : [addRow(rows)])];
    tell({ create: pick(rows, added) });
  } else if (kind === 2) {
    rows.delete(chosen);
    tell({ remove: { [chosen]: null } });
  } else if (kind === 3) {
    Object.assign(rows.get(chosen) as Row, makeRow());
    tell({ update: pick(rows, [chosen]) });
  } else if (kind === 4) {
    Object.assign(rows.get(chosen) as Row, makeRow());
    tell({ dirty: { [chosen]: null } });
  } else {
    const entries = [...rows];
    entries.splice(below(entries.length), 0, ...entries.splice(below(entries.length), 1));
    replaceRows(rows, entries);
    Object.assign(rows.get(chosen) as Row, makeRow());
    processDataChangeEvent({ variableChanges: { [`${path}.collectionModel`]: toModel(path, rows) } });
  }
}

/** Java answers what it is asked, as things stand then. Now and then it refuses. */
function answer(refuses = false): void {
  const [call] = calls.splice(below(calls.length), 1);
  const [asked] = call.params as [string | string[]];
  if (refuses && below(8) === 0) {
    call.fail(new Error('no connection'));
  } else if (call.method === 'getKeys') {
    call.succeed([...rowsAt(asked as string).keys()]);
  } else if (call.method === 'fetchSetRelativeTo') {
    call.succeed(pick(rowsAt(asked as string)));
  } else {
    const values = (Array.isArray(asked) ? asked : []).map((name) => {
      const path = name.slice(2, -1).replace(/\.collectionModel$/, '');
      return [name, LINES.test(path.replace(/'/g, '"')) ? toModel(path, rowsAt(path)) : null];
    });
    call.succeed(pairs(Object.fromEntries(values)));
  }
}

/** What was refused is asked for again after a while. */
function settle(): void {
  do {
    while (calls.length > 0) answer();
    vi.advanceTimersByTime(60_000);
  } while (calls.length > 0);
}

/** Each element with its attributes and texts. */
function describePage(element: Element): string[] {
  const attributes = [...element.attributes]
    .map(({ name, value }) => `${name}=${value}`)
    .filter((text) => text !== 'style=');
  const texts = [...element.childNodes].flatMap((child) =>
    child instanceof Element ? describePage(child).map((line) => `  ${line}`) : (child.textContent ?? ''),
  );
  return [[element.localName, ...attributes.sort()].join(' '), ...texts];
}

// What was refused in one test may be asked for again in the next.
beforeAll(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] }));
afterAll(() => void vi.useRealTimers());

beforeEach(() => {
  qiv.vq.internal.zux.setVqContextInstance({ itemId: 1, viewId: 'jobs', zuxPage: 'jobs.zux' });
});

const NAME = '<zux:outputText id="name" value="#{job.name}"/>';
const INNER =
  '<zux:iterator value="#{job.lines.collectionModel}" var="line"><zux:outputText id="line" value="#{line.name}"/></zux:iterator>';
const ITERATOR = `<zux:iterator value="#{jobs.collectionModel}" var="job">${NAME}<zux:outputText value="open" rendered="#{job.isOpen}"/></zux:iterator>`;
const listOf = (attributes: string, content: string) =>
  `<zux:listView id="list" value="#{jobs.collectionModel}" var="job" ${attributes}>${content}</zux:listView>`;
const INNER_LIST = `<zux:listItem>${NAME}
  <zux:listView id="inner" value="#{job.lines.collectionModel}" var="line">
    <zux:listItem id="part"><zux:outputText value="#{line.name}"/></zux:listItem>
  </zux:listView></zux:listItem>`;
const GROUPED = 'dividerAttribute="name" dividerMode="firstLetter" showDividerCount="true"';

it.each([
  ['a list', listOf('', `<zux:listItem>${NAME}</zux:listItem>`)],
  [
    'groups',
    listOf(
      `${GROUPED} collapsibleDividers="true" collapsedDividers="B"`,
      `<zux:listItem>${NAME}</zux:listItem>`,
    ),
  ],
  ['some at a time', listOf(`fetchSize="4" ${GROUPED}`, `<zux:listItem>${NAME}</zux:listItem>`)],
  ['those that are open', listOf(GROUPED, `<zux:listItem rendered="#{job.isOpen}">${NAME}</zux:listItem>`)],
  ['rows with rows', listOf(GROUPED, `<zux:listItem>${NAME}${INNER}</zux:listItem>`)],
  ['lists in rows', listOf('', INNER_LIST)],
  ['an iterator', `<zux:outputText value="Jobs"/>${ITERATOR}<zux:outputText value="End"/>`],
  ['one in a group', `<zux:panelGroupLayout>${ITERATOR}<zux:outputText value="End"/></zux:panelGroupLayout>`],
  [
    'one in a row of cells',
    `<zux:panelGroupLayout layout="horizontal" halign="end">${ITERATOR}</zux:panelGroupLayout>`,
  ],
  [
    'one in a form',
    `<zux:panelFormLayout>${ITERATOR.replace(/outputText/g, 'inputText')}</zux:panelFormLayout>`,
  ],
  [
    'one on a page',
    `<zux:panelPage><zux:facet name="header">${ITERATOR}</zux:facet>${ITERATOR}</zux:panelPage>`,
  ],
  [
    'one in a table',
    `<zux:tableLayout>${ITERATOR.replace(NAME, `<zux:rowLayout><zux:cellFormat>${NAME}</zux:cellFormat></zux:rowLayout>`)}</zux:tableLayout>`,
  ],
  ['plain rows', `<zux:outputText value="Jobs"/>${ITERATOR.replace('jobs.collectionModel', 'plain')}`],
  [
    'a plain list',
    listOf(GROUPED, `<zux:listItem>${NAME}</zux:listItem>`).replace('jobs.collectionModel', 'plain'),
  ],
  ['iterators in one', `<zux:outputText value="Jobs"/>${ITERATOR.replace(NAME, NAME + INNER)}`],
])('shows %s after any changes as if drawn anew', (_case, tags) => {
  for (let seed = 1; seed <= 20; seed++) {
    startModel(seed);
    for (let count = below(8); count > 0; count--) addRow(jobs);
    const page = showPage(`<zux:view>${tags}</zux:view>`, {
      jobs: { collectionModel: toModel('jobs', jobs) },
      plain: [...jobs.values()],
    });
    settle();
    for (let step = below(6); step >= 0; step--) {
      change();
      processDataChangeEvent({ variableChanges: { plain: [...jobs.values()] } });
      while (calls.length > 0 && below(3)) answer(true);
    }
    settle();
    const shown = describePage(page);
    const anew = showPage(`<zux:view>${tags}</zux:view>`);
    settle();
    expect(shown, `seed ${seed}`).toEqual(describePage(anew));
  }
});

it('draws only what is new: the reader stays at his place, and each row in its element', () => {
  startModel(1);
  jobs = new Map(
    Array.from({ length: 60 }, (_, i) => [
      `K${i}`,
      { name: `${'ABC'[Math.floor(i / 20)]}${i}`, isOpen: true },
    ]),
  );
  showPage(
    listOf(`${GROUPED} inlineStyle="height: 200px; overflow: auto"`, `<zux:listItem>${NAME}</zux:listItem>`),
    {
      jobs: { collectionModel: toModel('jobs', jobs) },
    },
  );
  const list = byId('list')!;
  const reader = byId('list:K30:_auto1')!;
  reader.focus();
  const { top } = reader.getBoundingClientRect();
  const left = vi.fn();
  reader.addEventListener('blur', left);
  const former = [...list.children];
  const entries = [...jobs];
  const [moved] = entries.splice(40, 1);
  entries.splice(1, 1);
  entries.splice(5, 0, ['new', { name: 'A', isOpen: true }]);
  entries.splice(50, 0, moved);
  replaceRows(jobs, entries);
  processDataChangeEvent({
    providerChanges: { jobs: { providers: { create: pick(jobs, ['new']), remove: { K1: null } } } },
  });
  settle();
  const added = [...list.children].filter((element) => !former.includes(element));
  expect(added.map(({ id }) => id)).toEqual(['list:new:_auto1']);
  expect(former.filter((element) => !element.isConnected).map(({ id }) => id)).toEqual(['list:K1:_auto1']);
  expect([document.activeElement, left.mock.calls.length]).toEqual([reader, 0]);
  expect(reader.getBoundingClientRect().top).toBeCloseTo(top, 0);
});

it.each([
  ['of an iterator on a page', `<zux:panelPage>${ITERATOR}</zux:panelPage>`],
  ['of an iterator in a group', `<zux:panelGroupLayout>${ITERATOR}</zux:panelGroupLayout>`],
  ['of an iterator in a form', `<zux:panelFormLayout>${ITERATOR}</zux:panelFormLayout>`],
  ['with rows in them', listOf('', `<zux:listItem>${NAME}${INNER}</zux:listItem>`)],
  ['with lists in them', listOf('', INNER_LIST)],
])('leaves rows %s in their elements when others come and go', (_case, tags) => {
  startModel(1);
  for (let i = 0; i < 4; i++) addRow(jobs);
  const page = showPage(tags, { jobs: { collectionModel: toModel('jobs', jobs) } });
  settle();
  const former = [...page.querySelectorAll('.zux-node')];
  const added = addRow(jobs);
  jobs.delete('K2');
  const providers = { create: pick(jobs, [added]), remove: { K2: null } };
  processDataChangeEvent({ providerChanges: { jobs: { providers } } });
  settle();
  const present = [...page.querySelectorAll('.zux-node')];
  const drawn = present.filter((element) => !former.includes(element));
  const gone = former.filter((element) => !present.includes(element));
  const rowOf = ({ id }: Element) => /:(K\d+):/.exec(id)?.[1];
  expect([new Set(drawn.map(rowOf)), new Set(gone.map(rowOf))]).toEqual([new Set([added]), new Set(['K2'])]);
});

it.each([
  ['rows', `<zux:listItem>${NAME}${INNER}</zux:listItem>`],
  ['lists', INNER_LIST],
])(
  'shows the %s in a row until it hears of the new ones, and waits for none on the next page',
  (_case, item) => {
    startModel(1);
    const first = addRow(jobs);
    const [{ name: line }] = (lines.get(first) as Rows).values();
    const show = () => showPage(listOf('', item), { jobs: { collectionModel: toModel('jobs', jobs) } });
    const tell = (providers: object) => processDataChangeEvent({ providerChanges: { jobs: { providers } } });
    const page = show();
    settle();
    jobs.set(first, { name: 'new', isOpen: true });
    tell({ update: pick(jobs, [first]) });
    expect(page.textContent?.replace(/\s/g, '')).toBe(`new${line}`);
    settle();
    tell({ create: pick(jobs, [addRow(jobs)]) });
    answer();
    const next = show();
    while (calls.length > 0) answer();
    expect(next.querySelectorAll('[id$=":name"]')).toHaveLength(2);
    settle();
  },
);

it('lets the user type on in a row that moves', async () => {
  startModel(1);
  for (let i = 0; i < 4; i++) addRow(jobs);
  const field = '<zux:listItem><zux:inputText id="field" value="#{job.name}"/></zux:listItem>';
  showPage(listOf('', field), { jobs: { collectionModel: toModel('jobs', jobs) } });
  const [first, ...others] = jobs;
  const { name } = first[1];
  const input = byId(`list:${first[0]}:field`)!.querySelector('input')!;
  input.focus();
  await userEvent.keyboard('x');
  replaceRows(jobs, [others[0], first, ...others.slice(1)]);
  processDataChangeEvent({ variableChanges: { 'jobs.collectionModel': toModel('jobs', jobs) } });
  await userEvent.keyboard('y');
  expect([document.activeElement, input.value, calls.length]).toEqual([input, `${name}xy`, 0]);
  replaceRows(jobs, [...others, first]);
  processDataChangeEvent({ variableChanges: { 'jobs.collectionModel': toModel('jobs', jobs) } });
  await userEvent.keyboard('z');
  expect([document.activeElement, input.value, calls.length]).toEqual([input, `${name}xyz`, 0]);
  input.blur();
  expect(calls[0].params).toMatchObject([[{ value: `${name}xyz` }]]);
  calls[0].succeed([]);
});
