import { beforeEach, describe, expect, it, vi } from 'vitest';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { addVariable, processDataChangeEvent } from '../../core';
import { useJava } from '../../core/java.fixture';
import { Deferred, getData, make } from '../../platform/dom';
import {
  ActionEvent,
  acceptEvent,
  enableSwipe,
  processZuxEvent,
  registerRenderers,
  ValueChangeEvent,
  type ZuxNode,
} from '..';
import { registerInputValue } from '../drafts/records';

const { internal } = qiv.vq;
const calls = useJava();
const showError = vi.fn();

registerRenderers('zux', {
  view: (node) => make('div', null, ...node.renderSubNodes()),
  field: {
    createChildrenNodes: (node) => registerInputValue(node, 'value'),
    create: (node) => make('i', null, String(node.getAttribute('value'))),
    updateChildren: () => 0,
  },
});

beforeEach(() => {
  internal.zux.errorHandlerImpl = showError;
  vi.clearAllMocks();
});

/** The node of a field with these attributes and children, on a page that talks to the Java side. */
function field(attributes: string, children = '', useBatchProcessing = true): ZuxNode {
  const page = showPage(`<zux:field id="f" ${attributes}>${children}</zux:field>`, {
    a: { b: 'old', c: 'C', grid: [['old']], i: 0, list: [{ mark: 'old' }] },
  });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing };
  return getData(page.querySelector('#f')!, 'zuxNode')!;
}

function isFree(): boolean {
  return (
    !internal.zux._isInsideCriticalSection() && !internal.batchRequest && internal.zux._showLoadingCalls === 0
  );
}

const LISTENERS = `<zux:setPropertyListener from="#{a.c}" to="#{a.d}" type="valueChange"/>
  <zux:actionListener binding="#{a.changed}" type="valueChange"/><zux:actionListener binding="#{a.other}"/>`;

it('sends all that an event asks of the model as one request', () => {
  const node = field('value="#{a.b}" valueChangeListener="#{a.heard}"', LISTENERS);
  const settled = vi.fn();
  const event = new ValueChangeEvent('old', 'new');
  processZuxEvent(node, 'valueChange', 'value', 'new', event).done(settled);
  expect(calls).toHaveLength(1);
  expect((calls[0].params[1] as { params: unknown[] }[]).map(({ params }) => params)).toEqual([
    [[{ name: '#{a.b}', value: 'new' }]],
    [[{ name: '#{a.d}', value: '#{a.c}', '.valueref': true }]],
    ['#{a.changed}', [event], 'void', [event['.type']]],
    ['#{a.heard}', [event], 'void', [event['.type']]],
  ]);
  expect(isFree()).toBe(false);
  calls[0].fail('refused');
  expect(settled).toHaveBeenCalledOnce();
  expect(isFree()).toBe(true);
});

it('does one thing after another without batches, and stops at a refusal', () => {
  const node = field('value="#{a.b}"', LISTENERS, false);
  const failed = vi.fn();
  // Components store the new value on the node before they tell of it.
  node.setAttributeResolvedValue('value', 'new');
  processZuxEvent(node, 'valueChange', 'value', 'new', new ValueChangeEvent('old', 'new')).fail(failed);
  calls[0].fail('refused');
  expect(calls).toHaveLength(1);
  expect(failed).toHaveBeenCalledOnce();
  expect(node.getAttribute('value')).toBe('old');
  expect(isFree()).toBe(true);

  processZuxEvent(node, 'valueChange', 'value', 'newer', new ValueChangeEvent('old', 'newer'));
  calls[1].succeed([]);
  calls[2].succeed([]);
  expect(calls.map(({ method }) => method)).toEqual([
    'setValue',
    'setValue',
    'setValue',
    'evaluateMethodExpression',
  ]);
  calls[3].succeed(null);
  expect(isFree()).toBe(true);
});

it.each(['processZuxEventImplBatch', 'processZuxEventImplSerial'] as const)(
  'a script may have an event take its turn by itself: %s',
  (name) => {
    const node = field('value="#{a.b}"');
    const done = new Deferred<unknown>();
    internal.zux[name](node, 'valueChange', 'value', 'new', null, done);
    expect([isFree(), done.state()]).toEqual([false, 'pending']);
    calls[0].succeed([[]]);
    expect([isFree(), done.state()]).toEqual([true, 'resolved']);
  },
);

