import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { showPage } from '../../../test/show-page';
import { processDataChangeEvent } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { byId, make, raise } from '../../platform/dom';
import type { VisitCallback, VisitContext, ZuxNode } from '..';
import {
  getPageRootNode,
  markNodeForUpdate,
  registerFocus,
  registerRenderers,
  ZuxNodeUpdateArguments,
} from '..';

const { internal } = qiv.vq;
const calls = useJava();
const showError = vi.fn();
const drawn = vi.fn();

const withRow = (row: unknown, step: () => boolean): boolean => {
  qiv.vq.el.addVariable('row', row);
  const result = step();
  qiv.vq.el.removeVariable('row');
  return result;
};
const rowsOf = (node: ZuxNode) => (node.getAttribute('value') ?? []) as { key: string }[];

const drawingEnds = vi.fn();

registerRenderers('zux', {
  view: (node) => make('div', null, ...node.renderSubNodes()),
  text: {
    create(node) {
      drawn(node.getId());
      return make('span', null, String(node.getAttribute('value') ?? ''));
    },
  },
  quick: {
    create: (node) => make('span', null, String(node.getAttribute('value'))),
    updateChildren(node) {
      if (node.getAttribute('value') === 'unwanted') {
        throw new Error('unwanted component');
      }
      return 1;
    },
    refresh(node) {
      if (node.getAttribute('value') === 'broken') {
        throw new Error('broken component');
      }
      byId(node.getId())!.textContent = String(node.getAttribute('value'));
    },
  },
  field(node) {
    const editor = make('input', {
      id: `${node.getId()}__editor`,
      value: String(node.getAttribute('value')),
    });
    registerFocus(editor);
    return make('div', null, editor);
  },
  replaced: {
    create: (node) => make('span', null, String(node.getAttribute('value'))),
    updateChildren: () => 3,
  },
  rows: {
    createChildrenNodes(node) {
      for (const row of rowsOf(node)) {
        withRow(row, () => {
          node.createStampedChildren(row.key, null, null);
          return false;
        });
      }
      return true;
    },
    visitChildren: (node: ZuxNode, context: VisitContext, callback: VisitCallback) =>
      rowsOf(node).some((row) =>
        withRow(row, () => node.visitStampedChildren(row.key, null, null, context, callback)),
      ),
    create: (node) =>
      make('div', null, ...rowsOf(node).flatMap((row) => [...node.renderSubNodes(null, row.key)])),
  },
  broken: () => {
    throw new Error('no element today');
  },
  noInit: {
    create: () => make('b'),
    init: () => {
      throw new Error('no start today');
    },
  },
  drawing: {
    create: () => document.createElementNS('http://www.w3.org/2000/svg', 'svg') as Element as HTMLElement,
    destroy: drawingEnds,
  },
  words: (() => 'no element') as never,
  wrapped: (() => [document.createTextNode('wrapped')]) as never,
  started: { create: () => make('i'), init: (element) => (element as HTMLElement).append('started') },
});

const change = (variableChanges: Record<string, unknown>) => processDataChangeEvent({ variableChanges });

beforeEach(() => {
  internal.zux.errorHandlerImpl = showError;
  vi.clearAllMocks();
});
afterEach(() => {
  expect(internal.zux._isInsideCriticalSection()).toBe(false);
});

