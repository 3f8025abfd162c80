/*
 * Plays the effects on rectangles of a real stage with a fake clock and compares place, scale and
 * opacity with reckoned values. The single effects have tests of their own, while a table of
 * transitions goes through two common ones: played out twice, and stopped on the way. The pops at
 * the end come from a separate module of extras. After each test the clock runs on, no timer may
 * be left, and the stage is emptied for the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as toolkit from '../..';
import { HyvBaseAnimation, HyvPoint, HyvRect, HyvRectangle } from '../..';
import * as extras from '../../extras';
import { createDrawing } from '../../svg/drawing.fixture';

const context = createDrawing('effects');
const bounds = new HyvRectangle(0, 0, 100, 100);
const { AXIS_Y, DIR_C, DIR_E, DIR_N, DIR_S, DIR_SE, DIR_W, ROT_DIR_CLOCKWISE } = HyvBaseAnimation;

beforeEach(() => {
  vi.useFakeTimers();
});

afterEach(() => {
  vi.advanceTimersByTime(5000);
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
  context.getStage().removeChildren();
});

/**
 * The shift of 5 is part of the matrix, so an effect that loses the original matrix shows up as
 * another x.
 */
function addShape(x = 5): HyvRect {
  const shape = new HyvRect(context, 0, 0, 40, 20);
  shape.setTranslateX(x);
  context.getStage().addChild(shape);
  return shape;
}

/**
 * Answers x, y, horizontal scale and opacity, rounded to thousandths so that tiny remainders of
 * the arithmetic don't break exact comparisons.
 */
function look(shape: HyvRect): number[] {
  return [shape.getTranslateX(), shape.getTranslateY(), shape.getScaleX(), shape.getAlpha()].map(
    (value) => Math.round(value * 1000) / 1000,
  );
}

test('compass points of a rectangle, and the corners that lie on those of another', () => {
  const box = new HyvRectangle(10, 20, 100, 50);
  expect(HyvBaseAnimation.GetCompassPoint(box, DIR_SE)).toMatchObject({ x: 110, y: 70 });
  expect(HyvBaseAnimation.GetCompassPoint(box, DIR_C)).toMatchObject({ x: 60, y: 45 });
  const small = new HyvRectangle(0, 0, 10, 10);
  // The small box shares the middle of the right side: x is 10 + (100 - 10) = 100 and y is 20 +
  // (50 - 10) / 2 = 40.
  expect(HyvBaseAnimation.GetAlignCompassPoint(small, box, DIR_E)).toMatchObject({ x: 100, y: 40 });
});

test('objects share the last value', () => {
  const shapes = [addShape(), addShape(), addShape()];
  const offsets = [new HyvPoint(10, 0), new HyvPoint(0, 10)];
  // The absent entry takes no offset, so the second shape gets the second one. The third has none
  // of its own and uses the last again.
  new toolkit.HyvAnimMoveBy(context, [shapes[0], null, shapes.slice(1)], offsets).play();
  vi.advanceTimersByTime(600);
  expect(shapes.map(look)).toEqual([
    [15, 0, 1, 1],
    [5, 10, 1, 1],
    [5, 10, 1, 1],
  ]);
});

test('scaled objects start small within the bounds', () => {
  const shape = addShape(0);
  new toolkit.HyvAnimScaleFadeIn(context, shape, bounds, DIR_C).play();
  // At half size the shape is 20 by 10, and centred in 100 by 100 it lies at 40 and 45. No time
  // has passed, so play itself must set this start.
  expect(look(shape)).toEqual([40, 45, 0.5, 0]);
  vi.advanceTimersByTime(600);
  expect(look(shape)).toEqual([0, 0, 1, 1]);
});

/**
 * Each entry creates its transition anew, since the shapes differ from test to test and from round
 * to round.
 */
const transitions: [string, (from: HyvRect, to: HyvRect) => toolkit.HyvPlayable][] = [
  ['conveyor', (from, to) => new toolkit.HyvCombinedAnimConveyor(context, from, to, DIR_W, DIR_E, 1)],
  ['upward conveyor', (from, to) => new toolkit.HyvCombinedAnimConveyor(context, from, to, DIR_S, DIR_N, 1)],
  ['cube', (from, to) => new toolkit.HyvCombinedAnimCube(context, from, to, AXIS_Y, ROT_DIR_CLOCKWISE, 1)],
  ['flip', (from, to) => new toolkit.HyvCombinedAnimFlip(context, from, to, AXIS_Y, ROT_DIR_CLOCKWISE, 0.5)],
  ['fade', (from, to) => new toolkit.HyvCombinedAnimFade(context, from, to, 0.7)],
  ['zoom', (from, to) => new toolkit.HyvCombinedAnimScaleFade(context, from, to, bounds, DIR_C, DIR_C)],
];

test.each(transitions)(
  '%s: the new object ends whole and in its place, played out or twice',
  (_name, create) => {
    const [from, to] = [addShape(), addShape()];
    const ended = vi.fn();
    const transition = create(from, to);
    transition.setOnEnd(ended);
    transition.play();
    vi.advanceTimersByTime(200);
    expect(look(from)).not.toEqual([5, 0, 1, 1]);
    // The second round checks the play at the end of the first, which must start from the same
    // states again. The play at the end of the second is left to the clock in afterEach.
    for (const times of [1, 2]) {
      vi.advanceTimersByTime(1700);
      expect([look(to), to.getVisible()]).toEqual([[5, 0, 1, 1], true]);
      // Some effects hide the old object and others leave it transparent; either counts as gone.
      expect(from.getVisible() && from.getAlpha() > 0).toBe(false);
      expect(ended).toHaveBeenCalledTimes(times);
      transition.play();
    }
  },
);

test.each(transitions)('%s: a stop on the way ends all of it at once', (_name, create) => {
  // The moments reach from before the first step to late in the course. The zoom takes 0.65
  // seconds in all, so at 700 it is over and the stop must not end it a second time.
  for (const after of [0, 100, 400, 700]) {
    const [from, to] = [addShape(), addShape()];
    const ended = vi.fn();
    const transition = create(from, to);
    transition.setOnEnd(ended);
    transition.play();
    vi.advanceTimersByTime(after);
    transition.stop(true);
    // Checked without moving the clock, so effects that had not even begun must also reach their
    // end within the stop.
    expect([look(to), to.getVisible(), ended.mock.calls.length]).toEqual([[5, 0, 1, 1], true, 1]);
  }
});

test('pops leave objects hidden and whole, and all start within their time', () => {
  const shapes = Array.from({ length: 10 }, () => addShape());
  new extras.HyvCombinedAnimPopOut(context, shapes, true, 0.5, 2).play();
  vi.advanceTimersByTime(2050);
  for (const shape of shapes) {
    // The scale is back at 1 although the shapes are hidden, so making them visible is enough to
    // use them again.
    expect([...look(shape), shape.getVisible()]).toEqual([5, 0, 1, 1, false]);
  }
  new extras.HyvAnimPopIn(context, shapes).play();
  expect(look(shapes[0])).toEqual([5, 0, 0.01, 1]);
  vi.advanceTimersByTime(350);
  // The pop grows beyond full size on its way and has settled at 1 after 550 ms in all.
  expect(shapes[0].getScaleX()).toBeGreaterThan(1);
  vi.advanceTimersByTime(200);
  expect([...look(shapes[0]), shapes[0].getVisible()]).toEqual([5, 0, 1, 1, true]);
});
