/*
 * Checks how key presses are told apart under both numberings, and which values events get when
 * the browser's are missing.
 */
import { expect, it, vi } from 'vitest';
import { HyvAgent, HyvKeyboardEvent, HyvMouseEvent, HyvTouch } from '..';

it('knows the keys beside the digits in every browser', () => {
  const tests = ['isPlus', 'isEquals', 'isMinus', 'isUnderscore'] as const;
  const read = (isGecko: boolean, keyCode: number, shiftKey: boolean) => {
    // The browser answer is replaced on each call, so one test can go through both numberings.
    vi.spyOn(HyvAgent.getAgent(), 'isGecko').mockReturnValue(isGecko);
    return tests.filter((test) => HyvKeyboardEvent[test]({ keyCode, shiftKey })).join();
  };
  expect([187, 189].map((code) => [read(false, code, true), read(false, code, false)])).toEqual([
    ['isPlus', 'isEquals'],
    ['isUnderscore', 'isMinus'],
  ]);
  // Each of the four presses satisfies exactly one test, in the order of the list.
  expect([read(true, 107, true), read(true, 61, false), read(true, 109, false), read(true, 0, true)]).toEqual(
    [...tests],
  );
  vi.restoreAllMocks();
});

it('fills in what browsers leave out', () => {
  const event = new HyvMouseEvent(
    'click',
    true,
    true,
    null,
    1,
    0,
    0,
    0,
    0,
    false,
    false,
    false,
    true,
    0,
    null,
  );
  // Of the four flags in a row only the last was true, yet ctrlKey has to read true.
  expect([event.ctrlKey, event.target, event.isPropagationStopped()]).toEqual([true, null, false]);
  expect(new HyvTouch({ clientX: 3 } as Touch)).toMatchObject({ clientX: 3, identifier: 1 });
});
