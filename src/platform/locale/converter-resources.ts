import {
  Framework,
  generateLocaleList,
  getJavaLanguage,
  getUserLanguage,
  level,
  loadMessageBundle,
  loadQIVMessageBundles,
  loadScriptByLocale,
} from '../../core/base';
import { localeElements, translationTable } from './state';

/** Loads, before the first page, what the converters and the message look-up need in the user's language. */
export function loadConverterResources(baseUrl: string): void {
  qiv.vq.api.addErrorHandler(qiv.vq.internal.zux.errorHandlerImpl);
  const language = getUserLanguage();
  const { formatting } = qiv.vq.internal.locale;
  formatting.twoDigitYearStart = null;
  formatting.currentLocale = language ?? navigator.language;

  const locales = generateLocaleList(language);
  loadScriptByLocale(
    generateLocaleList(language, true),
    (locale) => `${baseUrl}/resource/LocaleElements_${getJavaLanguage(locale)}.js`,
    (locale) => localeElements(locale) !== undefined,
    (locale) => {
      if (locale === null) {
        warn('Failed to load LocaleElements');
        return;
      }
      formatting.currentLocale = locale;
      loadTranslations(baseUrl, locales);
    },
  );
  loadQIVMessageBundles(baseUrl, locales);
  loadMessageBundle('ZUXErrorBundle', baseUrl, locales);
  loadMessageBundle('ZUXInfoBundle', baseUrl, locales);
}

function loadTranslations(baseUrl: string, locales: readonly string[]): void {
  qiv.vq.internal.resource.loadGenericMessageBundle(
    'MessageBundle',
    baseUrl,
    locales,
    () => translationTable() !== undefined,
    (locale) => {
      if (locale === null) {
        warn('Failed to load MessageBundle');
      }
    },
  );
}

function warn(message: string): void {
  Framework.logp(level.WARNING, 'zux', 'loadConverterResources', message);
}
