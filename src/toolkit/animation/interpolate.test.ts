/*
 * Checks the interpolators by their type names, through the public `interpolate`, and the blending
 * of solid fills on its own. The table also takes progress below 0 and above 1, which back easing
 * can produce.
 */
import { expect, test } from 'vitest';
import { type HyvContext, HyvInterpolator, HyvSolidFill } from '..';

/**
 * An empty object will do, since none of the types tested here reads the context.
 */
const context = {} as HyvContext;
/**
 * Two sides of 10 each: at 0.75 a length of 15 is drawn, the first side whole and half of the
 * second, up to (10, 5).
 */
const triangle = [0, 0, 10, 0, 10, 10];
const curve = ['M', 0, 0, 'Q', 10, 0, 10, 10];

test.each([
  ['typeNumber', 10, 20, 0.25, 12.5],
  ['nobody knows it', 10, 20, 0.25, 20],
  ['typeNumberArray', [0, 10], [10], 0.5, [5, 10]],
  ['typeNumberArray', [0], [10, 20], 0.5, [5, 10]],
  ['typePolyline', [0, 0, 10, 0, 20, 0], [0, 10, 10, 10], 1, [0, 10, 10, 10]],
  ['typePolyline', [0, 0, 10, 0, 20, 0], [0, 10, 10, 10], 0.5, [0, 5, 10, 5, 15, 5]],
  ['typePolyline', [0, 0, 10, 0], [0, 0, 10, 0, 20, 0], 0.5, [0, 0, 10, 0, 15, 0]],
  ['typeGrowPolyline', [], triangle, -0.1, [0, 0]],
  ['typeGrowPolyline', [], triangle, 0.75, [0, 0, 10, 0, 10, 5]],
  ['typeGrowPolyline', [], triangle, 1.1, triangle],
  ['typePath', ['M', 0, 0, 'L', 9, 9], ['M', 0, 0, 'L', 1, 1], 0.5, ['M', 0, 0, 'L', 5, 5]],
  ['typePath', ['M', 0, 0, 'L', 9, 9], ['M', 0, 0, 'T', 1, 1], 0.5, ['M', 0, 0, 'T', 1, 1]],
  ['typeGrowPath', [], curve, -0.1, ['M', 0, 0]],
  ['typeGrowPath', [], curve, 0.5, ['M', 0, 0, 'Q', 5, 0, 5, 5]],
  ['typeGrowPath', [], [...curve, 'Z', 'M', 5, 5], 1.1, [...curve, 'Z', 'M', 5, 5]],
])('%s from %j to %j at %d', (type, from, to, progress, value) => {
  expect(HyvInterpolator.interpolate<unknown>(context, type, from, to, progress)).toEqual(value);
});

test('solid fills blend', () => {
  // The middle of 255 and 0 is 127.5, which shows as 128 in the expected colour.
  const [red, blue] = [new HyvSolidFill('#ff0000', 1), new HyvSolidFill('#0000ff', 0)];
  const between = HyvInterpolator.InterpolateFill(context, red, blue, 0.5) as HyvSolidFill;
  expect([between.getColor(), between.getAlpha()]).toEqual(['rgb(128,0,128)', 0.5]);
});