describe('a changed value', () => {
  it('redraws exactly the elements that show it', () => {
    const page = showPage('<zux:text id="a" value="#{shop.name}"/><zux:text id="b" value="#{shop.town}"/>', {
      shop: { name: 'Nile', town: 'Cairo' },
    });
    drawn.mockClear();
    change({ 'shop.town': 'Giza' });
    expect(page.textContent).toBe('NileGiza');
    expect(drawn.mock.calls).toEqual([['b']]);
  });

  it('may come with the record or list that it stands in', () => {
    const tags = '<zux:text value="#{shop.name}"/><zux:text value=", 2. #{items[1].name}"/>';
    const page = showPage(tags, { shop: { name: 'Nile' }, items: [{ name: 'a' }] });
    expect(page.textContent).toBe('Nile, 2. ');
    change({ shop: { name: 'Congo' }, items: [{ name: 'a' }, { name: 'b' }] });
    expect(page.textContent).toBe('Congo, 2. b');
  });

  it.each([
    ['#{m.prices[m.k]}', 'm.prices.b'],
    ['#{m.rec.b}', `m.rec['b']`],
    [`#{m.rec['b']}`, 'm.rec.b'],
    ['#{m.list[1]}', 'm.list.1'],
    ['#{m.recs[m.k].a}', 'm.recs.b'],
    ['#{m.grid[m.n][1]}', 'm.grid[0][1]'],
    ['#{m.join(m.list)}', 'm.list[1]'],
    ['#{m.row.bindings.a.inputValue}', 'm.row.a'],
  ])('reaches %s when it is named %s', (text, term) => {
    const m = {
      k: 'b',
      n: 0,
      grid: [[0, 1]],
      prices: { b: 1 },
      rec: { b: 1 },
      list: [0, 1],
      recs: { b: { a: 1 } },
      row: { a: 1 },
      join: (...values: unknown[]) => values[1],
    };
    const page = showPage(
      `<zux:text id="a" value="${text}"/>
      <zux:text id="b" value="#{m.prices.c}#{m.rec.c}#{m.list[0]}#{m.recs.c}#{m.row.c}"/>`,
      { m },
    );
    drawn.mockClear();
    change({ [term]: term === 'm.recs.b' ? { a: 2 } : 2 });
    expect(page.textContent?.trim()).toBe('2');
    expect(drawn.mock.calls).toEqual([['a']]);
  });

  it('shows and hides', () => {
    const page = showPage('<zux:text id="a" rendered="#{shop.open}" value="open"/>', {
      shop: { open: false },
    });
    expect(page.textContent).toBe('');
    change({ 'shop.open': true });
    expect(page.textContent).toBe('open');
    change({ 'shop.open': 'false' });
    expect(page.textContent).toBe('');
  });

  it.each(['broken', 'unwanted'])('reaches the nodes after one that fails with it (%s)', (a) => {
    const page = showPage('<zux:quick id="a" value="#{a}"/><zux:quick id="b" value="#{b}"/>', { a: 1, b: 1 });
    change({ a, b: 2 });
    expect(page.textContent).toBe('12');
    expect(showError).toHaveBeenCalledWith(null, new Error(`${a} component`));
  });

  it('finds elements whose ids are expressions', () => {
    const tags = '<zux:text id="#{one.id}" value="#{one.n}"/><zux:text id="#{two.id}" value="#{two.n}"/>';
    const page = showPage(tags, { one: { id: 'x', n: 1 }, two: { id: 'y', n: 2 } });
    change({ 'two.n': 3 });
    expect(page.textContent).toBe('13');
  });

  it('leaves the user in the field that he types into, with his text unless it is that which has changed', () => {
    const tags = '<zux:field value="#{shop.name}"/><zux:text rendered="#{shop.open}" value="open"/>';
    const page = showPage(tags, { shop: { name: 'Nile', open: false } });
    const editor = () => page.querySelector('input')!;
    editor().focus();
    editor().value = 'Nil';
    raise(editor(), 'input');
    change({ 'shop.open': true });
    expect([page.textContent, editor().value, document.activeElement]).toEqual(['open', 'Nil', editor()]);
    change({ shop: { name: 'Nile', open: false } });
    expect([page.textContent, editor().value, document.activeElement]).toEqual(['', 'Nil', editor()]);
    change({ 'shop.name': 'Congo' });
    expect([editor().value, document.activeElement]).toEqual(['Congo', editor()]);
  });

  it('waits while something else is under way, each term once', () => {
    const page = showPage('<zux:quick id="a" value="#{a}"/>', { a: 1 });
    internal.zux._enterCriticalSection();
    internal.zux.pauseUIChanges();
    change({ a: 2 });
    change({ a: 3 });
    internal.zux._leaveCriticalSection();
    expect(page.textContent).toBe('1');
    internal.zux.resumeUIChanges();
    expect(page.textContent).toBe('3');
  });
});

