import { afterEach, expect, test, vi } from 'vitest';
import { Hand } from '../../../interaction/touches.fixture';
import { createGauge, getShapes, getTexts } from '../gauges.fixture';
import { HyvDialGauge } from './dial-gauge';

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  document.documentElement.removeAttribute('dir');
});

const PICTURE = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';
const image = (name: string, width: number, height = width, more = {}) => ({
  source: `${PICTURE}#${name}`,
  width,
  height,
  ...more,
});

/** A server writes null for what is absent. */
const indicator = { images: [null, { source: null }, image('needle', 20, 100)] };
const background = {
  images: [
    image('small-rtl', 200, 200, { bidi: true }),
    image('small', 200),
    image('large-rtl', 400, 400, { bidi: true }),
    image('large', 400),
  ],
};

const getNames = () =>
  getShapes('image').map((shape) => (shape as SVGImageElement).href.baseVal.split('#')[1]);

/** The hour that the needle points to. */
function getHour(): number {
  const needle = getShapes('image').at(-1) as SVGGraphicsElement;
  const { a, b } = needle.getScreenCTM() as DOMMatrix;
  return Math.round((((Math.atan2(b, a) * 6) / Math.PI + 12) % 12) * 100) / 100 || 12;
}

test.each([
  ['ltr', 0, 9],
  ['ltr', 50, 12],
  ['ltr', 130, 3],
  ['rtl', 0, 3],
  ['rtl', 25, 1.5],
  ['rtl', 100, 9],
])('on a page from %s the needle of %f points to %f o’clock', (dir, value, hour) => {
  document.documentElement.dir = dir;
  createGauge(HyvDialGauge, { background, indicator }, { value }, 200, 200);
  expect(getHour()).toBe(hour);
  expect(getNames()).toEqual([dir === 'rtl' ? 'large-rtl' : 'large', 'needle']);
});

test('everything on the face keeps its place at any size', () => {
  const places = { anchorX: '100', anchorY: 80, radius: 50, majorTickCount: 3 };
  const face = { ...background, ...places, metricLabelBounds: { x: 90, y: 140, width: 20, height: 20 } };
  const options = { background: face, indicator, metricLabel: { rendered: true } };
  const { gauge } = createGauge(HyvDialGauge, options, { value: 7 }, 500, 400);
  const { x, y } = gauge.__anchorPt ?? {};
  expect([x, y]).toEqual([250, 160]);
  const centers = getShapes('text').map((text) => {
    const box = text.getBoundingClientRect();
    return [box.x + box.width / 2, box.y + box.height / 2].map((place) => Math.round(place / 5) * 5);
  });
  expect(getTexts()).toEqual(['0', '50', '100', '7']);
  expect(centers).toEqual([
    [150, 160],
    [250, 60],
    [350, 160],
    [250, 300],
  ]);
});

const auto = { rendered: true, scaling: 'auto' };

test.each([
  [-1, 1, auto, '-1.0 -0.6 -0.2 0.2 0.6 1.0'],
  [0, 1e6, auto, '0.0M 0.2M 0.4M 0.6M 0.8M 1.0M'],
  [-1, 1, undefined, '-1 -0.6 -0.2 0.2 0.6 1'],
])('a scale from %f to %f has as many decimals as its step needs', (minValue, maxValue, tickLabel, texts) => {
  const face = { ...background, radius: 60, majorTickCount: 6 };
  createGauge(HyvDialGauge, { background: face, tickLabel }, { value: 0, minValue, maxValue }, 200, 200);
  expect(getTexts().join(' ')).toBe(texts);
});

test.each([40, 400])('at a size of %i no number is cut, and none lies on another', (size) => {
  const metricLabelBounds = { x: 80, y: 80, width: 40, height: 40 };
  const face = { ...background, radius: 60, majorTickCount: 6, metricLabelBounds };
  const converter = { getAsString: (number: number) => number.toFixed(3), getAsObject: Number };
  const label = { rendered: true, converter };
  const options = { background: face, metricLabel: label, tickLabel: label };
  createGauge(HyvDialGauge, options, { value: 1234.5, maxValue: 5000 }, size, size);
  expect(getTexts()).toEqual(
    ['0', '1000', '2000', '3000', '4000', '5000', '1234.5'].map((text) =>
      converter.getAsString(Number(text)),
    ),
  );
  const boxes = getShapes('text').map((text) => text.getBoundingClientRect());
  const overlaps = boxes.flatMap((a, i) =>
    boxes.filter(
      (b, j) => j > i && a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom,
    ),
  );
  expect(overlaps).toEqual([]);
});

test('numbers of the scale can be hidden', () => {
  const face = { ...background, radius: 50, majorTickCount: 3 };
  createGauge(HyvDialGauge, { background: face, tickLabel: { rendered: false } }, { value: 7 }, 200, 200);
  expect(getTexts()).toEqual([]);
});

test.each([
  ['up', 100, 20, 50, 50],
  ['left', 20, 100, 0, 100],
  ['between', 150, 50, 75, 25],
  ['right below the pivot', 100, 180, 100, 100],
  ['a little left of that', 95, 180, 0, 100],
])('a finger %s of the pivot sets the value', (_, x, y, fromLeft, fromRight) => {
  const found = ['ltr', 'rtl'].map((dir) => {
    document.documentElement.dir = dir;
    const options = { background, indicator, readOnly: false };
    const { changes } = createGauge(HyvDialGauge, options, { value: 10 }, 200, 200);
    new Hand().tap(x, y);
    return changes;
  });
  expect(found).toEqual([[[10, fromLeft]], [[10, fromRight]]]);
});

test.each([
  ['sets the value on the face', 260, 1],
  ['scrolls the page beside it', 390, 0],
])('a finger that goes up %s', (_, x, changed) => {
  const { changes } = createGauge(HyvDialGauge, { background, readOnly: false }, { value: 10 }, 400, 200);
  const hand = new Hand();
  hand.down(x, 120);
  hand.move(x, 20);
  hand.up();
  expect(changes).toHaveLength(changed);
});

test('the needle swings up from the minimum', () => {
  vi.useFakeTimers();
  createGauge(HyvDialGauge, { background, indicator, animationOnDisplay: 'auto' }, { value: 50 }, 200, 200);
  expect(getHour()).toBe(9);
  vi.advanceTimersByTime(1100);
  expect(getHour()).toBe(12);
});
