/*
 * Drives the animator, timers, groups and easings on a fake clock, so that seconds of animation
 * pass within one call. Most tests move the x of a plain Box and compare it with the value that a
 * linear course must have reached by then. The groups get small playables that write their names
 * on a list, which turns the order of ends into something to compare. Each test ends with a run of
 * the clock that must leave no timer behind.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  HyvAnimator,
  HyvEasing,
  HyvParallelPlayable,
  HyvPlayable,
  HyvScheduled,
  HyvSequentialPlayable,
  HyvTimer,
} from '..';
import { createDrawing } from '../svg/drawing.fixture';

const context = createDrawing('animated');
const linear = HyvEasing.linear;

beforeEach(() => {
  vi.useFakeTimers();
});

afterEach(() => {
  // Lets what a test left running come to its end; the first test, for one, stops looking in the
  // middle of a move.
  vi.advanceTimersByTime(10_000);
  // After the last animation no timer runs.
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

class Box {
  /**
   * A plain field behind two methods is enough, since the animator calls them with the box as
   * this.
   */
  x = 0;
  getX(): number {
    return this.x;
  }
  setX(x: number): void {
    this.x = x;
  }
}

function move(box: Box, to: number, duration?: number, delay?: number): HyvAnimator {
  // Linear progress makes the expected values easy to reckon: half of the time is half of the way.
  const animator = new HyvAnimator(context, duration, delay, linear);
  animator.addProp(HyvAnimator.TYPE_NUMBER, box, box.getX, box.setX, to);
  return animator;
}

test('an animator waits, moves, pauses, goes on where it was and plays again from its first start', () => {
  const box = new Box();
  const ended = vi.fn();
  const animator = move(box, 100, 1, 1);
  animator.setOnEnd(ended);
  animator.play();
  // The delay of one second is still on after 990 ms. The next 510 ms lead half a second into the
  // move, so x is near 50.
  vi.advanceTimersByTime(990);
  expect(box.x).toBe(0);
  vi.advanceTimersByTime(510);
  // A precision of -1 accepts a difference below 5, which leaves room for the steps in which the
  // clock moves the box.
  expect(box.x).toBeCloseTo(50, -1);
  animator.pause();
  vi.advanceTimersByTime(3000);
  const { x } = box;
  animator.play();
  vi.advanceTimersByTime(100);
  expect(box.x).toBeCloseTo(x + 10, -1);
  vi.advanceTimersByTime(1000);
  expect([box.x, ended.mock.calls.length]).toEqual([100, 1]);
  // The start of 0 is kept from the first play. Were it read again, the box would go from 100 to
  // 100 and not be near 50 after delay and half a move.
  animator.play();
  vi.advanceTimersByTime(1500);
  expect(box.x).toBeCloseTo(50, -1);
});

test('a stop may jump to the end, also before the first play', () => {
  const box = new Box();
  const animator = move(box, 100);
  animator.stop(true);
  expect(box.x).toBe(100);
  const ended = vi.fn();
  // A negative duration is expected to act like half a second: after 250 ms the way from 100 to 0
  // is half done.
  const other = move(box, 0, -3);
  other.setOnEnd(ended);
  other.play();
  vi.advanceTimersByTime(250);
  other.stop();
  expect(box.x).toBeCloseTo(50, -1);
  // The animator has ended already, so this second stop must not call the end callback again.
  other.stop();
  expect(ended).toHaveBeenCalledTimes(1);
});

test('a failing animation ends and stops no other', () => {
  // Keeps the expected message out of the output and counts it: one message means that the failing
  // animator made no second step.
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const box = new Box();
  const [failing, ended] = [new HyvAnimator(context), vi.fn()];
  failing.setOnStep(() => {
    throw new Error('step');
  });
  failing.setOnEnd(ended);
  failing.play();
  move(box, 100).play();
  vi.advanceTimersByTime(1000);
  expect([box.x, ended.mock.calls.length, error.mock.calls.length]).toEqual([100, 1, 1]);
  error.mockRestore();
});

