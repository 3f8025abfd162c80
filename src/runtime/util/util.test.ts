/*
 * Checks the helpers through the public `zux` object and the internal one, as pages reach them.
 * Requests to the Java side land in a shared list, where a test answers them by hand with
 * `succeed` or `fail`, so the tests that look at its first entry empty it beforehand. The
 * environment profile is shared too, and is put back after each test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { addVariable, getLocalValue, resetContext } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { make } from '../../platform/dom';
import { getElValue, invokeEl, loadBundle, setElValue } from '..';

const calls = useJava();
const { zux: internals } = qiv.vq.internal;

afterEach(() => {
  vi.restoreAllMocks();
  qiv.vq.environment.profile = { dtMode: false, mockData: false };
});
// `afterEach` runs only once a test is over, so the first test needs the profile set here.
qiv.vq.environment.profile = { dtMode: false, mockData: false };

describe('values of the model', () => {
  it('come from the reply, else from the cache, else as null', () => {
    resetContext();
    // Emptied in place, because the list is a constant; the next request is then `calls[0]`.
    calls.length = 0;
    addVariable('job', { title: 'Boiler' });
    const read = vi.fn();
    const names = ['#{job.title}', '#{job.town}', '#{job.fee}', '#{job.none}'];
    getElValue(names).done((_request, found) => read(found.map(({ value }) => value)));
    const error = {
      '.type': 'x.NameValuePair',
      '.exception': true,
      name: '#{job.fee}',
      value: 'no such fee',
    };
    vi.spyOn(console, 'error').mockImplementation(() => {});
    // The title isn't in this reply and comes from the variable set above. The town comes from the
    // reply. The fee is there only as an error, and the last name is known nowhere, so both end as
    // the null marker.
    calls[0].succeed([error, ...pairs({ '#{job.town}': 'Giza' })]);
    expect(read).toHaveBeenCalledWith(['Boiler', 'Giza', { '.null': true }, { '.null': true }]);
  });

  // The cases are functions, so that each request starts inside its own test, after the reset.
  // Reads and bundles resolve even when they fail, since a page can go on without them, while a
  // refused write or call has to reach its caller.
  it.each([
    ['a refused read', () => getElValue('#{job.secret}'), 'resolved'],
    ['a read that makes no sense', () => getElValue('#{a b}'), 'resolved'],
    ['a refused write', () => setElValue({ name: '#{job.pin}', value: 'tiger' }), 'rejected'],
    ['a refused call', () => invokeEl('#{job.close}', ['tiger'], null, ['String']), 'rejected'],
    ['a bundle that is missing', () => loadBundle('texts.Jobs', 'texts'), 'resolved'],
  ])('%s ends, and no value reaches the log', (_case, act, state) => {
    resetContext();
    calls.length = 0;
    const log = vi.spyOn(console, 'error').mockImplementation(() => {});
    const result = act();
    // A case may end without sending a request, and then there is nothing to refuse.
    calls[0]?.fail({ message: 'tiger refused' });
    expect(result?.state()).toBe(state);
    // The word is in the written value, in the argument of the call and in the failure's message,
    // so a leak by any of these ways would show.
    expect(JSON.stringify(log.mock.calls)).not.toContain('tiger');
  });

  it('come one by one from a bundle', () => {
    loadBundle('texts.Jobs', 'texts');
    // The record has no texts yet, and one missing part leaves the whole text undefined instead of
    // giving "Dear ".
    expect(getLocalValue(`Dear #{texts['all']}`)).toBeUndefined();
  });

  it('are the expressions themselves in a design tool', () => {
    qiv.vq.environment.profile = { dtMode: true, mockData: false };
    const read = vi.fn();
    getElValue('#{job.title}').done((_request, [{ value }]) => read(value));
    expect(read).toHaveBeenCalledWith('#{job.title}');
  });
});

// The comparison is exact, so a value can be neither true nor false, as "TRUE" is.
it.each<[unknown, boolean, boolean, string]>([
  [true, true, false, 'true'],
  ['1', true, false, '1'],
  ['TRUE', false, false, 'TRUE'],
  [0, false, true, '0'],
  ['false', false, true, 'false'],
  [undefined, false, false, ''],
  [{ '.null': true }, false, false, ''],
])('%j is true: %j, false: %j, as text "%s"', (value, isTrue, isFalse, text) => {
  expect([zux.isValueTrue(value), zux.isValueFalse(value), zux.getTextValue(value)]).toEqual([
    isTrue,
    isFalse,
    text,
  ]);
});

it('finds each expression of a text once', () => {
  // The second `#{a}` is dropped as a duplicate, and `#{d` isn't found because it has no closing
  // brace.
  expect(zux.getElsFromString(`#{a} ,{b} \${c} #{a} #{d`)).toEqual(['#{a}', `\${c}`]);
  expect(zux.getElsFromString(null)).toEqual([]);
});

it('treats class names as whole words', () => {
  const element = make('div', { class: 'a b c' });
  // "b" is found at 2, so what stays is "a " before it and "c" from 4 on: one space goes with the
  // name.
  expect([internals.removeCSSClassName(element, 'b'), element.className]).toEqual([true, 'a c']);
  expect([internals.addCSSClassName(element, 'd'), element.className]).toEqual([true, 'd a c']);
  expect(internals.addCSSClassName(element, 'a')).toBe(false);
  // A match needs a space on both sides, so neither the start of "abc" nor "ab" before a hyphen
  // counts.
  expect(internals.getCSSClassNameIndex('abc ab-x', 'ab')).toBe(-1);
});

it('writes and reads local dates', () => {
  // The 31st is chosen on purpose: setting February before the day would run over into March.
  const date = new Date(2023, 0, 31, 7, 8, 9, 10);
  internals.updateDate(date, '2024-02-29');
  expect(internals.extractDateFromDateObject(date)).toBe('2024-02-29');
  internals.updateTime(date, '23:45');
  // Seconds and milliseconds are still those of the start, padded to two and three digits.
  expect(internals.extractTimeFromDateObject(date)).toBe('23:45:09.010');
});

it('removes a part of a list', () => {
  const list = [1, 2, 3, 4, 5];
  expect([zux.arrayRemove(list, 1, 2), list]).toEqual([3, [1, 4, 5]]);
  // -1 is counted from the end of the three that are left, so it means index 2. Without an end
  // index just that one goes.
  expect([zux.arrayRemove(list, -1), list]).toEqual([2, [1, 4]]);
});

it('finds files beside the page or from the root of the feature', () => {
  vi.stubGlobal('qivc', { Util: { addFeatureRootPrefix: (path: string) => `/f/public_html/${path}` } });
  // The page's path gets the prefix and is cut after its last slash, which gives
  // `/f/public_html/jobs/` as its folder.
  qiv.vq.internal.controller.ViewHistory = { peek: () => ({ zuxPage: 'jobs/list.zux' }) } as never;
  expect(
    ['img\\a.png', '/img/a.png', 'https://x.example/a.png', 'data:,x'].map(zux.buildRelativePath),
  ).toEqual([
    '/f/public_html/jobs/img/a.png',
    '/f/public_html/img/a.png',
    'https://x.example/a.png',
    'data:,x',
  ]);

  history.replaceState(null, '', '?zux_dtfolderpath=file:///projects/public_html/jobs/');
  qiv.vq.environment.profile = { dtMode: true, mockData: false };
  // A leading slash drops what follows `public_html/` in the tool's folder, here `jobs/`.
  expect(['a.png', '/a.png'].map(zux.buildRelativePath)).toEqual([
    'file:///projects/public_html/jobs/a.png',
    'file:///projects/public_html/a.png',
  ]);
  history.replaceState(null, '', '?zux_dtfolderpath=http://tool.example/jobs/');
  // Without `public_html/` in the folder there is nothing to cut, so the file lands beside the
  // page.
  expect(zux.buildRelativePath('/a.png')).toBe('http://tool.example/jobs/a.png');
  // The address outlives the test, and a folder left in it would go before the page's own.
  history.replaceState(null, '', '?');
});

it('sets the variables kept around an element, the outermost of equal names last', () => {
  const inner = make('i');
  const outer = make('div', null, inner);
  zux.storeVariable(inner, 'row', 1);
  zux.storeVariable(outer, 'row', 2);
  const variables = internals.restoreContext(inner);
  // The list runs from the inside out, and the variable set last, 2, is the one that is read.
  expect([variables.map(({ value }) => value), getLocalValue('#{row}')]).toEqual([[1, 2], 2]);
  internals.tearDownContext(variables);
  expect(getLocalValue('#{row}')).toBeUndefined();
});
