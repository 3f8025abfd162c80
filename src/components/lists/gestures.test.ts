import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { showPage } from '../../../test/show-page';
import { send, touch } from '../../../test/touch';
import { addVariable, PartialRecord, processDataChangeEvent } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { byId } from '../../platform/dom';
import { MoveEvent, SelectionEvent } from '../../runtime';
import { enterCriticalSection, leaveCriticalSection } from '../../runtime/update/critical-section';
import '../common';
import '../../css/core.css';
import '../../css/list-view.css';
import '../panels';
import '.';
import { setCollection } from './collection.fixture';

/** What the runtime was asked to do: type of the event, the node's row, and what the event tells. */
const events: unknown[][] = [];

beforeEach(() => {
  events.length = 0;
  const runtime = qiv.vq.internal.zux;
  runtime.setVqContextInstance({ itemId: 1, viewId: 'jobs', zuxPage: 'jobs.zux' });
  const process = runtime.processZuxEventImplSerial;
  vi.spyOn(runtime, 'processZuxEventImplSerial').mockImplementation((...args) => {
    const [node, type, , , event] = args;
    if (event instanceof SelectionEvent) events.push([type, event.oldRowKey, event.selectedRowKeys]);
    else if (event instanceof MoveEvent) events.push([type, event.rowKeyMoved, event.rowKeyInsertedBefore]);
    else events.push([type, (node as { key: unknown }).key]);
    process(...args);
  });
  vi.spyOn(qiv.vq.api.zux, 'doNavigation');
  addVariable('jobs', ['a', 'b', 'c', 'd', 'e']);
});
afterEach(() => {
  vi.restoreAllMocks();
});

/** A row that waits for a vertical swipe as well. */
const ITEM =
  '<zux:listItem><zux:setPropertyListener type="swipeDown"/><zux:outputText value="#{job}"/></zux:listItem>';
const show = (attributes = '', item = ITEM, value = 'jobs') => {
  showPage(
    `<zux:listView id="list" value="#{${value}}" var="job" inlineStyle="height: 280px" ${attributes}>${item}</zux:listView>`,
  );
  return byId('list')!;
};
const texts = (list: Element) => [...list.children].map(({ textContent }) => textContent).join('');
const selected = (list: Element) =>
  [...list.querySelectorAll('.zux-listItem-selected')].map(({ textContent }) => textContent).join('');

it('marks the tapped row, runs its action and tells which row was selected before', () => {
  const list = show('maxRows="3" fetchSize="1"');
  touch(list.children[1]);
  touch(list.children[2]);
  expect([selected(list), list.querySelector('[aria-current]')?.textContent]).toEqual(['c', 'c']);
  touch(list.children[3]);
  touch(list.children[0]);
  expect(events).toEqual([
    ['action', 1],
    ['selection', 0, [1]],
    ['action', 2],
    ['selection', 1, [2]],
    ['selection', 2, []],
    ['action', 0],
    ['selection', undefined, [0]],
  ]);
});

it('takes a tap for the row that was touched, wherever that stands by then', () => {
  const list = show();
  const row = list.children[2];
  send(row, 'touchstart', [200, 100]);
  processDataChangeEvent({ variableChanges: { jobs: ['b', 'c', 'd'] } });
  send(row, 'touchend', [200, 100]);
  expect([selected(list), events]).toEqual([
    'c',
    [
      ['action', 1],
      ['selection', 0, [1]],
    ],
  ]);
  processDataChangeEvent({ variableChanges: { jobs: ['a', 'b', 'c', 'd'] } });
  expect(selected(list)).toBe('c');
});

it('does nothing but tell while the rows are edited', () => {
  const list = show('editMode="true"');
  touch(list.children[1]);
  expect([selected(list), events]).toEqual(['', [['selection', 0, [1]]]]);
});

