import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { serveFiles } from '../../../test/served-files';
import { localeElements, translationTable } from '.';

const { formatting } = qiv.vq.internal.locale;

beforeEach(() => {
  Object.assign(qiv.vq.api, { addErrorHandler: vi.fn() });
});

afterEach(() => {
  vi.unstubAllGlobals();
  for (const name of ['LocaleElements_fr', 'LocaleElements_en_US', 'MessageBundle']) {
    Reflect.deleteProperty(window, name);
  }
});

it("loads the converters' data in the nearest language and keeps to it", () => {
  document.documentElement.lang = 'fr-CA';
  formatting.twoDigitYearStart = 1950;
  const asked = serveFiles({
    'js/resource/LocaleElements_fr.js': '// Data\nvar LocaleElements_fr = { months: ["janvier"] };',
    'js/resource/LocaleElements_en_US.js': 'var LocaleElements_en_US = {};',
    'js/resource/MessageBundle_fr.js': 'var MessageBundle = { hello: "bonjour" };',
    'js/resource/MessageBundle.js': 'var MessageBundle = { hello: "hello" };',
  });
  qiv.vq.api.zux.loadConverterResources('js');

  expect(formatting).toEqual({ currentLocale: 'fr', twoDigitYearStart: null });
  expect(localeElements()?.months).toEqual(['janvier']);
  expect(localeElements('en-US')).toBeUndefined();
  expect(translationTable()).toEqual({ hello: 'bonjour' });
  const bundles = ['QIVInfoBundle', 'QIVErrorBundle', 'ZUXErrorBundle', 'ZUXInfoBundle'];
  expect(asked).toEqual(
    [
      ['LocaleElements_fr_CA', 'LocaleElements_fr', 'MessageBundle_fr_CA', 'MessageBundle_fr'],
      ...bundles.map((name) => [`${name}_fr_CA`, `${name}_fr`, name]),
    ]
      .flat()
      .map((name) => `js/resource/${name}.js`),
  );
});

it('skips the texts when no locale data can be loaded', () => {
  document.documentElement.lang = 'en-GB';
  const asked = serveFiles({ 'js/resource/MessageBundle.js': 'var MessageBundle = {};' });
  qiv.vq.api.zux.loadConverterResources('js');
  expect(formatting.currentLocale).toBe('en-GB');
  expect(asked).not.toContain('js/resource/MessageBundle.js');
  expect(qiv.vq.resource.qivMessageBundlesLoaded).toBe(true);
});
