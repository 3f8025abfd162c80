import { getJavaLanguage } from '../locale/locale-names';
import { getUserLanguage } from '../locale/user-language';
import { Framework, level } from '../log/logger';
import { loadScriptByLocale } from './locale-scripts';
import { bundleNamed } from './messages';

/** Loads a file named after the bundle: the bare name holds English, a translation adds its locale. */
export function loadGenericMessageBundle(
  name: string,
  baseUrl: string,
  locales: readonly string[],
  isLoaded: (locale: string) => boolean,
  done: (locale: string | null) => void,
): void {
  const urlFor = (locale: string) => {
    const suffix = locale.startsWith('en') ? '' : `_${getJavaLanguage(locale)}`;
    return `${baseUrl}/resource/${name}${suffix}.js`;
  };
  loadScriptByLocale(locales, urlFor, isLoaded, done);
}

/**
 * Loads one of the framework's bundles. Only the English file ends the search, so that every translation
 * on the way is loaded too and English stands behind them, key by key.
 */
export function loadMessageBundle(name: string, baseUrl: string, locales?: readonly string[]): void {
  const isLoaded = () => bundleNamed(name) !== undefined;
  loadGenericMessageBundle(name, baseUrl, locales ?? [getUserLanguage() ?? 'en'], isLoaded, (locale) => {
    const log = (at: typeof level.INFO, message: string) =>
      Framework.logp(at, 'qiv.vq.resource', 'loadMessageBundle', message);
    if (locale === null) {
      log(level.WARNING, `Failed to load ${name}`);
    } else {
      log(level.INFO, `Loaded message bundle ${name} for locale ${locale}`);
    }
  });
}

/** Loads the core's own bundles; from then on a missing message is a fault, not a matter of time. */
export function loadQIVMessageBundles(baseUrl: string, locales: readonly string[]): void {
  loadMessageBundle(qiv.vq.resource.QIVInfoBundleName, baseUrl, locales);
  loadMessageBundle(qiv.vq.resource.QIVErrorBundleName, baseUrl, locales);
  qiv.vq.resource.qivMessageBundlesLoaded = true;
}