test('a timer counts its ticks, also those that fail', () => {
  const ticks = vi.fn();
  const timer = new HyvTimer(context, 100, ticks, null, 2);
  timer.start();
  vi.advanceTimersByTime(1000);
  expect(ticks).toHaveBeenCalledTimes(2);
  const failing = new HyvTimer(
    context,
    100,
    () => {
      throw new Error('tick');
    },
    null,
    1,
  );
  failing.start();
  // The error comes out of the timer itself. The failed tick still counts towards the limit of
  // one, so the timer is no longer running.
  expect(() => vi.advanceTimersByTime(1000)).toThrow('tick');
  expect(failing.isRunning()).toBe(false);
});

/** Puts its name on a list when it ends, half a second after it was played. */
function note(name: string, list: string[], duration = 0.5): HyvPlayable {
  const item = new HyvScheduled(context, context.getScheduler(), duration);
  const playable = new HyvPlayable(context);
  playable.setOnEnd(() => list.push(name));
  // The callback is looked up when the item ends, so the one that the playable holds by then is
  // called.
  item.setOnEnd(() => playable.getOnEnd()[0]?.call(playable.getOnEnd()[1]));
  playable.play = () => item.play();
  playable.stop = (jumpToEnd) => item.stop(jumpToEnd);
  playable.pause = () => item.pause();
  return playable;
}

test('groups play together or in turn, and end once, within the stop when they are stopped', () => {
  const list: string[] = [];
  const together = new HyvParallelPlayable(context, note('a', list, 0.2), note('b', list, 1));
  const inTurn = new HyvSequentialPlayable(context, [note('c', list), note('d', list), null, together]);
  inTurn.play();
  inTurn.setOnEnd(() => list.push('end'));
  // The first 500 ms end c, and 200 ms of d have passed at the pause. After it d needs 300 ms
  // more, and the rest of the next 500 ms goes to a and b.
  vi.advanceTimersByTime(700);
  inTurn.pause();
  vi.advanceTimersByTime(5000);
  expect(list).toEqual(['c']);
  inTurn.play();
  vi.advanceTimersByTime(500);
  expect(list).toEqual(['c', 'd']);
  inTurn.stop(true);
  // No time passes between the stop and this check, so a, b and the group itself must end within
  // the call.
  expect(list).toEqual(['c', 'd', 'a', 'b', 'end']);
});

test.each([HyvParallelPlayable, HyvSequentialPlayable])(
  'an empty group ends after it was played',
  (Group) => {
    const ended = vi.fn();
    const group = new Group(context);
    group.setOnEnd(ended);
    group.play();
    // The end comes a little later, which leaves a caller time to set its callback after play.
    expect(ended).not.toHaveBeenCalled();
    vi.advanceTimersByTime(10);
    expect(ended).toHaveBeenCalledTimes(1);
    group.play();
    group.stop();
    expect(ended).toHaveBeenCalledTimes(2);
  },
);

test('easings begin at 0, end at 1 and bend in their own way', () => {
  const { elasticIn, backIn, backOut, cubicInOut, quadraticIn, quadraticOut } = HyvEasing;
  for (const easing of [elasticIn, backIn, backOut, cubicInOut, quadraticIn, quadraticOut]) {
    expect(easing(0)).toBeCloseTo(0, 9);
    expect(easing(1)).toBeCloseTo(1, 9);
  }
  // These values are exact in binary, so they can be compared without tolerance. For 0.25 the
  // cubic gives 0.5 ** 3 / 2 = 0.0625.
  expect([cubicInOut(0.25), cubicInOut(0.75), quadraticIn(0.5), quadraticOut(0.5)]).toEqual([
    0.0625, 0.9375, 0.25, 0.75,
  ]);
  expect(backIn(0.5)).toBeCloseTo(-0.0877, 4);
  expect(elasticIn(0.9)).toBeCloseTo(0.0868, 4);
});

test('an animator is at its end at once for users who want no motion', () => {
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  const box = new Box();
  // Five seconds of delay and five of movement would still be waiting after 50 ms if the wish for
  // less motion were not heeded.
  move(box, 100, 5, 5).play();
  vi.advanceTimersByTime(50);
  expect(box.x).toBe(100);
  vi.unstubAllGlobals();
});
