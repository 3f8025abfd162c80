/*
 * Runs the file and script loaders against blob addresses and one missing path, mostly in both
 * synchronous and asynchronous form, which must report the same outcome. Texts and scripts kept in
 * advance are checked for being used once, after which the same address is read from its file.
 */
import { expect, it } from 'vitest';
import { expectError } from '../../../../test/errors';
import { keepScript, keepText, loadJsonFile, loadOwnScript, loadScriptFile, withSourceUrl } from '..';

/**
 * Each call makes a new address, so what one test keeps under an address can't reach another.
 */
const file = (text: string) => URL.createObjectURL(new Blob([text]));
const MISSING = '/no-such-folder/no-such-file.bin';

/** What a load reports, synchronous and asynchronous. */
async function outcomes(
  load: (async: boolean, onLoad: (value?: unknown) => void, onError: (reason: unknown) => void) => void,
): Promise<unknown[]> {
  // Synchronous first, then asynchronous. A success is wrapped in an object and a failure becomes
  // a string, so the two can't be confused.
  const both = [false, true].map(
    (async) =>
      new Promise((resolve) => {
        load(
          async,
          (value) => resolve({ value }),
          (reason) => resolve(String(reason)),
        );
      }),
  );
  return Promise.all(both);
}

it.each([
  ['a value', file('{"a": 1}'), { value: { a: 1 } }],
  ['an empty file', file(''), 'Empty response'],
  ['a missing file', MISSING, 'Empty response'],
  ['no JSON', file('{'), expect.stringMatching(/^JSON failure: SyntaxError/)],
])('reads JSON: %s', async (_case, url, outcome) => {
  const read = await outcomes((async, onLoad, onError) => loadJsonFile(url, async, onLoad, onError));
  expect(read).toEqual([outcome, outcome]);
});

// Using a kept text removes it, so the second load reads the file. The asynchronous load hands its
// text on in a microtask, which is why the list still has two entries right after the call.
it('gives a kept text to the next load only, and never before an asynchronous one returns', async () => {
  const url = file('"read"');
  const values: unknown[] = [];
  const load = (async: boolean) =>
    new Promise<unknown>((resolve, reject) => {
      loadJsonFile(url, async, (value) => resolve(values.push(value)), reject);
    });
  keepText(url, '"kept"');
  load(false);
  load(false);
  keepText(url, '"kept"');
  const later = load(true);
  expect(values).toEqual(['kept', 'read']);
  await later;
  expect(values).toEqual(['kept', 'read', 'kept']);
});

// The file holds valid JSON, so the reason can only come from the callback, which runs inside the
// same try block as the parsing.
it('reports an error of the JSON callback', () => {
  const reasons: string[] = [];
  const fail = () => {
    throw new Error('full');
  };
  loadJsonFile(file('1'), false, fail, (reason) => reasons.push(reason));
  expect(reasons).toEqual(['JSON failure: Error: full']);
});

it('runs a script as the body of a function and reports its errors', async () => {
  const runs: unknown[] = [];
  Object.assign(window, { runs });
  // The added code reads "own" from inside the script's function, the only place where it is
  // visible.
  const load = (text: string) =>
    outcomes((async, onLoad, onError) =>
      loadScriptFile(file(text), async, onLoad, onError, (code) => `${code}; runs.push(own);`),
    );
  // A script's success passes no value, and toEqual treats an undefined property as absent, hence
  // the empty objects. In strict mode "this" is the window only if the caller binds it.
  expect(await load('"use strict"; var own = this === window')).toEqual([{}, {}]);
  expect(runs).toEqual([true, true]);
  expect(window).not.toHaveProperty('own');

  expectError('blob:');
  expectError('broken');
  expect(await load('throw new Error("broken")')).toEqual(['Error: broken', 'Error: broken']);
});

it('runs a kept script when it is asked for, and only once', () => {
  const runs: string[] = [];
  // The script read from the file finds the list by its global name.
  Object.assign(window, { runs });
  const url = file('runs.push("read")');
  keepScript(url, () => runs.push('kept'));
  expect(runs).toEqual([]);
  const log = (line: string) => () => runs.push(line);
  loadOwnScript(url, log('loaded'), log('failed'));
  loadOwnScript(url, log('loaded'), log('failed'));
  // Each "loaded" follows its script's own entry: the callback comes after the run, and both loads
  // are over without waiting.
  expect(runs).toEqual(['kept', 'loaded', 'read', 'loaded']);
});

// All four line terminators of JavaScript must go, or the rest of the address would run as code on
// a line of its own.
it('lets no address end the comment that names the script', () => {
  const text = withSourceUrl('void 0', 'a.js\n\r\u2028\u2029alert(1)');
  expect(text).toBe('void 0\n//@ sourceURL=a.jsalert(1)');
});

it('leaves a script without a transform to the web view', async () => {
  const url = file('window.loadedByElement = true');
  // No transform is passed here. The property is read only after the load callback, so the script
  // must have run by then.
  await new Promise<void>((resolve, reject) => loadScriptFile(url, true, resolve, reject));
  expect(window).toHaveProperty('loadedByElement', true);
});