it('nobody waits any longer when a script in between has heard that an event is over', () => {
  const node = field('value="#{a.b}"', LISTENERS);
  const process = internal.zux.processZuxEventImplBatch;
  vi.spyOn(internal.zux, 'processZuxEventImplBatch').mockImplementationOnce((...args) => {
    const done = args.pop() as Deferred<unknown>;
    const [target, type, name, value, event] = args;
    const own = { resolve: () => done.resolve(null), reject: () => done.reject() };
    process(target, type, name, value, event, own);
  });
  processZuxEvent(node, 'action', null, null, new ActionEvent());
  calls[0].succeed([]);
  expect(isFree()).toBe(true);
});

it.each([
  ['a.b', 'with', true],
  ['a.b', 'without', false],
  ['a.grid[a.i][0]', 'with', true],
  ['a.list[0].mark', 'with', true],
  ['a.grid[a.i][0]', 'with', true, 'a.grid[0][0]'],
  ['a.grid[0][0]', 'with', true, 'a.grid[a.i][0]'],
])(
  'shows what the model has made of a value stored in %s, %s batches',
  (path, _case, useBatchProcessing, target = path) => {
    const node = field(
      `value="#{${path}}"`,
      `<zux:setPropertyListener from="#{a.c}" to="#{${target}}"/>`,
      useBatchProcessing,
    );
    processZuxEvent(node, 'action', null, null, new ActionEvent());
    calls[0].succeed([]);
    expect(calls.slice(1)).toMatchObject([
      { method: 'getValue', params: [expect.arrayContaining([`#{${path}}`])] },
    ]);
    calls[1].succeed([{ name: `#{${path}}`, value: 'C!' }]);
    expect(node.getAttribute('value')).toBe('C!');

    processZuxEvent(node, 'action', null, null, new ActionEvent());
    processDataChangeEvent({ variableChanges: { [path]: 'told' } });
    calls[2].succeed([]);
    expect([node.getAttribute('value'), calls.length]).toEqual(['told', 3]);
  },
);

it('shows what the model brings meanwhile when an event takes long', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const node = field('value="#{a.b}"', '<zux:actionListener binding="#{a.load}"/>');
  const settled = vi.fn();
  const push = (value: string) => processDataChangeEvent({ variableChanges: { 'a.b': value } });
  processZuxEvent(node, 'action', null, null, new ActionEvent()).done(settled);
  push('half');
  vi.advanceTimersByTime(9999);
  expect(node.getAttribute('value')).toBe('old');
  vi.advanceTimersByTime(1);
  expect(node.getAttribute('value')).toBe('half');
  push('whole');
  expect(node.getAttribute('value')).toBe('whole');
  expect(settled).not.toHaveBeenCalled();
  calls[0].succeed([[]]);
  expect(settled).toHaveBeenCalledOnce();
  expect(isFree()).toBe(true);
  vi.useRealTimers();
});

describe('the page takes input again after', () => {
  it.each([
    [
      'a listener that is no expression',
      'action="x"',
      '<zux:setPropertyListener from="#{a b}" to="#{a.d}"/>',
    ],
    [
      'an attribute that can not be written',
      'value="#{a.b}"',
      '<zux:setPropertyListener from="#{a.c}" to="#{"/>',
    ],
  ])('%s', (_case, attributes, children) => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const node = field(attributes, children);
    const settled = vi.fn();
    processZuxEvent(node, 'action', undefined, undefined, new ActionEvent()).always(settled);
    for (const call of calls) {
      call.succeed([]);
    }
    expect(settled).toHaveBeenCalledOnce();
    expect(isFree()).toBe(true);
  });
});

