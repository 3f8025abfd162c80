import { beforeEach, describe, expect, it, vi } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { addVariable, type CollectionModel, getLocalValue, processDataChangeEvent } from '../../core';
import { getInfoString } from '../../core/base';
import { pairs, useJava } from '../../core/java.fixture';
import { byId, getData } from '../../platform/dom';
import { loadTestLocales } from '../../platform/formatting/locales.fixture';
import { pauseUIChanges, resumeUIChanges, setClientState } from '../../runtime';
import '../common';
import '../panels';
import '../date';
import '../selects';
import '.';
import { collectionModel, setCollection, toProviders } from './collection.fixture';

const calls = useJava();
const ITEM = '<zux:listItem id="item"><zux:outputText id="name" value="#{job.name}"/></zux:listItem>';
const MORE = getInfoString('ZUXInfoBundle', 'zux_listView_MSG_LOAD_MORE_ROWS');

const makeRows = (count: number, start = 0) =>
  Array.from({ length: count }, (_, index) => ({ name: `n${start + index}` }));
const namesOf = (count: number) => makeRows(count).map(({ name }) => name);
const showList = (attributes = '', content = ITEM) =>
  showPage(
    `<zux:listView id="list" value="#{jobs.collectionModel}" var="job" ${attributes}>${content}</zux:listView>`,
  );
const list = () => byId('list')!;
const texts = () => [...list().children].map(({ textContent }) => textContent);
const change = (variableChanges: Record<string, unknown>) => processDataChangeEvent({ variableChanges });
const update = (...changed: number[]) => {
  const rows = Object.fromEntries(changed.map((index) => [`K${index}`, { name: `new ${index}` }]));
  processDataChangeEvent({ providerChanges: { jobs: { providers: { update: rows } } } });
};
const loadMore = () => touch(list().querySelector('.zux-listItem-moreRows')!);

beforeEach(() => {
  qiv.vq.internal.zux.setVqContextInstance({ itemId: 1, viewId: 'jobs', zuxPage: 'jobs.zux' });
});

it('draws the rows between its facets', () => {
  setCollection('jobs', makeRows(1));
  const facet = (name: string) => `<zux:facet name="${name}"><zux:outputText value="${name}"/></zux:facet>`;
  showList('maxRows="0" fetchSize="1"', facet('header') + ITEM + facet('footer'));
  expect(texts()).toEqual(['header', MORE, 'footer']);
  loadMore();
  expect(texts()).toEqual(['header', 'n0', 'footer']);
  const row = list().children[1];
  expect([row.id, row.getAttribute('data-listViewRk'), row.getAttribute('role')]).toEqual([
    'list:K0:item',
    'K0',
    'button listitem',
  ]);
  change({ 'jobs.collectionModel': { '.null': true } });
  expect(texts()).toEqual([]);
  change({ 'jobs.collectionModel': collectionModel('jobs', makeRows(1)) });
  expect(texts()).toEqual(['header', 'n0', 'footer']);
  const value = '#{true ? none : none}';
  showPage(`<zux:listView id="list" value="${value}">${facet('header')}</zux:listView>`, { none: null });
  expect(texts()).toEqual([]);
});

it('shows its rows once it hears that they are there, and asks for that with the list', () => {
  const rendered =
    '<zux:listItem rendered="#{late.open}"><zux:outputText value="#{job.name}"/></zux:listItem>';
  setCollection('jobs', makeRows(2), 0);
  showList('', rendered);
  expect(calls[0].params[0]).toContain('#{late.open}');
  calls[1].succeed(toProviders(makeRows(2), 0));
  expect(document.querySelectorAll('.zux-listItem')).toHaveLength(0);
  calls[0].succeed(pairs({ '#{late.open}': true }));
  expect(texts()).toEqual(namesOf(2));
});

