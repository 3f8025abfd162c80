import { expect, it } from 'vitest';
import { HyvArrayUtils as arrays } from '.';

it.each([
  [['1.5', '2px', 'x'], undefined, undefined, [1.5, 2, Number.NaN]],
  [['1.5', '2px', 'x'], '2', arrays.MULT, [3, 4, Number.NaN]],
  [['1.5'], 0, arrays.MULT, [1.5]],
  [['-7'], 3, arrays.MOD, [-1]],
])('makes numbers of %j by %s', (list, operand, code, numbers) => {
  expect(arrays.toFloat(list, operand, code)).toBe(list);
  expect(list).toEqual(numbers);
});

it('finds and compares values', () => {
  expect([arrays.getMaxIndex([-5, -3, 'a', -3]), arrays.getMinIndex([0, 4, 2])]).toEqual([1, 2]);
  expect([arrays.getMaxIndex([0, 'x']), arrays.getMinIndex([Number.NaN])]).toEqual([-1, -1]);
  expect([arrays.indexOf(['7'], 7), arrays.getIndex<unknown>(['7'], 7), arrays.indexOf(null, 7)]).toEqual([
    0, -1, -1,
  ]);
  expect([arrays.equals(null, undefined), arrays.equals(null, []), arrays.equals([1], [1])]).toEqual([
    true,
    false,
    true,
  ]);
});
