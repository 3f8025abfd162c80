import { afterEach, describe, expect, it, vi } from 'vitest';
import '../../css/core.css';
import '../../css/carousel.css';
import { addVariable, getLocalValue, processDataChangeEvent } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { byId } from '../../platform/dom';
import { onDrag, processDestroy, processPreDestroy } from '../../runtime';
import '../common';
import { showPage } from '../../../test/show-page';
import { send, touch } from '../../../test/touch';
import texts from '../../resource/ZUXInfoBundle.json';
import '.';

const words = ['One', 'Two', 'Three', 'Four', 'Five'];

/** A carousel of five items, 320 pixels wide. The current item has 192 pixels, a step 86. */
function show(attributes = '', content = '<zux:outputText value="#{row.text}"/>', collection?: object) {
  const rows = collection ?? words.map((text) => ({ text }));
  const value = collection ? 'rows.collectionModel' : 'rows';
  showPage(
    `<zux:carousel id="it" value="#{${value}}" var="row" inlineStyle="width: 320px" ${attributes}>
      <zux:facet name="nodeStamp"><zux:carouselItem text="#{row.text}">${content}</zux:carouselItem></zux:facet>
    </zux:carousel><zux:commandLink id="after" text="After"/>`,
    { rows },
  );
}
const part = (suffix: string) => byId(`it::${suffix}`)!;
const item = (index: number) => document.querySelectorAll<HTMLElement>('.zux-carousel_item')[index];
const current = () => part('it').textContent;
const boxes = () => words.map((_, index) => item(index).style.cssText);

/** Whether the strip stands as it would if it were drawn around its current item. */
function isAtRest(): boolean {
  const moving = document.getAnimations().length;
  const places = boxes();
  const key = String(words.indexOf(current()!));
  show(`currentItemKey="${key}"`);
  return moving === 0 && places.join() === boxes().join();
}

const swipe = (by: number, down = 0) =>
  touch(part('db'), [200, 90], [200 + by / 2, 90 + down / 2], [200 + by, 90 + down]);

Object.assign(qiv.vq.resource, { ZUXInfoBundle: texts });

afterEach(() => {
  document.dir = '';
  vi.useRealTimers();
});

it('turns to what is tapped', () => {
  show();
  expect([current(), part('si').textContent]).toEqual(['One', '1 of 5']);
  item(2).click();
  expect([current(), part('si').textContent]).toEqual(['Three', '3 of 5']);
  touch(part('sn'));
  touch(part('sn'));
  touch(part('sn'));
  expect(current()).toBe('Five');
  touch(part('sp'));
  expect([current(), item(3).className, item(4).getAttribute('aria-hidden')]).toEqual([
    'Four',
    expect.stringContaining('p_ZUXSelected'),
    'true',
  ]);
});

it.each([
  ['', 'ltr', [-86, 0], 'Two'],
  ['', 'rtl', [86, 0], 'Two'],
  ['', 'ltr', [-30, 0], 'One'],
  ['', 'ltr', [-86, -60], 'Two'],
  ['', 'ltr', [-86, -75], 'One'],
  ['orientation="vertical"', 'rtl', [0, -100], 'Two'],
  ['displayItems="oneByOne"', 'ltr', [-150, 0], 'Two'],
  ['disabled="true"', 'ltr', [-86, 0], 'One'],
] as const)('follows a swipe: %s %s by %s', (attributes, dir, [by, down], text) => {
  document.dir = dir;
  show(attributes);
  swipe(by, down);
  expect(current()).toBe(text);
});

it('follows the finger out of a running spin, and nothing around it does', () => {
  show();
  const around = vi.fn();
  onDrag(byId('it')!.parentElement!, { drag: around });
  touch(part('sn'));
  send(part('db'), 'touchstart', [200, 90]);
  send(part('db'), 'touchmove', [160, 90]);
  expect(document.getAnimations()).toEqual([]);
  const places = boxes();
  send(part('db'), 'touchmove', [140, 90]);
  expect(boxes()).not.toEqual(places);
  // Back to where it began, it chooses nothing.
  send(part('db'), 'touchmove', [200, 90]);
  send(part('db'), 'touchend', [200, 90]);
  expect([current(), around.mock.calls]).toEqual(['Two', []]);
});

it('lets the web view take the touch away, and the page leave', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval', 'clearTimeout', 'clearInterval'] });
  show();
  send(part('sn'), 'touchstart', [9, 9]);
  vi.advanceTimersByTime(1250);
  expect(current()).toBe('Three');
  send(part('sn'), 'touchcancel', [9, 9]);
  vi.advanceTimersByTime(500);
  expect(current()).toBe('Three');

  send(part('sp'), 'touchstart', [9, 9]);
  processPreDestroy(byId('it')!);
  vi.advanceTimersByTime(2000);
  expect([current(), isAtRest()]).toEqual(['Three', true]);

  send(part('db'), 'touchstart', [200, 90]);
  send(part('db'), 'touchmove', [110, 90]);
  processPreDestroy(byId('it')!);
  processDestroy(byId('it')!);
  expect([current(), isAtRest()]).toEqual(['Four', true]);
});

it('pops a neighbour out while a finger rests on it', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  show('auxiliaryPopOut="hover"');
  const { width } = item(0).style;
  send(item(1), 'touchstart', [300, 90]);
  vi.advanceTimersByTime(250);
  expect([item(1).style.width, part('it').style.opacity]).toEqual([width, '0']);
  let isPrevented = false;
  document.addEventListener('touchend', (event) => (isPrevented = event.defaultPrevented), { once: true });
  send(item(1), 'touchend', [300, 90]);
  expect([isPrevented, item(1).style.width === width, current()]).toEqual([true, false, 'One']);
});