it.each([
  ['fill in a field', '<zux:inputText value="#{job}"/>', 'input'],
  ['follow a link', '<zux:goLink text="Call" url="tel:#{job}"/>', 'a'],
  ['tap a bar', '<zux:verbatim><![CDATA[<svg><rect role="button"/></svg>]]></zux:verbatim>', 'rect'],
])('lets the user %s in a row that leads elsewhere', async (_what, tag, selector) => {
  const handleNavigation = vi.fn((_request, done) => done(null, { getVdlDocumentPath: () => null }));
  vi.stubGlobal('qivc', { NavigationHandler: { handleNavigation } });
  const view = { viewId: 'jobs' };
  const settle = (done: () => void) => done();
  qiv.vq.internal.controller.ViewHistory = { peek: () => view, settle } as never;
  const openMenu = vi.fn();
  zux.processShowPopupBehavior = openMenu;
  const menu = '<zux:showPopupBehavior popupId="menu"/>';
  const locked = '<zux:inputText id="locked" disabled="true"/>';
  const list = show('', `<zux:listItem action="job">${menu}${tag}${locked}</zux:listItem>`);
  const settled = () => vi.waitFor(() => expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0));
  enterCriticalSection();
  touch(list.children[1].querySelector(selector)!);
  const { inert: isUncovered } = byId('zux-loading')!;
  leaveCriticalSection();
  await settled();
  // The click reaches the link, and other fields can be touched while the answer is awaited.
  expect(isUncovered).toBe(true);
  expect([events[0], openMenu.mock.calls, handleNavigation.mock.calls]).toEqual([['action', 1], [], []]);
  // What can't be filled in leads on like the rest of the row.
  touch(list.children[1].querySelector(':disabled')!);
  await settled();
  expect([openMenu.mock.calls.length, handleNavigation.mock.calls.length]).toEqual([1, 1]);
  vi.unstubAllGlobals();
});

it('leaves the rows of an inner list to that list', () => {
  const inner = '<zux:listView id="inner"><zux:listItem id="in"/></zux:listView>';
  const list = show('', `<zux:listItem>${inner}</zux:listItem>`);
  const [first] = list.querySelectorAll('.zux-listView');
  touch(first.children[0]);
  expect(events.map(([type]) => type)).toEqual(['action', 'selection']);
  expect(list.querySelectorAll('.zux-listItem-selected')).toHaveLength(1);
});

it('raises a swipe on the row where a child tag waits for it', () => {
  const listener = '<zux:setPropertyListener from="#{job}" to="#{done}" type="swipeStart"/>';
  const list = show('', `<zux:listItem>${listener}</zux:listItem>`);
  const { y } = list.children[2].getBoundingClientRect();
  touch(list.children[2], [200, y + 9], [150, y + 9], [100, y + 9]);
  expect(events).toEqual([['swipeLeft', 2]]);
});

/** Drags the row by its handle until its middle is there, in rows from the top. */
const drag = (list: HTMLElement, from: number, to: number, end = 'touchend') => {
  const handle = list.children[from].querySelector('.zux-listItem-handle')!;
  const { top, height } = list.children[0].getBoundingClientRect();
  const at = (rows: number): [number, number] => [300, top + height * rows];
  send(handle, 'touchstart', at(from + 0.5));
  for (const rows of [from + 0.7, (from + to) / 2, to]) send(handle, 'touchmove', at(rows));
  expect([window.androidHackForListViewReorder, list.querySelectorAll('.move').length]).toEqual([true, 1]);
  send(handle, end, at(to));
};

it.each([
  [2, 0.8, 'acbde', ['move', 2, 1]],
  [1, 3.7, 'acdbe', ['move', 1, 4]],
  [1, 9, 'acdeb', ['move', 1, undefined]],
  [3, -2, 'dabce', ['move', 3, 0]],
  [2, 2.6, 'abcde', ['move', 2, 3]],
])('moves row %i to %f', (from, to, order, event) => {
  const list = show('editMode="true"');
  drag(list, from, to);
  expect([texts(list), events]).toEqual([order, [event]]);
  expect(list.querySelector('.move, .zux-listItem-drop-spacer')).toBe(null);
  expect([window.androidHackForListViewReorder, list.getAttribute('data-stop')]).toEqual([null, 'true']);
});