describe('shows page by page', () => {
  it.each([
    ['', 30, []],
    ['fetchSize="0"', 25, [30]],
    ['fetchSize="-3"', 30, []],
    ['fetchSize="many"', 30, []],
    ['fetchSize="12 rows"', 12, [24, 30]],
    ['maxRows="10"', 10, [30]],
    ['maxRows="10" fetchSize="5"', 10, [15, 20, 25, 30]],
    ['maxRows="all" fetchSize="29"', 29, [30]],
    ['maxRows="30" fetchSize="5"', 30, []],
  ])('with %s', (attributes, first, next) => {
    setCollection('jobs', makeRows(30));
    showList(attributes);
    for (const count of [first, ...next]) {
      expect(texts()).toEqual(count < 30 ? [...namesOf(count), MORE] : namesOf(30));
      if (count < 30) loadMore();
    }
  });

  it('as many rows as an expression says, each once', () => {
    setCollection('jobs', makeRows(6));
    addVariable('shown', 2);
    showList('maxRows="#{shown}"');
    const first = list().firstElementChild;
    for (const count of [3, '5']) change({ shown: count });
    expect(texts()).toEqual([...namesOf(5), MORE]);
    expect(list().firstElementChild).toBe(first);
    change({ shown: 1 });
    expect(texts()).toEqual(['n0', MORE]);
    change({ shown: 2, 'jobs.collectionModel': collectionModel('jobs', makeRows(3)) });
    expect(texts()).toEqual(['n0', 'n1', MORE]);
  });

  it('and leaves those that are there in their elements', () => {
    const day = { '.type': 'java.util.Date', time: 0 };
    setCollection('jobs', [{ day }, { day }]);
    showList('fetchSize="1"', '<zux:listItem><zux:inputDate value="#{job.day}"/></zux:listItem>');
    const field = list().querySelector('.zux-inputDate')!;
    loadMore();
    expect([list().querySelectorAll('.zux-inputDate').length, field.isConnected]).toEqual([2, true]);
  });

  it('after fetching what is missing, also when the first attempt fails', () => {
    setCollection('jobs', makeRows(8), 2);
    showList('fetchSize="3"');
    expect(document.querySelector('#list')).toBe(null);
    calls[0].succeed(toProviders(makeRows(2, 2), 2));
    expect(texts()).toEqual([...namesOf(3), MORE]);
    loadMore();
    calls[1].fail(new Error('no connection'));
    expect(texts()).toEqual([...namesOf(3), MORE]);
    loadMore();
    calls[2].succeed(toProviders(makeRows(4, 4), 4));
    expect(texts()).toEqual([...namesOf(6), MORE]);
    expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0);
  });

  it('with the first rows too when they were refused before', () => {
    setCollection('jobs', makeRows(6), 0);
    showList('fetchSize="2"');
    calls[0].fail(new Error('no connection'));
    expect(texts()).toEqual([MORE]);
    loadMore();
    calls[1].succeed(toProviders(makeRows(4)));
    expect(texts()).toEqual([...namesOf(4), MORE]);
  });

  it('and offers more as long as there are any', () => {
    setCollection('jobs', makeRows(2));
    showList('fetchSize="2"');
    for (const [count, offer] of [
      [3, [MORE]],
      [2, []],
    ] as const) {
      change({ 'jobs.collectionModel': collectionModel('jobs', makeRows(count)) });
      expect(texts()).toEqual([...namesOf(2), ...offer]);
    }
  });

  it('without taking the second of two quick taps for a row that has come under the finger', async () => {
    setCollection('jobs', makeRows(4));
    showList('fetchSize="2"');
    const { x, y, width } = list().querySelector('.zux-listItem-moreRows')!.getBoundingClientRect();
    const tap = () => {
      touch(document.elementFromPoint(x + 9, y + 9)!, [x + width / 2, y + 9]);
      return list().querySelector('.zux-listItem-selected')?.textContent;
    };
    tap();
    expect([texts(), tap()]).toEqual([namesOf(4), undefined]);
    await expect.poll(tap).toBe('n2');
  });

  it.each([
    ['', '', 'n4'],
    ['', '<zux:commandButton text="Call"/>', 'n4'],
    ['editMode="true"', '', 'n4'],
    ['dividerAttribute="name" collapsibleDividers="true" collapsedDividers="n4 n5"', '', 'n6'],
  ])(
    'and leads to the first new row that is seen, also without touch (%s%s)',
    async (attributes, more, name) => {
      setCollection('jobs', makeRows(8));
      const text = '<zux:outputText value="#{job.name}"/>';
      showList(`fetchSize="4" ${attributes}`, `<zux:listItem>${text}${more}</zux:listItem>`);
      list().querySelector<HTMLElement>('.zux-listItem-moreRows')!.focus();
      await userEvent.keyboard('{Enter}');
      expect(document.activeElement?.closest('.zux-listItem')?.textContent).toContain(name);
    },
  );

  it('and again as many when the user comes back, at the same place', () => {
    setCollection('jobs', makeRows(30));
    const attributes = 'fetchSize="10" inlineStyle="height: 100px; overflow: auto"';
    showList(attributes);
    loadMore();
    list().scrollTop = 50;
    const node = qiv.vq.api.zux.getPageRootNode()!.getChildren()[0];
    node.getTypeHandler()!.preDestroy!([list()] as never, node);
    showList(attributes);
    expect(texts()).toEqual([...namesOf(20), MORE]);
    expect(list().scrollTop).toBe(50);
  });

  it('and as many of the rows that come in their place', () => {
    setCollection('jobs', makeRows(30));
    showList('fetchSize="10"');
    loadMore();
    change({ 'jobs.collectionModel': collectionModel('jobs', makeRows(29, 1)) });
    expect(texts()).toHaveLength(21);
  });
});

