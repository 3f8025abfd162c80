import { loadScriptFile, withSourceUrl } from '../files/script-file';
import { getStringifedIfNeeded } from '../log/dump';
import { Framework, level } from '../log/logger';

/** Loads a data script at once. */
export function loadScript(url: string, onLoad: () => void, onError: (reason: unknown) => void): void {
  loadScriptFile(url, false, onLoad, onError, (text) => withSourceUrl(declareGlobally(text), url));
}

/** The text runs inside a function, where the declaration of a locale's data would stay local. */
function declareGlobally(text: string): string {
  return text.replace(/^var (LocaleElements_\w+|MessageBundle)\b/m, 'window.$1');
}

/**
 * Loads the file of the most specific locale that has one and passes the test, and hands on that locale;
 * null when none does.
 */
export function loadScriptByLocale(
  locales: readonly string[],
  urlFor: (locale: string) => string,
  isLoaded: (locale: string) => boolean,
  done: (locale: string | null) => void,
): void {
  const log = (at: typeof level.INFO, message: string) =>
    Framework.logp(at, 'qiv.vq.internal.resource', 'loadScriptByLocale', message);
  const remaining = [...locales];
  for (let locale = remaining.pop(); locale !== undefined; locale = remaining.pop()) {
    const url = urlFor(locale);
    if (Framework.isLoggable(level.FINER)) {
      log(level.FINER, `url: ${url} locales: ${getStringifedIfNeeded(remaining)}`);
    }
    let hasRun = false;
    loadScript(
      url,
      () => {
        hasRun = true;
      },
      () => {},
    );
    if (hasRun && isLoaded(locale)) {
      log(level.INFO, `Loaded ${url}`);
      done(locale);
      return;
    }
    const folder = location.pathname.slice(0, location.pathname.lastIndexOf('/'));
    // One that has run and doesn't end the search, such as a translation before English, is no failure.
    log(hasRun ? level.FINE : level.WARNING, `Failed to load ${url} from ${folder}`);
  }
  done(null);
}
