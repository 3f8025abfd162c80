import { getQueryString, getQueryStringParamValue } from '../query/query-string';

/** Languages, and what tags of others call the letters, that are written from right to left. */
const RIGHT_TO_LEFT = /^(ar|ckb|dv|fa|he|iw|ps|sd|ug|ur|yi)(?![a-z])|[-_](arab|hebr)(?![a-z])/i;

/** Fixes the page's language and text direction, once: the query's, else the web view's own. */
export function init(): void {
  if (qiv.vq.internal.locale.initStarted) {
    return;
  }
  qiv.vq.internal.locale.initStarted = true;
  const root = document.documentElement;
  const query = getQueryString();
  const language = getQueryStringParamValue(query, 'lang');
  // The language becomes part of the addresses of scripts, so nothing but a plain tag is taken.
  const isTag = language !== null && /^[a-z\d]+([-_][a-z\d]+)*$/i.test(language);
  root.lang = isTag ? language : navigator.language || 'en';
  const ownDirection = RIGHT_TO_LEFT.test(root.lang) ? 'rtl' : 'ltr';
  root.dir = getQueryStringParamValue(query, 'dir', document.dir || ownDirection);
}

/** The page's language as a tag; null, after an alert, before it is known. */
export function getUserLanguage(): string | null {
  const language = document.documentElement.getAttribute('lang');
  if (language === null) {
    alert('Illegal use of language API prior to "showpagecomplete" event.');
  }
  return language;
}