describe('follows the model', () => {
  beforeEach(() => setCollection('jobs', makeRows(4)));

  it('in changed rows alone', () => {
    showList('maxRows="3"');
    const before = [...list().children];
    update(1, 2);
    expect(texts()).toEqual(['n0', 'new 1', 'new 2', MORE]);
    expect([list().children[0], list().children[3]]).toEqual([before[0], before[3]]);
  });

  it('in a single value, also when the row has another place by then', () => {
    showList();
    const { treeNodeBindings } = getLocalValue('#{jobs.collectionModel}') as CollectionModel;
    treeNodeBindings!.keys.shift();
    change({ 'jobs.collectionModel.treeNodeBindings.providers["K1"].name': 'new 1' });
    change({ "jobs.collectionModel.treeNodeBindings.providers['K2'].name": 'new 2' });
    expect(texts()).toEqual(['n0', 'new 1', 'new 2', 'n3']);
  });

  it('in a value, by whichever of its names the page reads it and Java tells of it', () => {
    const names = ['name', 'bindings.name.inputValue', 'dataProvider.name'];
    const shown = names.map((name) => `<zux:outputText value="#{job.${name}} "/>`).join('');
    showList('maxRows="1"', `<zux:listItem>${shown}</zux:listItem>`);
    for (const name of names) {
      change({ [`jobs.collectionModel.treeNodeBindings.providers["K0"].${name}`]: name });
      expect(texts()[0]).toBe(`${name} ${name} ${name} `);
    }
  });

  it('in a row that comes together with one of its values', () => {
    setCollection('jobs', [{ name: 'old', isOpen: true }]);
    const options = ['old', 'new']
      .map((text) => `<zux:selectItem label="${text}" value="${text}"/>`)
      .join('');
    showList(
      '',
      `<zux:listItem><zux:outputText value="open" rendered="#{job.isOpen}"/>
        <zux:selectOneChoice value="#{job.name}">${options}</zux:selectOneChoice></zux:listItem>`,
    );
    const row = { name: 'new', isOpen: false };
    const path = 'jobs.collectionModel.treeNodeBindings.providers["K0"]';
    processDataChangeEvent({
      variableChanges: { [`${path}.name`]: row.name, [`${path}.isOpen`]: row.isOpen },
      providerChanges: { jobs: { providers: { update: { K0: row } } } },
    });
    expect([texts()[0], list().querySelector('select')!.value]).toEqual(['oldnew', 'new']);
  });

  it('in a new row that is yet to be fetched, when another one has changed with it', () => {
    showList();
    processDataChangeEvent({
      variableChanges: { 'jobs.collectionModel': collectionModel('jobs', makeRows(5), 4) },
      providerChanges: { jobs: { providers: { update: { K1: { name: 'new 1' } } } } },
    });
    calls[0].succeed(toProviders(makeRows(1, 4), 4));
    expect(texts()).toEqual(['n0', 'new 1', 'n2', 'n3', 'n4']);
  });

  it('when other rows come, in the same element, which a finger may be scrolling', () => {
    showList('maxRows="3"');
    const before = list();
    change({ 'jobs.collectionModel': collectionModel('jobs', makeRows(2, 7)) });
    expect(texts()).toEqual(['n7', 'n8']);
    change({ 'jobs.collectionModel': null });
    expect(texts()).toEqual([]);
    expect(list()).toBe(before);
  });

  it('while the user types in a row, although the rows must be fetched anew', async () => {
    showList('', '<zux:listItem><zux:inputText value="#{job.name}"/></zux:listItem>');
    const editor = () => document.querySelectorAll('input')[1];
    editor().focus();
    await userEvent.keyboard('x');
    change({ 'jobs.collectionModel': collectionModel('jobs', makeRows(5), 1) });
    expect(document.activeElement).toBe(editor());
    calls[0].succeed(toProviders(makeRows(4, 1), 1));
    await userEvent.keyboard('y');
    editor().blur();
    expect(calls[1].params).toMatchObject([[{ value: 'n1xy' }]]);
    calls[1].succeed([]);
  });

  const inner = '<zux:listView><zux:listItem/></zux:listView>';
  const group = '<zux:panelGroupLayout><zux:inputText rendered="#{isEdited}"/></zux:panelGroupLayout>';
  const comeAndGo = () => {
    for (const count of [2, 4]) {
      change({ 'jobs.collectionModel': collectionModel('jobs', makeRows(count, 2)) });
    }
  };

  it.each<[attributes: string, ofItem: string, content: string, meanwhile?: () => void]>([
    ['dividerAttribute="name" showDividerCount="true"', '', '<zux:inputText/>', comeAndGo],
    ['dividerAttribute="name" collapsibleDividers="true" collapsedDividers="n1 n3"', '', '', () => update(1)],
    ['fetchSize="2"', 'showLinkIcon="false"', inner, () => loadMore()],
    ['', '', '<zux:inputText rendered="#{isEdited}"/>', () => touch(list().children[1])],
    ['', '', '<zux:inputText rendered="#{!isEdited}"/>'],
    ['', 'shortDesc="#{isEdited}"', group],
    ['', '', group, comeAndGo],
    ['dividerAttribute="name"', `rendered="#{isEdited or job.name != 'n1'}"`, ''],
    ['', '', '', () => list().querySelector<HTMLElement>('.zux-listItem-handle')!.click()],
  ])('into editing and back, with the same rows: %s %s %s', (attributes, ofItem, content, meanwhile) => {
    setCollection('jobs', makeRows(4));
    addVariable('isEdited', false);
    const item = `<zux:listItem ${ofItem}><zux:outputText value="#{job.name}"/>${content}</zux:listItem>`;
    showList(`editMode="#{isEdited}" ${attributes}`, item);
    const [first] = list().querySelectorAll('.zux-listItem');
    touch(first);
    change({ isEdited: true });
    meanwhile?.();
    const rows = [...list().querySelectorAll(':scope > :not(.zux-listItem-moreRows)')];
    expect(rows.map((row) => row.querySelectorAll('.zux-listItem-handle').length)).toEqual([1, 1, 1, 1]);
    change({ isEdited: false });
    const look = () =>
      [...list().querySelectorAll('*')].map(({ attributes }) =>
        [...attributes]
          .map(({ name, value }) => value && `${name}=${value.split(' ').sort()}`)
          .sort()
          .join(' ')
          .trim(),
      );
    const edited = look();
    expect(first.isConnected).toBe(ofItem !== 'shortDesc="#{isEdited}"');
    getData(list(), 'zuxNode')!.rerenderNode();
    expect(edited).toEqual(look());
  });

  it('when it is edited and grows in the same moment, as do the lists in its rows', () => {
    addVariable('isEdited', false);
    addVariable('shown', 2);
    addVariable('lines', ['']);
    const lines = '<zux:listView value="#{lines}" editMode="#{isEdited}"><zux:listItem/></zux:listView>';
    const item = `<zux:listItem><zux:outputText value="#{job.name}"/>${lines}</zux:listItem>`;
    showList('editMode="#{isEdited}" maxRows="#{shown}"', item);
    processDataChangeEvent({
      variableChanges: { isEdited: true, shown: 4 },
      providerChanges: { jobs: { providers: { update: { K0: { name: 'new' } } } } },
    });
    expect(texts()[0]).toBe('new');
    expect(list().querySelectorAll('.zux-listItem-handle')).toHaveLength(8);
  });
});

