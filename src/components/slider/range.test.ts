import { expect, it } from 'vitest';
import { snap, valueAt } from './range';

it.each([
  ['between the steps', 42.4, 0, 100, 1, 42],
  ['steps counted from 0', 7.6, 3, 100, 5, 10],
  ['the nearest step lies below the lower end', 3.4, 3, 100, 5, 5],
  ['a lower end that is no step', 13, 13, 100, 20, 13],
  ['an upper end that is no step', 250, 0, 99, 20, 99],
  ['a fraction of a step', 0.31, 0, 1, 0.1, 0.3],
  ['no number', Number.NaN, -5, 5, 1, -5],
])('offers a number for %s', (_case, value, _min, _max, _step, offered) => {
  expect(snap(value, { _min, _max, _step })).toBe(offered);
});

it('reaches the upper end exactly', () => {
  expect(valueAt(1, { _min: 0.1, _max: 0.7, _step: 0.1 })).toBe(0.7);
});
