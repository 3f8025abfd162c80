/** Where the parameter's own text begins; a longer parameter name that starts with the key counts too. */
export function getParamStartIndex(query: string, key: string): number {
  const first = query.indexOf(`?${key}`);
  return first >= 0 ? first : query.indexOf(`&${key}`);
}

export function getParamEndIndex(query: string, from: number): number {
  const end = query.indexOf('&', from);
  return end >= 0 ? end : query.length;
}

/** The parameter's value as written; null when it is absent or empty. */
export function getUrlParamValue(query: string | null, key: string | null): string | null {
  const start = query && key ? getParamStartIndex(query, key) : -1;
  if (!query || start < 0) {
    return null;
  }
  const parameter = query.slice(start, getParamEndIndex(query, start + 1));
  const equals = parameter.indexOf('=');
  return (equals >= 0 && parameter.slice(equals + 1)) || null;
}

export function getEntryPointDocumentPath(query: string | null): string | null {
  return readPlace(query, 'file');
}

export function getFeatureRoot(query: string | null): string | null {
  return readPlace(query, 'featureRoot');
}

/** The container writes single characters, not UTF-8 bytes: `%e9` and `%u6771`. */
function readPlace(query: string | null, key: string): string | null {
  const value = getUrlParamValue(query, key);
  return value && unescape(value);
}