it('numbers the rows that stand in the page, and marks the selected one also when it is drawn alone', () => {
  const item = (attribute = '') => `<zux:listItem ${attribute}/>`;
  const items = [item(), item('rendered="#{isOpen}"'), item('inlineStyle="order: #{title}"')];
  showPage(`<zux:listView id="list">${items.join('')}</zux:listView>`, { title: 'first', isOpen: false });
  const rows = () =>
    [...list().children].map(
      (row) => row.getAttribute('data-listViewRk') + (row.ariaCurrent ? ' selected' : ''),
    );
  touch(list().children[1]);
  change({ title: 2 });
  expect(rows()).toEqual(['0', '1 selected']);
  change({ isOpen: true });
  expect(rows()).toEqual(['0', '1', '2 selected']);
});

it('follows the selected row of a plain list, but not by keeping all lists that have come since', async () => {
  const { WeakRef: Trace } = globalThis as unknown as {
    WeakRef: new (target: object) => { deref(): unknown };
  };
  const traces: InstanceType<typeof Trace>[] = [];
  const makeCrew = (turn: number) => {
    const mark = {};
    traces.push(new Trace(mark));
    const crew = ['Ann', 'Bo', 'Cy'].map((name) => ({ name, turn, mark }));
    return [...crew.slice(turn % 3), ...crew.slice(0, turn % 3)];
  };
  showPage(`<zux:listView id="list" value="#{crew}" var="job">${ITEM}</zux:listView>`, { crew: makeCrew(0) });
  touch(list().children[1]);
  for (let turn = 1; turn <= 100; turn++) {
    change({ crew: makeCrew(turn) });
  }
  expect(list().querySelector('.zux-listItem-selected')?.textContent).toBe('Bo');
  await cdp().send('HeapProfiler.collectGarbage');
  expect(traces.filter((trace) => trace.deref()).length).toBeLessThan(50);
});