it('writes nothing when the text is no value, and text on the node when it is', () => {
  const node = field('value="#{a.b}"');
  const converter = { failed: true, getAsObject: Number, getAsString: (value: unknown) => `${value}.00` };
  node.setConverter(converter);
  processZuxEvent(node, 'valueChange', 'value', 'x');
  expect(calls).toEqual([]);
  expect(isFree()).toBe(true);

  converter.failed = false;
  processZuxEvent(node, 'valueChange', 'value', '12');
  expect(calls[0].params[1]).toMatchObject([{ params: [[{ value: 12 }]] }]);
  expect(node.getAttribute('value')).toBe('12.00');
  calls[0].succeed([]);
});

it('waits its turn', () => {
  const node = field('value="#{a.b}"');
  internal.zux._enterCriticalSection();
  processZuxEvent(node, 'valueChange', 'value', 'new');
  expect(calls).toEqual([]);
  internal.zux._leaveCriticalSection();
  expect(calls).toHaveLength(1);
  calls[0].succeed([]);
});

it.each([
  ['with', true],
  ['without', false],
])('makes room for the user when there is no answer, %s batches', (_case, useBatchProcessing) => {
  const popup = '<zux:showPopupBehavior popupId="p"/>';
  const node = field(
    'value="#{a.b}" actionListener="#{a.order}"',
    `<zux:actionListener binding="#{a.b}"/>${popup}`,
    useBatchProcessing,
  );
  const ended = vi.fn();
  zux.processShowPopupBehavior = ended;
  processZuxEvent(node, 'action', undefined, undefined, new ActionEvent()).fail(() => ended('failed'));
  // These wait behind it: what the user has entered isn't lost, what he has set going is.
  processZuxEvent(node, 'selection', undefined, undefined, new ActionEvent()).fail(() => ended('failed too'));
  processZuxEvent(node, 'valueChange', 'value', 'typed');
  expect([acceptEvent(), calls.length]).toEqual([true, 1]);
  internal.zux.killLoadingIndicator();
  expect([acceptEvent(), acceptEvent()]).toEqual([true, true]);
  expect(ended.mock.calls).toEqual([['failed too'], ['failed']]);
  expect(document.querySelectorAll('.zux-messages-text')).toHaveLength(1);
  expect(JSON.stringify(calls[1].params)).toContain('typed');
  calls[0].succeed(null);
  calls[1].succeed([]);
  expect([calls.length, ended.mock.calls.length, isFree()]).toEqual([2, 2, true]);
  delete zux.processShowPopupBehavior;
});

describe('while a value is written', () => {
  const cover = () => document.getElementById('zux-loading') as HTMLElement;
  const change = (variableChanges: object) => processDataChangeEvent({ variableChanges } as never);

  it.each([
    ['also behind a command that leads nowhere', '', '', true],
    ['but not behind one that leads on', 'action="x"', '', false],
    ['but not behind one that opens a popup', '', '<zux:showPopupBehavior popupId="p"/>', false],
  ])('the page takes touches, %s', (_case, attributes, children, expected) => {
    const node = field(`value="#{a.b}" ${attributes}`, children);
    processZuxEvent(node, 'valueChange', 'value', 'new');
    processZuxEvent(node, 'valueChange', 'value', 'newer');
    expect(cover().inert).toBe(true);
    processZuxEvent(node, 'action', null, null, new ActionEvent());
    expect([cover().inert, calls.length]).toEqual([expected, 1]);
    calls[0].succeed([]);
    calls[1].succeed([]);
    expect([calls.length, isFree()]).toEqual([2, true]);
  });

  it('one that waits for its turn is not undone by the model', () => {
    const [first, second] = ['first', 'second'].map((id) => `<zux:field id="${id}" value="#{a.${id}}"/>`);
    const page = showPage(first + second, { a: { first: 1, second: 1 } });
    qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
    const [a, b] = [...page.querySelectorAll('i')].map((element) => getData(element, 'zuxNode')!);
    processZuxEvent(a, 'valueChange', 'value', 2);
    change({ 'a.second': 3 });
    b.setAttributeResolvedValue('value', 5);
    processZuxEvent(b, 'valueChange', 'value', 5);
    calls[0].succeed([]);
    expect([b.getAttribute('value'), calls[1].params[1]]).toMatchObject([5, [{ params: [[{ value: 5 }]] }]]);
    calls[1].succeed([]);
    change({ 'a.second': 7 });
    expect(b.getAttribute('value')).toBe(7);
  });
});

