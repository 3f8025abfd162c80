/*
 * Checks the rating gauge at 300 by 40, where five shapes of 38 fill a row from 55 to 245.
 * getHalves turns what is seen into ten characters, two for each shape, and other checks count
 * elements or compare the recorded changes. The pointer positions rest on the same numbers, so
 * another outer gap or size would shift what they hit.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Hand } from '../../../interaction/touches.fixture';
import { createGauge, getShapes } from '../gauges.fixture';
import { HyvRatingGauge } from './rating-gauge';

afterEach(() => {
  vi.restoreAllMocks();
  document.documentElement.removeAttribute('dir');
});

/**
 * The keys are the fills of the default looks for unselected, selected and hover, in the form that
 * getComputedStyle returns.
 */
const names: Record<string, string> = {
  'rgb(242, 242, 242)': '-',
  'rgb(248, 193, 90)': '*',
  'rgb(102, 167, 218)': 'h',
};

/** What is painted last at the two halves of each shape. */
function getHalves(): string {
  const shapes = getShapes('path, circle').filter((shape) => shape.closest('[clip-path]'));
  const found: string[] = [];
  // Goes by half a shape, 38 / 2 = 19. Looking at the middle of each half keeps away from the
  // clip's edges: for 2.5 the clip ends at 150, between the middles 140.5 and 159.5.
  for (let x = 55; x < 245; x += 19) {
    const seen = shapes.filter((shape) => {
      // Cuts off "url(#" and the closing bracket, which leaves the id.
      const url = shape.closest('[clip-path]')?.getAttribute('clip-path')?.slice(5, -1);
      const clip = document.querySelector<SVGGraphicsElement>(`[id="${url}"] rect`);
      const [from, width] = ['x', 'width'].map((name) => Number(clip?.getAttribute(name)));
      const box = shape.getBBox();
      const middle = x + 9.5;
      return middle > from && middle < from + width && middle > box.x && middle < box.x + box.width;
    });
    found.push(names[getComputedStyle(seen.at(-1) as Element).fill]);
  }
  return found.join('');
}

const options = { readOnly: false, visualEffects: 'none' };

// Values beyond the scale are held at its ends, so 7 lights all five shapes and -1 none.
test.each([
  [3, '******----'],
  [2.5, '*****-----'],
  [7, '**********'],
  [-1, '----------'],
])('of five shapes, %f are lit', (value, halves) => {
  createGauge(HyvRatingGauge, options, { value }, 300, 40);
  expect(getHalves()).toBe(halves);
});

test('a million shapes, none of which could be seen, hold nothing up', () => {
  // A width below 300 for a million shapes is far less than a pixel each, so drawRow returns
  // before its loop.
  createGauge(HyvRatingGauge, options, { value: 3, maxValue: 1e6 }, 300, 40);
  expect(getShapes('path')).toHaveLength(0);
});

test('shapes that are not selected may be dots or nothing', () => {
  const count = (shape: string) => {
    createGauge(HyvRatingGauge, { ...options, unselected: { shape } }, { value: 2 }, 300, 40);
    return [getShapes('path').length, getShapes('circle').length];
  };
  // The five paths are the selected row, which is drawn whole although the value is 2. The hover
  // row is still empty.
  expect([count('dot'), count('none')]).toEqual([
    [5, 5],
    [5, 0],
  ]);
});

test('a finger sees what it would select, and selects where it is lifted', () => {
  const { changes } = createGauge(HyvRatingGauge, options, { value: 1 }, 300, 40);
  const hand = new Hand();
  hand.down(100, 20);
  // (100 - 55) / 38 is about 1.18, which rounds up to two shapes.
  expect(getHalves()).toBe('hhhh------');
  hand.move(290, 20);
  // 290 lies beyond the row's end; the count of about 6.18 is held at the maximum of 5.
  expect(getHalves()).toBe('hhhhhhhhhh');
  hand.move(142, 20);
  hand.up();
  expect([getHalves(), changes]).toEqual(['******----', [[1, 3]]]);
  // The new drawing has an empty hover row again, so the last path is in the row with the changed
  // look and its grey border.
  const border = getShapes('path').at(-1) as Element;
  expect(getComputedStyle(border).stroke).toBe('rgb(149, 149, 149)');
});

test('a click without a finger selects where it is, and nothing when it is nowhere', () => {
  const { changes } = createGauge(HyvRatingGauge, options, { value: 4 }, 300, 40);
  const overlay = document.elementFromPoint(142, 20);
  // Long after the fingers of other tests.
  vi.spyOn(Event.prototype, 'timeStamp', 'get').mockReturnValue(1e9);
  for (const [clientX, clientY] of [
    [142, 20],
    [-5, -5],
  ]) {
    // GetValueAt would read a point left of the row as 0, so a second change would be recorded if
    // that click got so far.
    overlay?.dispatchEvent(new MouseEvent('click', { bubbles: true, clientX, clientY }));
  }
  expect(changes).toEqual([[4, 3]]);
});

// Less than a quarter of the first shape gives 0, anything more rounds up to a step: 2.6 in halves
// is ceil(5.2) * 0.5 = 3.
test.each([
  ['half', 0.2, 0],
  ['half', 0.3, 0.5],
  ['half', 2.6, 3],
  ['full', 0.2, 0],
  ['full', 0.3, 1],
  ['full', 2.3, 3],
])('in %s steps, a tap at %f shapes selects %f', (inputIncrement, at, expected) => {
  for (const dir of ['ltr', 'rtl']) {
    document.documentElement.dir = dir;
    const { gauge } = createGauge(HyvRatingGauge, { ...options, inputIncrement }, { value: 1 }, 300, 40);
    const distance = at * 38;
    // From right to left the distance counts from the row's right edge, 245.
    new Hand().tap(dir === 'rtl' ? 245 - distance : 55 + distance, 20);
    expect(gauge.__getData().value, dir).toBe(expected);
  }
});

test('while a value fades into the next one, each shows its own part of the row', () => {
  const fading = { ...options, animationOnDataChange: 'alphaFade' };
  const { gauge } = createGauge(HyvRatingGauge, fading, { value: 1 }, 300, 40);
  gauge.render({ value: 4 });
  const clips = getShapes('[clip-path]').map((row) => row.getAttribute('clip-path')?.slice(5, -1));
  const widths = clips.map((id) =>
    Number(document.querySelector(`[id="${id}"] rect`)?.getAttribute('width')),
  );
  // The first three are the new drawing of 4, with 38 unselected, 4 * 38 = 152 selected and no
  // hover; the others are the old drawing of 1. If both used the same clip ids, each lookup would
  // find the first element and the widths would repeat.
  expect(widths).toEqual([38, 152, 0, 152, 38, 0]);
});