describe('goes on showing its rows', () => {
  const push = (providers: object) => processDataChangeEvent({ providerChanges: { jobs: { providers } } });
  const rowTexts = () =>
    [...document.querySelectorAll('[id$=":name"]')].map(({ textContent }) => textContent);
  const NAMES = '<zux:outputText id="name" value="#{job.name}"/>';

  beforeEach(() => setCollection('jobs', makeRows(3)));

  it.each([
    ['removed', { remove: { K1: 1 } }, ['K0', 'K2'], ['n0', 'n2']],
    ['created', { create: { K9: { name: 'n9' } } }, ['K9', 'K0', 'K1', 'K2'], ['n9', 'n0', 'n1', 'n2']],
  ])('until it is known which ones there are, when one is %s', (_case, providers, keys, after) => {
    showList();
    push(providers);
    expect(rowTexts()).toEqual(['n0', 'n1', 'n2']);
    calls[0].fail(new Error('no connection'));
    expect(rowTexts()).toEqual(['n0', 'n1', 'n2']);
    push(providers);
    calls[1].succeed(keys);
    expect([rowTexts(), calls.length]).toEqual([after, 2]);
    expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0);
  });

  it.each([
    ['with the rows', { isEdited: true, look: 'new' }, {}],
    ['after them', {}, { isEdited: true, look: 'new' }],
  ])('and then draws what else of the list has changed %s', (_case, together, later) => {
    change({ isEdited: false, look: 'old' });
    showList('editMode="#{isEdited}" styleClass="#{look}"');
    const providerChanges = { jobs: { providers: { remove: { K1: 1 } } } };
    processDataChangeEvent({ variableChanges: together, providerChanges });
    change(later);
    calls[0].succeed(['K0', 'K2']);
    expect(rowTexts()).toEqual(['n0', 'n2']);
    expect([
      list().classList.contains('new'),
      list().querySelectorAll('.zux-listItem-handle').length,
    ]).toEqual([true, 2]);
  });

  it('and asks again which ones there are, and for those in a row, when the model has refused that', () => {
    const path = 'crews.collectionModel.treeNodeBindings.providers["K0"].jobs';
    const jobs = { collectionModel: collectionModel(path, makeRows(2)) };
    setCollection('crews', [
      { name: 'A', jobs },
      { name: 'B', jobs: null },
    ]);
    showPage(`<zux:iterator value="#{crews.collectionModel}" var="crew"><zux:outputText id="crew:name" value="#{crew.name}"/>
      <zux:iterator value="#{crew.jobs.collectionModel}" var="job">${NAMES}</zux:iterator></zux:iterator>`);
    const change = (providers: object) =>
      processDataChangeEvent({ providerChanges: { crews: { providers } } });
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    change({ remove: { K1: 1 } });
    calls[0].fail(new Error('no connection'));
    expect(rowTexts()).toEqual(['A', 'n0', 'n1', 'B']);
    vi.advanceTimersByTime(2000);
    calls[1].succeed(['K0']);
    expect(rowTexts()).toEqual(['A', 'n0', 'n1']);

    change({ update: { K0: { name: 'AA' } } });
    calls[2].fail(new Error('no connection'));
    vi.advanceTimersByTime(2000);
    calls[3].succeed(pairs({ [`#{${path}.collectionModel}`]: jobs.collectionModel }));
    vi.advanceTimersByTime(60_000);
    vi.useRealTimers();
    expect([rowTexts(), calls.length]).toEqual([['AA', 'n0', 'n1'], 4]);
  });

  it('and asks again, also when a value has chosen the list', () => {
    const lists = { a: { collectionModel: collectionModel('m.lists[m.key]', makeRows(2)) } };
    showPage(`<zux:iterator value="#{m.lists[m.key].collectionModel}" var="job">${NAMES}</zux:iterator>`, {
      m: { key: 'a', lists },
    });
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const providers = { remove: { K1: 1 } };
    processDataChangeEvent({ providerChanges: { 'm.lists["a"]': { providers } } });
    calls[0].fail(new Error('no connection'));
    vi.advanceTimersByTime(2000);
    vi.useRealTimers();
    calls[1].succeed(['K0']);
    expect(rowTexts()).toEqual(['n0']);
  });

  it('until those that are out of date have come, and to the last when they never do', () => {
    showList();
    push({ dirty: { K1: 1 } });
    // Nobody has asked for them, and the rows that are there take taps.
    expect(byId('zux-loading')!.inert).toBe(true);
    calls[0].fail(new Error('no connection'));
    expect(rowTexts()).toEqual(['n0', 'n1', 'n2']);
    push({ update: { K2: { name: 'new' } } });
    push({ dirty: { K0: 1 } });
    calls[1].succeed(toProviders([{ name: 'N0' }, { name: 'N1' }]));
    expect(rowTexts()).toEqual(['N0', 'N1', 'new']);
  });

  it.each([
    [
      'list',
      `<zux:listView value="#{jobs.collectionModel}" var="job"><zux:listItem>${NAMES}</zux:listItem></zux:listView>`,
    ],
    ['iterator', `<zux:iterator value="#{jobs.collectionModel}" var="job">${NAMES}</zux:iterator>`],
  ])('also while the page around the %s is drawn anew', (_case, tags) => {
    const note = '<zux:outputText rendered="#{isShort}" value="Short"/>';
    const page = showPage(`<zux:view>${tags}${note}</zux:view>`, { isShort: false });
    processDataChangeEvent({
      variableChanges: { isShort: true },
      providerChanges: { jobs: { providers: { remove: { K0: 1 } } } },
    });
    expect(page.textContent).toBe('n0n1n2Short');
    calls[0].succeed(['K1', 'K2']);
    expect(page.textContent).toBe('n1n2Short');
  });

  it('with what is being typed in one, while the page and then the list are drawn anew', async () => {
    const field = '<zux:listItem><zux:inputText value="#{job.name}"/></zux:listItem>';
    showPage(
      `<zux:listView value="#{jobs.collectionModel}" var="job">${field}</zux:listView>
        <zux:outputText rendered="#{isShort}" value="Short"/>`,
      { isShort: false },
    );
    document.querySelectorAll('input')[2].focus();
    await userEvent.keyboard('x');
    processDataChangeEvent({
      variableChanges: { isShort: true },
      providerChanges: { jobs: { providers: { remove: { K0: 1 } } } },
    });
    calls[0].succeed(['K1', 'K2']);
    expect([...document.querySelectorAll('input')].map(({ value }) => value)).toEqual(['n1', 'n2x']);
    document.querySelectorAll('input')[1].blur();
    expect(calls[1].params).toMatchObject([[{ value: 'n2x' }]]);
    calls[1].succeed([]);
  });

  it('on a page that is drawn with the first answer, which brings all else', () => {
    showPage('<zux:view/>');
    push({ remove: { K1: 1 } });
    showPage('<zux:iterator value="#{jobs.collectionModel}" var="job"/><zux:outputText value="#{unread}"/>');
    expect(calls.map(({ method }) => method)).toEqual(['getValue', 'getKeys']);
  });

  it('on the next page too, and after several changes at once', () => {
    showPage('<zux:view/>');
    push({ remove: { K1: 1 } });
    showList();
    calls[0].succeed(['K0', 'K2']);
    expect(rowTexts()).toEqual(['n0', 'n2']);
    pauseUIChanges();
    push({ remove: { K0: 1 } });
    push({ create: { K5: { name: 'n5' } } });
    resumeUIChanges();
    calls[1].succeed(['K2', 'K5']);
    expect(rowTexts()).toEqual(['n2', 'n5']);
  });
});

