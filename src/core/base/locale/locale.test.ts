import { afterEach, expect, it, vi } from 'vitest';
import { generateLocaleList, getJavaLanguage, getUserLanguage, splitLocale } from '..';

const root = document.documentElement;

afterEach(() => vi.restoreAllMocks());

it.each([
  ['fr', 'fr'],
  ['fr_FR', 'fr_FR'],
  ['en-us', 'en_US'],
  ['ja-JP-JP', 'ja_JP_JP'],
  ['zh-hant-tw', 'zh_HANT_tw'],
  ['he-IL', 'he_IL'],
])('writes %s as %s', (tag, name) => {
  expect(getJavaLanguage(tag)).toBe(name);
});

it.each([
  ['en', ['en', null, null]],
  ['a_b_c_d', ['a', 'b', 'c_d']],
  ['en_', ['en', '', null]],
])('splits %s', (locale, parts) => {
  expect(splitLocale(locale)).toEqual(parts);
});

it.each([
  ['fr-FR', true, ['en-US', 'fr', 'fr-FR']],
  ['fr_FR', true, ['en-US', 'fr', 'fr-FR']],
  ['en-GB', true, ['en', 'en-GB']],
  ['ja-JP-JP', true, ['en-US', 'ja', 'ja-JP', 'ja-JP-JP']],
  ['ja-JP-JP', false, ['en-US', 'ja', 'ja-JP']],
  ['EN-US', true, ['en-US', 'EN', 'EN-US']],
  ['nb-NO', true, ['en-US', 'no', 'nb', 'nb-NO']],
  ['nn', true, ['en-US', 'no', 'nn']],
  ['he-IL', true, ['en-US', 'iw', 'he', 'he-IL']],
  // As Java names them.
  ['iw_IL', true, ['en-US', 'he', 'iw', 'iw-IL']],
  ['in_ID', true, ['en-US', 'id', 'in', 'in-ID']],
  ['zh', true, ['en-US', 'zh-CN', 'zh']],
  ['zh-Hans-HK', false, ['en-US', 'zh-CN', 'zh', 'zh-HANS']],
  ['zh-Hant', true, ['en-US', 'zh-TW', 'zh', 'zh-HANT']],
  ['zh-HK', true, ['en-US', 'zh-TW', 'zh', 'zh-HK']],
  ['zh-TW', true, ['en-US', 'zh', 'zh-TW']],
])('lists the locales of %s (variant %s)', (tag, withVariant, list) => {
  expect(generateLocaleList(tag, withVariant)).toEqual(list);
});

it.each([
  ['fr-CA', 'rtl', 'fr-CA', 'rtl'],
  ['fr_CA', '', 'fr_CA', 'ltr'],
  ['', '', navigator.language, 'ltr'],
  ['ar_EG', '', 'ar_EG', 'rtl'],
  ['he', 'ltr', 'he', 'ltr'],
  ['arn', '', 'arn', 'ltr'],
  ['fr%0Aalert(1)//', '', navigator.language, 'ltr'],
  ['../../evil', '', navigator.language, 'ltr'],
])('takes the language %j and the direction %j of the query', (lang, dir, language, direction) => {
  root.removeAttribute('dir');
  history.replaceState(null, '', `?lang=${lang}&dir=${dir}`);
  qiv.vq.internal.locale.initStarted = false;
  qiv.vq.internal.locale.init();
  expect([getUserLanguage(), root.dir]).toEqual([language, direction]);

  history.replaceState(null, '', '?lang=xx');
  qiv.vq.internal.locale.init();
  expect(getUserLanguage()).toBe(language);
});

it('complains when the language is asked for too early', () => {
  root.removeAttribute('lang');
  const shown = vi.spyOn(window, 'alert').mockImplementation(() => {});
  expect(getUserLanguage()).toBeNull();
  expect(shown).toHaveBeenCalledExactlyOnceWith(
    'Illegal use of language API prior to "showpagecomplete" event.',
  );
});
