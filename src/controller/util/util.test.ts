/*
 * Checks the small helpers for paths, query strings, truth values and log prefixes, and that the
 * model functions hand their calls to the replaceable mock while no Java side is available.
 */
import { expect, it, vi } from 'vitest';
import { addFeatureRootPrefix } from './feature-root';
import { formatMessage } from './log-util';
import { resultToBoolean } from './result-to-boolean';
import { getEntryPointDocumentPath, getFeatureRoot, getUrlParamValue, getZuxDtMode } from './url-util';
import '..';

it('finds the files of the feature', () => {
  qiv.FEATURE_ROOT = '/data/f1';
  // Covers a path without a slash, one with a slash, and an empty one, which must gain no trailing
  // slash.
  expect(['x.xml', '/x.xml', ''].map(addFeatureRootPrefix)).toEqual([
    '/data/f1/public_html/x.xml',
    '/data/f1/public_html/x.xml',
    '/data/f1/public_html',
  ]);
  qiv.FEATURE_ROOT = null;
  expect(addFeatureRootPrefix('x.xml')).toBe('x.xml');
});

it('reads the query string', () => {
  // The escapes mix %e9, %u6771 and a cut-off %2, which must survive as written; the plus sign in
  // the file name must not turn into a blank.
  const query = '?featureRoot=%2Fdata%2Fcaf%e9%u6771%2&file=a+b.zux&zux_dtmode=TRUE&empty=';
  expect(getFeatureRoot(query)).toBe('/data/café東%2');
  expect(getEntryPointDocumentPath(query)).toBe('a+b.zux');
  expect(getZuxDtMode(query)).toBe(true);
  // A name may be shortened: "fi" finds the value of "file", but the longer "files" finds nothing.
  // A parameter that is present but empty reads as null.
  const values = ['files', 'empty', 'fi'].map((key) => getUrlParamValue(query, key));
  expect(values).toEqual([null, null, 'a+b.zux']);
});

// Object(true) counts because its text is "true"; a record such as the last one turns into
// "[object Object]" and doesn't.
it.each([
  [true, [true, 1, '1', 'TRUE', Object(true)]],
  [false, [false, 0, 'yes', '', null, undefined, { '.null': true }]],
])('counts as %s', (truth, values) => {
  expect(values.map(resultToBoolean)).toEqual(values.map(() => truth));
});

it('marks its messages', () => {
  expect(['ready', 'QIVc: ready'].map(formatMessage)).toEqual(['QIVc: ready', 'QIVc: ready']);
});

it('leads to the replaced model where there is no Java side', () => {
  const { ElUtil, ElUtilMock } = qivc.internal;
  const asked: unknown[][] = [];
  for (const name of ['getValue', 'getValues', 'setValue', 'invokeMethod'] as const) {
    // Replacing the members is enough, since the model functions look the mock up again on each
    // call.
    vi.spyOn(ElUtilMock, name).mockImplementation((...args: unknown[]) => void asked.push([name, ...args]));
  }
  const [success, failure] = [vi.fn(), vi.fn()];
  ElUtil.getValue('#{a}', success, failure);
  ElUtil.getValues(['#{a}', '#{b}'], success, failure);
  ElUtil.setValue([{ name: '#{a}', value: 1 }], success, failure);
  ElUtil.invokeMethod('#{a.b}', ['int'], [1], success, failure);
  expect(asked).toEqual([
    ['getValue', '#{a}', success, failure],
    ['getValues', ['#{a}', '#{b}'], success, failure],
    ['setValue', [{ name: '#{a}', value: 1 }], success, failure],
    ['invokeMethod', '#{a.b}', ['int'], [1], success, failure],
  ]);
  vi.spyOn(qiv.vq.internal, 'isJavaAvailable').mockReturnValue(true);
  expect(ElUtil.useMockEl()).toBe(false);
  vi.restoreAllMocks();
});