it.each([
  ['with', true],
  ['without', false],
])('ends also when a popup behaviour or a listener is broken, %s batches', (_case, useBatchProcessing) => {
  const node = field('action="x"', '<zux:showPopupBehavior popupId="p"/>', useBatchProcessing);
  const settled = vi.fn();
  zux.processShowPopupBehavior = () => {
    throw new Error('broken');
  };
  processZuxEvent(node, 'action', undefined, undefined, new ActionEvent()).always(settled);
  expect(settled).toHaveBeenCalledOnce();
  expect(showError).toHaveBeenCalledWith(null, new Error('broken'));
  expect(isFree()).toBe(true);
  // A page without popups has no script for them.
  delete zux.processShowPopupBehavior;
  processZuxEvent(node, 'action').done(settled);
  expect(settled).toHaveBeenCalledTimes(2);
  const listener = '<zux:setPropertyListener from="new" to="#{a.b +}"/>';
  processZuxEvent(field('', listener, useBatchProcessing), 'action').always(settled);
  expect([settled, showError].map(({ mock }) => mock.calls.length)).toEqual([3, 2]);
});

it.each([
  ['goes on with popups when its listeners have done their work', null, 1],
  [
    'leaves popups as they are when one of its listeners has failed',
    { '.exception': true, message: 'full' },
    0,
  ],
])('%s', (_case, answer, expected) => {
  const listener = '<zux:actionListener binding="#{a.save}"/>';
  const node = field('', `${listener}${listener}<zux:closePopupBehavior popupId="p"/>`);
  const settled = vi.fn();
  const close = vi.fn();
  zux.processClosePopupBehavior = close;
  processZuxEvent(node, 'action').done(settled);
  calls[0].succeed([null, answer]);
  expect([close.mock.calls.length, settled.mock.calls.length]).toEqual([expected, 1]);
  delete zux.processClosePopupBehavior;
});

it('never logs what was typed', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const node = field('value="#{a.b}"', '', false);
  processZuxEvent(node, 'valueChange', 'value', 'tiger', new ValueChangeEvent('old', 'tiger'));
  calls[0].fail({ message: 'refused' });
  expect(log).toHaveBeenCalled();
  expect(JSON.stringify(log.mock.calls)).not.toContain('tiger');
});

it('writes the value of a row to where the row is in the model', () => {
  const rows = ['a', 'b'];
  registerRenderers('zux', {
    rows: {
      createChildrenNodes(node) {
        rows.forEach((_row, key) => {
          node.createStampedChildren(key, null);
        });
        return true;
      },
      visitChildren: (node, context, callback) =>
        rows.some((name, key) => {
          addVariable('row', { name });
          context._map = [{ row: `a.rows['${key}']` }];
          return node.visitStampedChildren(key, null, null, context, callback);
        }),
      create: (node) => make('div', null, ...rows.flatMap((_row, key) => node.renderSubNodes(null, key))),
    },
  });
  const page = showPage('<zux:rows><zux:field value="#{row.name}"/></zux:rows>');
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  processZuxEvent(getData(page.querySelectorAll('i')[1], 'zuxNode')!, 'valueChange', 'value', 'new');
  expect(calls[0].params[1]).toMatchObject([{ params: [[{ name: '#{a.rows["1"].name}', value: 'new' }]] }]);
  calls[0].succeed([]);
});

it.each([
  ['ltr', 10, 90],
  ['rtl', 90, 10],
])('raises a swipe to the start of the line for a listener (%s)', (direction, start, end) => {
  const listener = '<zux:actionListener binding="#{a.swiped}" type="swipeStart"/>';
  const element = document.getElementById(field('', listener).getId()) as HTMLElement;
  document.documentElement.dir = direction;
  enableSwipe(element);
  touch(element, [50, 50], [end, 50]);
  expect(calls).toEqual([]);
  touch(element, [50, 50], [start, 50]);
  expect(calls[0].params[1]).toMatchObject([
    { params: ['#{a.swiped}', [new ActionEvent()], 'void', [new ActionEvent()['.type']]] },
  ]);
  calls[0].succeed([]);
  document.documentElement.dir = '';
});
