declare global {
  /** The native host's object; absent in a plain browser. */
  var QivvqCallback: { getQueryString(): string | null; invalidateUi(): void } | undefined;
}

/** The page's query with its "?"; a page opened without one takes its settings from the native host. */
export function getQueryString(): string {
  return location.search || window.QivvqCallback?.getQueryString() || '';
}

/** The decoded value of a key; an absent or empty one gives the default, or null. */
export function getQueryStringParamValue(query: string | null, key: string | null, fallback: string): string;
export function getQueryStringParamValue(
  query: string | null,
  key: string | null,
  fallback?: string | null,
): string | null;
export function getQueryStringParamValue(
  query: string | null,
  key: string | null,
  fallback: string | null = null,
): string | null {
  if (query === null || key === null) {
    return fallback;
  }
  const mark = [`?${key}=`, `&${key}=`].find((start) => query.includes(start));
  if (!mark) {
    return fallback;
  }
  const [value] = query.slice(query.indexOf(mark) + mark.length).split('&');
  // The native host writes Latin-1 escapes, which decodeURIComponent refuses.
  return value ? unescape(value) : fallback;
}
