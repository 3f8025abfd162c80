/*
 * Tests how page files become tags and how the scripts of those tags are run. Served files stand
 * in for the network, and each script writes its name into a global list, so a test can compare
 * the order. The module remembers requested scripts from one test to the next, so tests that run
 * scripts need different ones.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { serveFiles } from '../../../test/served-files';
import '..';
import { Deferred } from '../../platform/dom';
import type { ZuxTag } from '..';
import { loadTagCode } from './includes';
import { loadXmlFile, readPageFile } from './page-file';

const NAMESPACE = 'xmlns:zux="http://qiv.example/qiv/vq/zux"';

const note = (name: string) => `order.push('${name}');`;
/**
 * The table is read once and then kept, so it has to name the tags of all tests from the start.
 * The entry for `map` is empty: such a tag brings only what "*" lists.
 */
const files = {
  'js/zux-resources.json': JSON.stringify({
    'urn:x': { '*': { js: 'all.js' }, chart: { js: ['chart.js', 'axis.js'] }, map: {} },
    'urn:y': { gauge: { js: ['gauge.js', 'dial.js'] } },
  }),
  'all.js': note('all'),
  'chart.js': note('chart'),
  'axis.js': note('axis'),
  'gauge.js': note('gauge'),
  'dial.js': note('dial'),
};

// Gives each test an empty list, which the served scripts find as the global `order`.
beforeEach(() => vi.stubGlobal('order', []));

/**
 * Loads without async, so one of the callbacks has filled the result by the time it is returned.
 */
function load(text: string): { root?: ZuxTag; reason?: string } {
  const result: { root?: ZuxTag; reason?: string } = {};
  serveFiles({ ...files, 'page.zux': text });
  loadXmlFile(
    'page.zux',
    false,
    (root) => {
      result.root = root;
    },
    (reason) => {
      result.reason = reason;
    },
  );
  return result;
}

it('reads a page file into its tags', () => {
  const { root } = load(`<?xml version="1.0"?><!-- page --><zux:view ${NAMESPACE}>
    <zux:facet name="header"><zux:spacer/></zux:facet><zux:text id="t" value="#{a.b + a.b}" action="#{a.go}"
      valueChangeListener="#{a.l}" width="#{a.b}"/><zux:verbatim>x<b/><![CDATA[<i>y</i>]]></zux:verbatim></zux:view>`);
  // The CDATA section counts as text, so its markup stays in the string, while `<b/>` becomes a
  // child tag. `a.b` is listed once though `value` reads it twice, and `action` and the listener
  // are left out because they are not evaluated.
  const [facet, text, verbatim] = root!.getChildren();
  expect(root!.getAttribute('id')).toBe('_auto0');
  expect(facet.getFacet()).toMatchObject({ name: 'header', children: [{ name: 'spacer' }] });
  expect(root!.getChildrenUITags()).toEqual([text, verbatim]);
  expect(verbatim.getTextContent()).toBe('x<i>y</i>');
  expect(text.getElDependencies()).toEqual(['a.b']);
  expect(text.getAttributesForElDependency('a.b')).toEqual(['value', 'width']);
});

it.each([
  ['', 'Empty response'],
  [`<zux:view ${NAMESPACE}><zux:text/>`, 'No root view tag found'],
  ['no markup', 'No root view tag found'],
])('refuses the page file %j', (text, reason) => {
  // Equality with the reason alone also shows that no root was handed over.
  expect(load(text)).toEqual({ reason });
});

it('says where a page file is broken', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  load(`<zux:view ${NAMESPACE}>\n<zux:spacer></zux:spacre></zux:view>`);
  expect(log).toHaveBeenCalledExactlyOnceWith(
    expect.stringMatching(/page\.zux: error on line 2 at column \d+: /),
  );
  log.mockRestore();
});

// Four tags share the "*" script and two are charts, yet each file runs once.
it('runs the code of each tag once, that of all tags of its namespace first', () => {
  load('<m:map xmlns:m="urn:x"><m:chart/><m:chart/><m:map/></m:map>');
  expect(window).toHaveProperty('order', ['all', 'chart', 'axis']);
});

it('lets the page take answers between two scripts', async () => {
  // Uses `urn:y` because the scripts of `urn:x` have been requested before and would not run
  // again.
  serveFiles({ ...files, 'page.zux': '<gauge xmlns="urn:y"/>' });
  const root = await new Promise<ZuxTag>((resolve, reject) =>
    readPageFile('page.zux', false, resolve, reject),
  );
  const order: string[] = [];
  vi.stubGlobal('order', order);
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = () => order.push('answer');
  // Posted before the loading starts, so the message is waiting when the first script has run.
  port2.postMessage(null);
  // The deferred is never settled, which makes the loader pause after each script. With settled
  // answers `dial` would follow `gauge` directly.
  await loadTagCode(root, new Deferred());
  expect(order).toEqual(['gauge', 'answer', 'dial']);
});