describe('dividers', () => {
  const group = (...names: unknown[]) => {
    setCollection(
      'jobs',
      names.map((name) => ({ name })),
    );
  };
  const rows = (text: string) =>
    [...list().children].filter((row) => row.textContent === text) as HTMLElement[];

  it.each([
    ['', ['Ann', 'Ann', 'Ada', 'Ada', 'Bob', 'Bob']],
    ['dividerMode="firstLetter"', ['A', 'Ann', 'Ada', 'B', 'Bob']],
    ['editMode="true"', ['Ann', 'Ada', 'Bob']],
  ])('group rows (%s)', (attributes, expected) => {
    group('Ann', 'Ada', 'Bob');
    showList(`dividerAttribute="name" ${attributes}`);
    expect(texts()).toEqual(expected);
  });

  it('read a property by its name, whatever that is', () => {
    group('Ann');
    addVariable('by', 'name} #{jobs');
    showList('dividerAttribute="#{by}"');
    expect(texts()).toEqual(['Ann']);
  });

  it('and texts show a day in the form that the user knows', () => {
    loadTestLocales();
    const at = (...time: [number, number, number, number]) => ({
      '.type': 'java.util.Date',
      time: new Date(...time).getTime(),
    });
    group(at(2026, 11, 24, 9), at(2026, 11, 24, 17), at(2026, 11, 31, 9));
    showList('dividerAttribute="name"');
    const [first, last] = ['12/24/26', '12/31/26'];
    expect(texts()).toEqual([first, first, first, last, last]);
  });

  it('leave out rows without a value and groups without rows', () => {
    group({ '.null': true }, 'Ann', 'Bob');
    showList(
      'dividerAttribute="name"',
      '<zux:listItem rendered="#{job.name != \'Ann\'}"><zux:outputText value="#{job.name}"/></zux:listItem>',
    );
    expect(texts()).toEqual(['', 'Bob', 'Bob']);
  });

  it.each([0, 1, 2])('stand over rows alone when editing ends while only %i are known', (known) => {
    const people = ['Ann', 'Bob', 'Cid'].map((name) => ({ name }));
    setCollection('jobs', people);
    addVariable('isEdited', true);
    showList('dividerAttribute="name" editMode="#{isEdited}"');
    change({ isEdited: false, 'jobs.collectionModel': collectionModel('jobs', people, known) });
    calls.at(-1)!.succeed(toProviders(people.slice(known), known));
    expect(texts()).toEqual(['Ann', 'Ann', 'Bob', 'Bob', 'Cid', 'Cid']);
  });

  it('follow a row into another group, where the user has scrolled to', () => {
    group('Ann', 'Ada', 'Bob', 'Bea');
    const attributes =
      'dividerMode="firstLetter" showDividerCount="true" inlineStyle="height: 50px; overflow: auto"';
    showList(`dividerAttribute="name" ${attributes}`);
    list().scrollTop = 20;
    const first = list().children[1];
    processDataChangeEvent({ providerChanges: { jobs: { providers: { update: { K1: { name: 'Bo' } } } } } });
    expect(texts()).toEqual(['A1', 'Ann', 'B3', 'Bo', 'Bob', 'Bea']);
    expect([list().scrollTop, list().children[1]]).toEqual([20, first]);
  });

  it('open and close, and count what is under them', async () => {
    group('Ann', 'Ada', 'Bob', 'Bea');
    const attributes =
      'collapsibleDividers="true" collapsedDividers="AX" showDividerCount="true" maxRows="3"';
    showList(`dividerAttribute="name" dividerMode="firstLetter" ${attributes}`);
    const isHidden = () => ['Ann', 'Ada', 'Bob'].map((name) => rows(name)[0].style.display === 'none');
    expect(texts()).toEqual(['A2', 'Ann', 'Ada', 'B1', 'Bob', MORE]);
    expect(isHidden()).toEqual([true, true, false]);
    touch(rows('A2')[0]);
    touch(rows('B1')[0]);
    await new Promise((resolve) => setTimeout(resolve));
    expect(isHidden()).toEqual([false, false, true]);
    loadMore();
    expect(texts().slice(3)).toEqual(['B2', 'Bob', 'Bea']);
    expect(rows('Bea')[0].style.display).toBe('none');
  });

  it('stay as the user has left them, until the model closes others', async () => {
    group('Ann', 'Bob', 'Cid');
    addVariable('closed', ['A']);
    const attributes = 'dividerMode="firstLetter" collapsibleDividers="true" collapsedDividers="#{closed}"';
    const show = () => showList(`dividerAttribute="name" ${attributes}`);
    const shown = () =>
      [...list().children].filter((row) => row.checkVisibility()).map((row) => row.textContent);
    show();
    for (const name of ['A', 'B']) touch(rows(name)[0]);
    // Before the rows have followed.
    change({
      'jobs.collectionModel': collectionModel('jobs', [{ name: 'Ann' }, { name: 'Bob' }, { name: 'Cid' }]),
    });
    await new Promise((resolve) => setTimeout(resolve));
    const left = ['A', 'Ann', 'B', 'C', 'Cid'];
    expect(shown()).toEqual(left);
    const names = ['Ann', 'Bea', 'Bob', 'Cid'].map((name) => ({ name }));
    change({ 'jobs.collectionModel': collectionModel('jobs', names) });
    expect(shown()).toEqual(left);
    show();
    expect(shown()).toEqual(left);
    change({ closed: ['C'] });
    expect(shown()).toEqual(['A', 'Ann', 'B', 'Bea', 'Bob', 'C']);
  });
});

it('draws without a view that could keep its state', () => {
  qiv.vq.internal.zux._nonOrwickClientStateMap = null;
  expect(() => setClientState('list', {})).toThrow();
  setCollection('jobs', makeRows(2));
  showList();
  expect(texts()).toEqual(namesOf(2));
});
