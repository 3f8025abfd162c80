import { type LocaleElements, localeElements } from '../locale';

/** A locale's record with the locale's name for the web view; those of the current locale when none is given. */
export function localeData(locale = qiv.vq.internal.locale.formatting.currentLocale): {
  tag: string;
  elements: LocaleElements;
} {
  const elements = localeElements(locale);
  if (!elements) {
    throw new Error(`No locale data for ${locale}`);
  }
  return { tag: locale.replace(/_/g, '-'), elements };
}
