import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { serveFiles } from '../../../../test/served-files';
import {
  Framework,
  generateLocaleList,
  getErrorId,
  getInfoString,
  loadMessageBundle,
  loadQIVMessageBundles,
  loadScriptByLocale,
} from '..';

let lines: string[];

beforeEach(() => {
  lines = [];
  vi.spyOn(Framework, 'logp').mockImplementation((at, _class, _method, text) => {
    lines.push(`${at} ${text}`);
  });
  for (const name of Object.keys(qiv.vq.resource).filter((key) => /^(QIV|ZUX)\w+Bundle(_\w+)?$/.test(key))) {
    Reflect.deleteProperty(qiv.vq.resource, name);
  }
  qiv.vq.resource.qivMessageBundlesLoaded = false;
});

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

it('answers with placeholders until the bundles are loaded', () => {
  expect(getInfoString('ZUXInfoBundle', 'MSG_LOADING')).toBe('Loading');
  expect(getInfoString('ZUXInfoBundle', 'MSG_LOADING', 'x')).toBe('ZUXInfoBundle[MSG_LOADING](x)');
  expect(getInfoString('ZUXInfoBundle', 'MSG_FAILED', 'a', 'b')).toBe('ZUXInfoBundle[MSG_FAILED](a,b)');
  expect(getInfoString('QIVInfoBundle', 'LBL_OK_DISPLAY_STR', 'x')).toBe('OK');
  expect(getErrorId('QIVErrorBundle', 'ERR')).toBe('QIVErrorBundle[ERR__ID]()');
  expect(lines[0]).toBe('FINE Unable to find message bundle ZUXInfoBundle');
});

it('loads every translation with English behind them, and looks texts up key by key', () => {
  document.documentElement.lang = 'pt-BR';
  const bundle = (name: string, texts: object) => `qiv.vq.resource.${name} = ${JSON.stringify(texts)};`;
  const asked = serveFiles({
    'js/resource/QIVInfoBundle_pt_BR.js': bundle('QIVInfoBundle_pt_BR', { A: 'A de {0}' }),
    'js/resource/QIVInfoBundle_pt.js': bundle('QIVInfoBundle_pt', { A: 'other', B: '' }),
    'js/resource/QIVInfoBundle.js': bundle('QIVInfoBundle', {
      A: 'A of {0}',
      B: 'b',
      C: 'c {0}',
      C__ID: 'QIV-1',
    }),
  });
  loadQIVMessageBundles('js', generateLocaleList('pt-BR'));

  expect(asked.slice(0, 3)).toEqual(
    ['_pt_BR', '_pt', ''].map((suffix) => `js/resource/QIVInfoBundle${suffix}.js`),
  );
  expect(lines).toContain('INFO Loaded message bundle QIVInfoBundle for locale en-US');
  expect(lines).toContain('WARNING Failed to load QIVErrorBundle');
  const texts = ['A', 'B', 'C', 'D'].map((key) => getInfoString('QIVInfoBundle', key, 1));
  expect(texts).toEqual(['A de 1', '', 'c 1', null]);
  expect(getErrorId('QIVInfoBundle', 'C')).toBe('QIV-1');
  expect(lines.pop()).toBe('SEVERE Unable to find message key D for bundle QIVInfoBundle');
  expect(getInfoString('QIVErrorBundle', 'A')).toBeNull();
  expect(lines.pop()).toBe('SEVERE Unable to find message bundle QIVErrorBundle');
});

it('finds the texts of a language that phones name otherwise', () => {
  document.documentElement.lang = 'nb-NO';
  serveFiles({
    'js/resource/ZUXInfoBundle_no.js': 'qiv.vq.resource.ZUXInfoBundle_no = { A: "ja" };',
    'js/resource/ZUXInfoBundle.js': 'qiv.vq.resource.ZUXInfoBundle = { A: "yes" };',
  });
  loadMessageBundle('ZUXInfoBundle', 'js', generateLocaleList('nb-NO'));
  expect(getInfoString('ZUXInfoBundle', 'A')).toBe('ja');
});

it('loads one English file for an English user', () => {
  const asked = serveFiles({ 'js/resource/ZUXInfoBundle.js': 'qiv.vq.resource.ZUXInfoBundle = {};' });
  loadMessageBundle('ZUXInfoBundle', 'js', generateLocaleList('en-GB'));
  expect(asked).toEqual(['js/resource/ZUXInfoBundle.js']);
});

it('goes on after a broken file, and calls back once though the callback fails', () => {
  const broken = vi.spyOn(console, 'error').mockImplementation(() => {});
  const asked = serveFiles({
    'c.js': 'throw new Error("broken")',
    'b.js': 'window.b = 1',
    'a.js': 'window.a = 1',
  });
  const done = vi.fn(() => {
    throw new Error('callback');
  });
  const load = () =>
    loadScriptByLocale(
      ['a', 'b', 'c'],
      (locale) => `${locale}.js`,
      () => true,
      done,
    );
  expect(load).toThrow('callback');
  expect(done).toHaveBeenCalledExactlyOnceWith('b');
  expect(asked).toEqual(['c.js', 'b.js']);
  expect(broken).toHaveBeenCalledTimes(2);
  expect(lines[0]).toMatch(/^WARNING Failed to load c\.js from /);
});

it('ends with null when no locale is left', () => {
  const done = vi.fn();
  loadScriptByLocale([], String, () => true, done);
  expect(done).toHaveBeenCalledExactlyOnceWith(null);
  expect(lines).toEqual([]);
});
