import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Framework, level } from '../base';
import { Performance } from './logger';
import * as scope from './scope';
import * as stories from './stories';
import { perfTimings, snapshot, start, startCall, stop } from './timing';

let printed: string[] = [];

/** The lines of the tables printed so far, without their texts' padding. */
const lines = () =>
  printed
    .filter((text) => text.includes('<LR>'))
    .flatMap((text) => text.split('\n').slice(2))
    .map((line) => line.trim());
const idOf = (line: string) => line.match(/\d+(\.\d+){29}/)?.[0];
const faults = () => printed.filter((text) => text.includes('--ERROR--'));

beforeEach(() => {
  for (const method of ['log', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation((text) => printed.push(text));
  }
  // What is still to be printed goes before, and the blocks are counted anew.
  perfTimings(true, false, true);
  scope.resetCounter(0);
  printed = [];
});
afterEach(() => {
  while (scope.getCurrentDepth() > 0) stop();
  while (scope.getCurrentDepth() < 0) scope.enterBlock();
  Performance.init(level.FINE);
  vi.restoreAllMocks();
});

describe('tables', () => {
  it('come when the outermost block closes and number blocks on all levels', () => {
    start('A', 'first', 'category');
    start('B');
    stop('B');
    expect(lines()).toEqual([]);
    stop('A');
    start('C');
    stop('C');

    const zeros = (count: number) => '.0'.repeat(count);
    expect(lines().map(idOf)).toEqual([
      `1${zeros(29)}`,
      `1.1${zeros(28)}`,
      `1.1${zeros(28)}`,
      `1${zeros(29)}`,
      `2${zeros(29)}`,
      `2${zeros(29)}`,
    ]);
    const table = Number(lines()[0].match(/\d+/)?.[0]);
    expect(lines()[0]).toMatch(
      /^LR \d+, \d\d:\d\d:\d\d, \d{13}, category, {3}1[.0]+, +null, null, 1, {4}START, {7}MSG, {2}A first$/,
    );
    expect(lines()[5]).toMatch(/^LR \d+, .* NoCategory, 2[.0]+, .* STOP, {7} MSG, {2}C$/);
    expect(lines()[5]).toContain(`LR ${table + 1},`);
    expect(printed[0]).toMatch(/ took \d+ ms\.\n<LR>, <time>, <timestamp>, <category>, <sequence id>/);
  });

  it('hold milestones always and checks only at FINER, where time and category give way', () => {
    perfTimings(false, false, true, 'milestone');
    snapshot('unseen');
    expect(lines()).toEqual([]);
    start('A');
    stop('A');
    expect(lines().map((line) => line.match(/(\w+), +MSG, +(\w+)/)?.slice(1))).toEqual([
      ['UNKNOWN', 'milestone'],
      ['START', 'A'],
      ['STOP', 'A'],
    ]);

    printed = [];
    Performance.init(level.FINER);
    start('A');
    snapshot('seen');
    stop('A');
    expect(lines()[1]).toMatch(/^LR \d+, \d+\.1[.0]+, .* CHECK, {6} MSG, {3}seen$/);
  });

  it('are printed by a milestone that asks for it', () => {
    perfTimings(true, false, true, 'last');
    expect(lines()).toHaveLength(1);
    perfTimings(true, true, true, 'first of the next');
    expect(lines()).toHaveLength(1);
    expect(() => perfTimings(false, 'no' as never, true, 'x')).toThrow(
      'closeRecord=false, closeBefore=no, timing=true',
    );
  });

  it('give a story the times of the records within it', () => {
    vi.useFakeTimers({ now: 1_700_000_000_000 });
    perfTimings(true, false, true);
    printed = [];
    stories.start('shopping');
    vi.advanceTimersByTime(50);
    start('A');
    vi.advanceTimersByTime(7);
    stop('A');
    vi.advanceTimersByTime(50);
    stories.stop();
    vi.useRealTimers();
    expect(lines().map((line) => line.match(/\d{13}/)?.[0].slice(-3))).toEqual(['050', '050', '057', '057']);
    expect(lines()[3]).toContain('STOP.STORY,  MSG,  user story shopping');
    expect(printed[0]).toContain(' took 7 ms.');
  });

  it('keep only the newest records while a block stays open', () => {
    start('unanswered call');
    for (let count = 0; count < 3000; count++) {
      perfTimings(false, false, true, `call ${count}`);
    }
    stop('unanswered call');
    expect(lines()).toHaveLength(1000);
    expect(lines()[998]).toContain('call 2999');
  });
});

describe('nesting', () => {
  it('beyond the limit is left out without failing the caller', () => {
    for (let count = 0; count < 40; count++) start(`call ${count}`);
    perfTimings(false, false, true, 'milestone');
    expect(scope.getCurrentDepth()).toBe(30);
    expect(() => scope.enterBlock()).toThrow('performance logging too deep to record (depth=30).');
    for (let count = 0; count < 40; count++) stop('call');

    expect(scope.getCurrentDepth()).toBe(0);
    expect(lines()).toHaveLength(58);
    expect(faults()).toHaveLength(2);
    expect(faults()[0]).toContain(
      'over the top in the nesting level for record: (key=undefined, str1=call 29,',
    );
  });

  it('has calls that wait at the same time side by side', () => {
    start('page');
    const ends = Array.from({ length: 40 }, (_, count) => startCall('call', String(count)));
    stop('page');
    expect([scope.getCurrentDepth(), lines()]).toEqual([0, []]);
    for (const end of ends) end();
    expect([lines().length, faults()]).toEqual([82, []]);
  });

  it('recovers from a stop without a start', () => {
    stop('A');
    expect(scope.getCurrentDepth()).toBe(-1);
    stop('B');
    expect(faults()).toHaveLength(1);
    expect(faults()[0]).toContain('Attempting to go negative in the nesting level');
  });
});

it('records nothing while the logger is above FINE', () => {
  Performance.init(level.INFO);
  start('A');
  stories.start('B');
  stories.stop();
  stop('A');
  expect(scope.getCurrentDepth()).toBe(0);
  expect(printed).toEqual([]);
});

it('ignores the end of a story that never began', () => {
  const before = scope.getCurrentDepth();
  Framework.init(level.FINE);
  stories.stop();
  Framework.init(level.SEVERE);
  expect(scope.getCurrentDepth()).toBe(before);
  expect(printed).toEqual([expect.stringContaining('attempting to stop an user story')]);
});
