import { generateLocaleList, getJavaLanguage } from '../locale/locale-names';
import { getUserLanguage } from '../locale/user-language';
import { format } from '../log/format';
import { Framework, level } from '../log/logger';

export type MessageBundle = Record<string, string>;

/** Texts that may be shown before any bundle is loaded. */
const BUILT_IN: MessageBundle = {
  LBL_INFO_DISPLAY_STR: 'Info',
  LBL_CONFIRMATION_DISPLAY_STR: 'Confirmation',
  LBL_WARNING_DISPLAY_STR: 'Warning',
  LBL_ERROR_DISPLAY_STR: 'Error',
  LBL_FATAL_DISPLAY_STR: 'Fatal',
  LBL_OK_DISPLAY_STR: 'OK',
};

/** A loaded bundle: the bare name for English, with "_" and the locale for a translation. */
export function bundleNamed(name: string): MessageBundle | undefined {
  return (qiv.vq.resource as unknown as Record<string, MessageBundle | undefined>)[name];
}

/**
 * The filled text from the most specific translation that has the key. Without one: a placeholder text
 * before the framework's bundles are loaded, null afterwards.
 */
export function getResourceStringImpl(bundle: string, key: string, args?: unknown): string | null {
  const translations = generateLocaleList(getUserLanguage(), true).map(
    (tag) => `${bundle}_${getJavaLanguage(tag)}`,
  );
  for (const name of [bundle, ...translations].reverse()) {
    const text = bundleNamed(name)?.[key];
    if (text != null) {
      return format(text, ...(Array.isArray(args) ? args : [args]));
    }
  }
  const reason = bundleNamed(bundle)
    ? `Unable to find message key ${key} for bundle ${bundle}`
    : `Unable to find message bundle ${bundle}`;
  const isLate = qiv.vq.resource.qivMessageBundlesLoaded;
  Framework.logp(isLate ? level.SEVERE : level.FINE, 'qiv', 'getResourceStringImpl', reason);
  return isLate ? null : placeholder(bundle, key, args);
}

function placeholder(bundle: string, key: string, args: unknown): string {
  if (bundle === 'QIVInfoBundle' && key in BUILT_IN) {
    return BUILT_IN[key];
  }
  const text = `${bundle}[${key}](${Array.isArray(args) ? args.join(',') : (args ?? '')})`;
  return text === 'ZUXInfoBundle[MSG_LOADING]()' ? 'Loading' : text;
}

export function getInfoString(bundle: string, key: string, ...args: unknown[]): string | null {
  return getResourceStringImpl(bundle, key, args);
}

export function getErrorId(bundle: string, key: string): string | null {
  return getResourceStringImpl(bundle, `${key}__ID`);
}

export function getErrorCause(bundle: string, key: string, ...args: unknown[]): string | null {
  return getResourceStringImpl(bundle, `${key}_CAUSE`, args);
}

export function getErrorAction(bundle: string, key: string, ...args: unknown[]): string | null {
  return getResourceStringImpl(bundle, `${key}_ACTION`, args);
}