it('puts the row back when the web view takes the touch away', () => {
  const list = show('editMode="true"');
  drag(list, 1, 3.7, 'touchcancel');
  expect([texts(list), events, window.androidHackForListViewReorder]).toEqual(['abcde', [], null]);
});

it.each([
  ['jobs', [1, 3]],
  ['tasks.collectionModel', ['K1', 'K3']],
])("names the next row of #{%s} also when it isn't shown yet", (value, keys) => {
  // Of the last two rows only the keys are known.
  setCollection('tasks', [{}, {}, {}, {}, {}], 3);
  const list = show('editMode="true" fetchSize="3"', ITEM, value);
  drag(list, 1, 2.9);
  expect(events).toEqual([['move', ...keys]]);
});

describe('with a model', () => {
  const calls = useJava();
  const refused = { '.type': 'x.Locked', '.exception': true, message: 'The day has begun' };

  it('moves nothing for somebody else who has come meanwhile', () => {
    const tasks = ['a', 'b', 'c'];
    addVariable('s', { owner: Object.assign(new PartialRecord(), { tasks }) });
    const list = show('editMode="true"', ITEM, 's.owner.tasks');
    const handle = list.children[0].querySelector('.zux-listItem-handle')!;
    const { top, height } = list.children[0].getBoundingClientRect();
    send(handle, 'touchstart', [300, top + height / 2]);
    send(handle, 'touchmove', [300, top + height]);
    calls.pop()?.succeed(pairs({ '#{s.owner.id}': 1 }));
    processDataChangeEvent({ variableChanges: { 's.owner': { id: 2, tasks: [...tasks] } } });
    send(handle, 'touchmove', [300, top + height * 2.7]);
    send(handle, 'touchend', [300, top + height * 2.7]);
    expect([texts(byId('list')!), events]).toEqual(['abc', []]);
  });

  it.each([true, false])(
    'puts a row back that it refuses to move, in one request: %s',
    async (useBatchProcessing) => {
      const list = show('editMode="true" moveListener="#{day.move}"');
      qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing };
      const answer = (refusal?: object) => {
        const call = calls.pop()!;
        if (useBatchProcessing) call.succeed([refusal ?? null]);
        else if (refusal) call.fail(refusal);
        else call.succeed(null);
      };
      drag(list, 1, 3.7);
      expect(texts(byId('list')!)).toBe('acdbe');
      answer(refused);
      await vi.waitFor(() => expect(texts(byId('list')!)).toBe('abcde'));
      drag(byId('list')!, 1, 3.7);
      answer();
      await vi.waitFor(() => expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0));
      expect([texts(byId('list')!), calls.length]).toEqual(['acdbe', 0]);
    },
  );
});

it.each([
  ['comes', ['x', 'a', 'b', 'c', 'd', 'e'], 'xacbde', [['move', 2, 4]]],
  ['comes before it moves', ['x', 'a', 'b', 'c', 'd', 'e'], 'xacbde', [['move', 2, 4]]],
  ['goes', ['b', 'c', 'd', 'e'], 'cdeb', [['move', 0, undefined]]],
  ['is the one that goes', ['a', 'c', 'd', 'e'], 'acde', []],
])('keeps a row under the finger while one %s', async (change, jobs, order, expected) => {
  const list = show('editMode="true"');
  const handle = list.children[1].querySelector('.zux-listItem-handle')!;
  const { top, height } = list.children[0].getBoundingClientRect();
  const at = (rows: number): [number, number] => [300, top + height * rows];
  const steps = [
    () => send(handle, 'touchmove', at(2)),
    () => processDataChangeEvent({ variableChanges: { jobs } }),
  ];
  send(handle, 'touchstart', at(1.5));
  for (const step of change.endsWith('moves') ? steps.reverse() : steps) step();
  await Promise.resolve();
  const held = expected.length > 0 ? 'b' : undefined;
  // The finger may rest.
  expect(list.querySelector('.move')?.textContent).toBe(held);
  send(handle, 'touchmove', at(3.7));
  expect(list.querySelector('.move')?.textContent).toBe(held);
  send(handle, 'touchend', at(3.7));
  expect([texts(list), events, window.androidHackForListViewReorder]).toEqual([order, expected, null]);
});