it('keeps the item in the finger while rows change, and comes back to it when there are others', () => {
  qiv.vq.internal.zux._nonOrwickClientStateMap = {};
  const rows = (...keys: string[]) => ({
    '.type': 'TreeBindings',
    id: 'rows',
    treeNodeBindings: { keys, providers: Object.fromEntries(keys.map((key) => [key, { text: key }])) },
  });
  show('', '', { collectionModel: rows('a', 'b', 'c') });
  const root = byId('it');
  send(part('db'), 'touchstart', [200, 90]);
  send(part('db'), 'touchmove', [110, 90]);
  const places = item(1).style.cssText;
  const update = { a: { text: 'A' }, b: { text: 'B' } };
  processDataChangeEvent({ providerChanges: { rows: { providers: { update } } } });
  expect([byId('it') === root, item(1).style.cssText === places, current()]).toEqual([true, true, 'A']);
  send(part('db'), 'touchend', [110, 90]);
  expect(current()).toBe('B');
  processDataChangeEvent({ variableChanges: { 'rows.collectionModel': rows('x', 'a', 'b') } });
  expect([byId('it') === root, current(), part('si').textContent]).toEqual([true, 'b', '3 of 3']);
  qiv.vq.internal.zux._nonOrwickClientStateMap = null;
});

describe('with a Java side', () => {
  const calls = useJava();

  it('begins at the item whose key comes after the rows', () => {
    show('currentItemKey="#{late}"');
    expect(byId('it')).toBeNull();
    calls[0].succeed(pairs({ '#{late}': '2' }));
    expect(current()).toBe('Three');
  });
});

it('shows with new rows what else has changed, also before them', () => {
  const content = '<zux:facet name="nodeStamp"><zux:carouselItem text="#{row}"/></zux:facet>';
  const attributes = 'currentItemKey="#{at}" orientation="#{way}" disabled="#{off}" shortDesc="#{name}"';
  const before = { words: ['a', 'b'], at: '0', way: 'horizontal', off: false, name: 'Old' };
  const after = { words: ['x', 'y', 'z'], at: '2', way: 'vertical', off: true, name: 'New' };
  const showWith = (variables: Record<string, unknown>) => {
    showPage(
      `<zux:carousel id="it" value="#{words}" var="row" ${attributes}>${content}</zux:carousel>`,
      variables,
    );
    return byId('it')!.outerHTML;
  };
  const wanted = showWith(after);
  const { words, ...others } = after;
  for (const pushes of [[after], [others, { words }]]) {
    showWith(before);
    for (const variableChanges of pushes) processDataChangeEvent({ variableChanges });
    expect(byId('it')!.outerHTML).toBe(wanted);
  }
});

it('leaves out an item as soon as it is not to be seen any more', () => {
  const item = '<zux:carouselItem text="#{row}" rendered="#{row != gone}"/>';
  showPage(
    `<zux:carousel id="it" value="#{words}" var="row"><zux:facet name="nodeStamp">${item}</zux:facet></zux:carousel>`,
    { words, gone: '' },
  );
  processDataChangeEvent({ variableChanges: { gone: 'One' } });
  expect([current(), part('si').textContent]).toEqual(['Two', '1 of 4']);
});

it('shows that there are no items', () => {
  for (const value of ['value="#{none}"', '']) {
    showPage(
      `<zux:carousel id="it" ${value}><zux:facet name="nodeStamp"><zux:carouselItem/></zux:facet></zux:carousel>`,
      { none: null },
    );
    touch(part('sn'));
    expect(part('db').textContent).toBe('No items to display');
  }
});

it('gives the row variable back to the list around it', () => {
  addVariable('row', 'outer');
  show();
  expect(getLocalValue('#{row}')).toBe('outer');
});

it('takes the arrow keys, and Tab leads through the current item and out', () => {
  show('', '<zux:goLink url="#x" text="#{row.text}"/>');
  const press = (key: string, shiftKey = false) =>
    (document.activeElement ?? document.body).dispatchEvent(
      new KeyboardEvent('keydown', { key, shiftKey, bubbles: true, cancelable: true }),
    );
  byId('it')!.focus();
  press('ArrowRight');
  expect(current()).toBe('Two');
  press('ArrowRight', true);
  expect(current()).toBe('Five');
  part('sti').focus();
  press('ArrowLeft');
  expect(current()).toBe('Four');
  expect(document.querySelector('[aria-live]')?.textContent).toBe('Four');
  byId('it')!.focus();
  press('Tab');
  expect(item(3).contains(document.activeElement)).toBe(true);
  press('Tab');
  expect(document.activeElement).toBe(part('sp'));
  part('sn').focus();
  press('Tab');
  expect(document.activeElement).toBe(byId('after'));
});

it('moves by the thumb and the bar', () => {
  show();
  const { left, right, top } = part('sb').getBoundingClientRect();
  const y = top + 9;
  touch(part('st'), [left + 9, y], [left + 60, y], [right + 50, y]);
  expect([current(), part('si').textContent]).toEqual(['Five', '5 of 5']);
  const thumb = part('st').getBoundingClientRect();
  expect(Math.round(thumb.right)).toBe(Math.round(right));
});

it('has room to move the thumb also under a small item', async () => {
  show('displayItems="oneByOne"');
  byId('it')!.style.height = '150px';
  await expect.poll(() => part('db').offsetHeight).toBeLessThan(50);
  expect(part('sb').offsetWidth).toBeGreaterThan(2 * part('st').offsetWidth);
});

it('scrolls to what has no room in an item', () => {
  show('', '<zux:outputText value="#{row.text}"/><zux:spacer height="400"/>');
  const content = item(0).firstElementChild!;
  content.scrollTop = 50;
  expect(content.scrollTop).toBe(50);
});
