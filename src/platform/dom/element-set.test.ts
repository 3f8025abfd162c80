import { expect, it } from 'vitest';
import { getData, setData } from './element-data';
import { ElementSet, elementOf } from './element-set';
import { make } from './make';

it('finds the element behind either form', () => {
  const select = make('select', null, make('option', null, 'first'));
  expect(elementOf(select)).toBe(select);
  expect(elementOf(new ElementSet(select))).toBe(select);
  expect(elementOf(new ElementSet())).toBe(null);
  expect(elementOf(null)).toBe(null);
  expect(new ElementSet(select).map((element) => element.tagName)).toEqual(['SELECT']);
});

it('keeps element data by key and off clones', () => {
  const element = make('div');
  setData(element, 'one', 1);
  setData(element, 'two', null);
  expect([getData(element, 'one'), getData(element, 'two'), getData(element, 'three')]).toEqual([
    1,
    null,
    undefined,
  ]);
  expect(getData(element.cloneNode() as Element, 'one')).toBe(undefined);
});

it('builds elements with texts as texts', () => {
  const made = make(
    'p',
    { class: 'a b', 'aria-label': null, tabindex: 0 },
    '<b>',
    null,
    make('i', null, 'x'),
  );
  expect(made.outerHTML).toBe('<p class="a b" tabindex="0">&lt;b&gt;<i>x</i></p>');
});
