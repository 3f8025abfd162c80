import { getJavaLanguage } from '../../core/base';
import type { LocaleElements, TranslationTable } from './types';

/** The loaded records are globals, since each comes from a data file that declares it. */
const loaded = window as unknown as Record<string, unknown>;

/** The record of a locale, given as a tag in either form; undefined when its file isn't loaded. */
export function localeElements(locale = qiv.vq.internal.locale.formatting.currentLocale) {
  return loaded[`LocaleElements_${getJavaLanguage(locale)}`] as LocaleElements | undefined;
}

/** The converters' texts; undefined until a file of them is loaded. */
export function translationTable(): TranslationTable | undefined {
  return loaded.MessageBundle as TranslationTable | undefined;
}
