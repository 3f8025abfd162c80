import { resultToBoolean } from './result-to-boolean';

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
  return unescaped(getUrlParamValue(query, 'file'));
}

export function getFeatureRoot(query: string | null): string | null {
  return unescaped(getUrlParamValue(query, 'featureRoot'));
}

export function getZuxDtMode(query: string | null): boolean {
  return resultToBoolean(unescaped(getUrlParamValue(query, 'zux_dtmode')));
}

/** The container writes single characters, not UTF-8 bytes: `%e9` and `%u6771`. */
function unescaped(text: string | null): string | null {
  const characterOf = (_escape: string, long?: string, short?: string) =>
    String.fromCharCode(Number.parseInt(long ?? short ?? '', 16));
  return text ? text.replace(/%u([0-9a-f]{4})|%([0-9a-f]{2})/gi, characterOf) : null;
}
