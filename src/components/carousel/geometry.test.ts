import { expect, it } from 'vitest';
import { createFrame, drag, enlarge, placeItem } from './geometry';

const settings = {
  isVertical: false,
  isOneByOne: false,
  controlArea: 'full',
  halign: 'center',
  valign: 'middle',
  shift: 0.45,
  scale: 0.8,
  popsOut: false,
  isDisabled: false,
  currentKey: null,
} as const;
const level = createFrame(settings, false, 320, 232, 0);
const upright = createFrame({ ...settings, isVertical: true }, false, 224, 300, 24);
const place = (frame: typeof level, distance: number) => {
  const { left, top, size } = placeItem(frame, distance);
  return [left, top, size];
};

it('places the neighbours smaller and further out, mirrored from right to left', () => {
  expect([-2, -1, 0, 1, 2, 3].map((distance) => place(level, distance))).toEqual([
    [-80, 48, 136],
    [-20, 31, 170],
    [54, 10, 212],
    [170, 31, 170],
    [264, 48, 136],
    [339, 62, 109],
  ]);
  const mirrored = createFrame({ ...settings, halign: 'start' }, true, 320, 232, 0);
  const plain = createFrame({ ...settings, halign: 'start' }, false, 320, 232, 0);
  const { left, size } = placeItem(plain, 1);
  expect(placeItem(mirrored, 1).left).toBe(320 - size - left);
  expect([0, 1, -1].map((distance) => place(upright, distance))).toEqual([
    [10, 36, 204],
    [31, 172, 163],
    [31, -35, 163],
  ]);
  expect(placeItem(level, 1).veil).toBeCloseTo(0.2);
  expect(enlarge(level, 1)).toMatchObject({ size: 212, left: 149, top: 10 });
});

it.each([
  ['level', 320, 232, {}, 212],
  ['narrow', 150, 232, {}, 110],
  ['hidden', 0, 0, {}, 30],
])('fits the current item into %s rooms', (_name, width, height, more, size) => {
  expect(createFrame({ ...settings, ...more }, false, width, height, 0).size).toBe(size);
});

it.each([
  ['nowhere', 0, 2, 2],
  ['half a step', 0.5, 1.5, 2],
  ['more than half a step', 0.6, 1.4, 1],
  ['past the first item', 5, -1 - 2 / 3, 0],
  ['past the last item', -5, 5 + 2 / 3, 4],
])('a drag by %s', (_name, steps, position, target) => {
  const place = drag(level, 2, 5, steps * 212 * 0.45);
  expect(place.position).toBeCloseTo(position);
  expect(place.target).toBe(target);
});

it('takes an item for a step where neighbours stand behind the current one', () => {
  const frame = createFrame({ ...settings, shift: 0 }, false, 320, 232, 0);
  expect(drag(frame, 2, 5, -40).target).toBe(2);
});