it('keeps a row under the finger while the panel around the list is drawn anew', () => {
  addVariable('look', 'plain');
  showPage(
    `<zux:panelGroupLayout styleClass="#{look}">
      <zux:listView id="list" value="#{jobs}" var="job" editMode="true">${ITEM}</zux:listView>
    </zux:panelGroupLayout>`,
  );
  const former = byId('list')!;
  const handle = former.children[1].querySelector('.zux-listItem-handle')!;
  const { top, height } = former.children[0].getBoundingClientRect();
  const at = (rows: number): [number, number] => [300, top + height * rows];
  send(handle, 'touchstart', at(1.5));
  send(handle, 'touchmove', at(2));
  processDataChangeEvent({ variableChanges: { look: 'bright' } });
  const list = byId('list')!;
  expect(list).not.toBe(former);
  send(handle, 'touchmove', at(3.7));
  send(handle, 'touchend', at(3.7));
  expect([texts(list), events]).toEqual(['acdbe', [['move', 1, 4]]]);
});

it('scrolls the page around the list with a row that comes to its edge', () => {
  const list = show('editMode="true"');
  const page = list.parentElement!;
  list.style.height = '';
  page.style.cssText = 'height: 150px; overflow: auto';
  const handle = list.children[0].querySelector('.zux-listItem-handle')!;
  for (const [type, y] of [
    ['touchstart', 20],
    ['touchmove', 60],
    ['touchmove', 140],
  ] as const) {
    send(handle, type, [300, y]);
  }
  expect([page.scrollTop, list.scrollTop]).toEqual([5, 0]);
  send(handle, 'touchend', [300, 140]);
});

it('takes the keys at the arrow of a row also after its only button has gone', async () => {
  addVariable('isOpen', true);
  const list = show('', '<zux:listItem><zux:commandButton rendered="#{isOpen}"/></zux:listItem>');
  list.children[1].querySelector<HTMLElement>('.zux-listItem-caret')!.focus();
  processDataChangeEvent({ variableChanges: { isOpen: false } });
  await userEvent.keyboard('{Enter}');
  expect(events).toEqual([
    ['action', 1],
    ['selection', 0, [1]],
  ]);
});

describe('a divider', () => {
  const dividers = (list: Element) => [...list.querySelectorAll<HTMLElement>('.zux-listView-divider')];
  const showGroups = () => {
    addVariable(
      'jobs',
      [...'aaaabbbbcccccccc'].map((group) => ({ group })),
    );
    return show('dividerAttribute="group" collapsibleDividers="true"');
  };

  it('stays where the reader has closed it', async () => {
    const list = showGroups();
    list.scrollTop = 400;
    const divider = dividers(list)[1];
    const { top } = divider.getBoundingClientRect();
    touch(divider);
    await expect.poll(() => list.scrollTop).toBeLessThan(400);
    expect(divider.getBoundingClientRect().top).toBe(top);
    expect(dividers(list)[2].getBoundingClientRect().top).toBe(top + divider.offsetHeight);
  });

  it('is opened and closed by keys, and says so; a row is chosen by them', async () => {
    const list = showGroups();
    const [divider] = dividers(list);
    divider.focus();
    await userEvent.keyboard('{Enter}');
    expect(divider.getAttribute('aria-expanded')).toBe('false');
    await userEvent.keyboard(' ');
    expect(divider.getAttribute('aria-expanded')).toBe('true');
    (divider.nextElementSibling as HTMLElement).focus();
    await userEvent.keyboard('{Enter}');
    expect(events).toEqual([
      ['action', 0],
      ['selection', 0, [0]],
    ]);
  });
});
