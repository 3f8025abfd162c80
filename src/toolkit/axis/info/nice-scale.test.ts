import { expect, test } from 'vitest';
import { getMajorTicks, getNiceScale, type ScaleRequest } from './nice-scale';

function scale(dataMin: number | undefined, dataMax: number | undefined, more: Partial<ScaleRequest> = {}) {
  return getNiceScale({ dataMin, dataMax, fromBaseline: true, length: 300, ...more });
}

test.each<[string, ReturnType<typeof scale>, [min: number, max: number, step: number]]>([
  ['a round greatest value', scale(0, 100), [0, 120, 20]],
  ['values from zero on', scale(3, 97), [0, 105, 15]],
  ['values by themselves', scale(12, 87, { fromBaseline: false }), [10, 90, 10]],
  ['below zero', scale(-50, -10), [-50, 0, 10]],
  ['below zero by themselves', scale(-50, -10, { fromBaseline: false }), [-50, 0, 5]],
  ['a thousand', scale(0, 1000), [0, 1200, 200]],
  ['fractions', scale(0, 0.5), [0, 0.6, 0.1]],
  ['a short axis', scale(0, 100, { length: 50 }), [0, 120, 40]],
  ['a very short axis', scale(0, 100, { length: 20 }), [0, 200, 100]],
  ['only zeros', scale(0, 0), [0, 100, 10]],
  ['no data', scale(undefined, undefined), [0, 100, 10]],
  ['equal values in sight of zero', scale(7, 7, { fromBaseline: false }), [0, 100, 10]],
  ['equal great values', scale(730, 730, { fromBaseline: false }), [0, 800, 100]],
  ['equal negative values', scale(-4, -4, { fromBaseline: false }), [-4, 0, 0.5]],
  ['ends of the page', scale(0, 10, { minValue: 5, maxValue: 25 }), [5, 25, 4]],
  ['a start of the page', scale(0, 100, { minValue: 50 }), [50, 110, 10]],
  ['an end of the page', scale(0, 100, { maxValue: 50 }), [0, 50, 10]],
  ['a start at the greatest value', scale(0, 10, { minValue: 10 }), [0, 12, 2]],
  ['an end at the least value', scale(10, 20, { maxValue: 10, fromBaseline: false }), [10, 22, 2]],
  ['ends in the wrong order', scale(0, 10, { minValue: 8, maxValue: 2 }), [0, 12, 2]],
  ['far from zero', scale(-1000, -999, { fromBaseline: false }), [-1000, 0, 200]],
  ['no length', scale(0, 100, { length: 0 }), [0, 2000, 2000]],
])('%s', (_, { min, max, majorIncrement }, expected) => {
  expect([min, max, majorIncrement]).toEqual(expected);
});

test.each<[string, Partial<ScaleRequest>, [major: number, minor: number, minorCount: number]]>([
  ['none', {}, [20, 10, 2]],
  ['both', { majorIncrement: 30, minorIncrement: 10 }, [30, 10, 3]],
  ['a minor one above half the major one', { minorIncrement: 11 }, [20, 10, 2]],
  ['some that are not positive', { majorIncrement: -5, minorIncrement: 0 }, [20, 10, 2]],
  ['more ticks than pixels', { majorIncrement: 0.001, minorIncrement: 0.001 }, [20, 10, 2]],
])('increments of the page: %s', (_, more, expected) => {
  const { majorIncrement, minorIncrement, minorCount } = scale(0, 100, more);
  expect([majorIncrement, minorIncrement, minorCount]).toEqual(expected);
});

test('ticks are whole multiples of the step and include the end of the axis', () => {
  expect(getMajorTicks(scale(0, 0.5))).toEqual([0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6]);
  expect(getMajorTicks(scale(-0.55, 0.05))).toEqual([-0.6, -0.5, -0.4, -0.3, -0.2, -0.1, 0, 0.1]);
  expect(getMajorTicks(scale(0, 100, { majorIncrement: 50 }))).toEqual([0, 50, 100]);
  for (const length of [0, 7, 60, 300]) {
    for (let greatest = 0.01; greatest < 1e7; greatest *= 1.37) {
      const found = scale(0, greatest, { length });
      const ticks = getMajorTicks(found);
      expect(ticks.at(-1), `${greatest} on ${length}`).toBe(found.max);
      expect(found.max).toBeGreaterThan(greatest);
      expect(ticks.length).toBeLessThan(14);
    }
  }
});