describe('rows', () => {
  const people = [
    { key: '東京', name: 'Aki' },
    { key: '大阪', name: 'Ben' },
  ];

  it('of different keys have elements of their own', () => {
    const page = showPage(
      '<zux:rows id="list" value="#{people}"><zux:text id="n" value="#{row.name}"/></zux:rows>',
      {
        people,
      },
    );
    const ids = [...page.querySelectorAll('span')].map(({ id }) => id);
    expect(page.textContent).toBe('AkiBen');
    expect(ids).toEqual(['list:._.._.:n', 'list:._.._.~1:n']);
  });

  it('keep their variable when a node in them is made anew', () => {
    const page = showPage(
      '<zux:rows id="list" value="#{people}"><zux:replaced id="n" value="#{row.name}"/></zux:rows>',
      { people },
    );
    const [second] = getPageRootNode()!.getChildren()[0].getChildren(null, '大阪');
    const request = new ZuxNodeUpdateArguments();
    request.setAffectedAttribute(second, 'value');
    markNodeForUpdate(request);
    expect(page.textContent).toBe('AkiBen');
  });
});

describe('a page that waits for values', () => {
  it('asks for them in one request and appears with the answer', () => {
    const page = showPage('<zux:text id="a" value="#{late.a}"/><zux:text id="b" value="#{late.b}"/>');
    expect(page.childElementCount).toBe(0);
    expect(calls).toHaveLength(1);
    calls[0].succeed(pairs({ '#{late.a}': 'A', '#{late.b}': 'B' }));
    expect(page.textContent).toBe('AB');
  });

  it.each([
    ['an error', '<zux:text value="#{bad.a}"/>', { '.type': 'x.ReadException', message: 'no such value' }],
    ['no collection', '<zux:rows var="row" value="#{shop}"/>', { '.null': true }],
  ])('shows nothing for %s', (_case, tag, value) => {
    const page = showPage(`${tag}<zux:text value="here"/>`, { shop: { name: 'Nile' } });
    const [name] = calls[0].params[0] as string[];
    calls[0].succeed(pairs({ [name]: value }));
    expect(page.textContent).toBe('here');
  });

  it('draws a converted value when it is there, not before', () => {
    zux.createNumberConverter = () => ({
      failed: false,
      getAsObject: Number,
      getAsString: (value) => `${value ?? 0} $`,
    });
    const tag =
      '<zux:text id="fee" value="#{late.fee}" title="#{late.title}"><zux:convertNumber/></zux:text>';
    const page = showPage(tag);
    change({ 'late.title': 'Fee' });
    expect(page.textContent).toBe('');
    change({ 'late.fee': 5 });
    expect(page.textContent).toBe('5 $');
    delete zux.createNumberConverter;
  });

  it('appears without them when the request fails', () => {
    const page = showPage('<zux:text id="a" value="#{never.a}"/><zux:text id="b" value="here"/>');
    calls[0].fail(new Error('no connection'));
    expect(page.textContent).toBe('here');
    expect(calls).toHaveLength(1);
  });
});

it('shows what comes after a node that cannot be made', () => {
  const page = showPage('<zux:text value="#{shop.name +}"/><zux:text value="here"/>');
  expect(page.textContent).toBe('here');
  expect(showError).toHaveBeenCalledOnce();
});

it('shows and starts the other components when one fails to', () => {
  expect(showPage('<zux:noInit/><zux:started/>').textContent).toBe('started');
  expect(showError).toHaveBeenCalledWith(null, new Error('no start today'));
  expect(showPage('<zux:broken/><zux:started/>').textContent).toBe('started');
  expect(showError).toHaveBeenCalledWith(null, new Error('no element today'));
});

it("gives a drawing the tag's classes and its end, as any other element, and a text none", () => {
  const page = showPage('<zux:drawing styleClass="big" rendered="#{isOpen}"/><zux:words/><zux:wrapped/>', {
    isOpen: true,
  });
  const drawing = page.querySelector('svg');
  expect(drawing?.getAttribute('class')).toBe('zux-node zux-drawing big zux-has-destroy');
  expect(page.textContent).toBe('wrapped');
  change({ isOpen: false });
  expect(drawingEnds).toHaveBeenCalledOnce();
});
