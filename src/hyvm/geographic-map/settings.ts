import { getValue, isJavaAvailable, type NameValuePair } from '../../core';
import type { HyvGeographicMap } from '../../toolkit/geographic-map';
import { toolkit } from '../toolkit';
import type { Provider } from './load-service';

export const SETTINGS = [
  'mapProvider',
  'geoMapKey',
  'geoMapClientId',
  'tilvaneUrl',
  'baseMap',
  'accessibilityEnabled',
];
const getExpression = (name: string) => `#{applicationScope.configuration.${name}}`;

/** What the application's configuration says of its maps; without a Java side, nothing. */
export function readSettings(take: (settings: Map<string, unknown>) => void): void {
  if (!isJavaAvailable()) {
    take(new Map());
    return;
  }
  const answer = (pairs: NameValuePair[]) => {
    const values = new Map(pairs.map((pair) => [pair.name, pair['.exception'] ? undefined : pair.value]));
    take(new Map(SETTINGS.map((name) => [name, values.get(getExpression(name))])));
  };
  getValue(
    SETTINGS.map(getExpression),
    (_request, pairs) => answer(pairs),
    () => answer([]),
    true,
  );
}

/** Sets the component up for its service, and answers where that one's library is. */
export function applySettings(
  map: HyvGeographicMap,
  settings: Map<string, unknown>,
): { provider: Provider; address: string } {
  const read = (name: string) => {
    const value = settings.get(name);
    return typeof value === 'string' ? value : undefined;
  };
  const isOwn = read('mapProvider')?.toLowerCase() === 'vantrelmaps';
  const provider = isOwn ? 'vantrelmaps' : 'googlemaps';
  map.setMapProvider(provider);
  if (settings.get('accessibilityEnabled') === true) {
    map.setScreenReaderMode(true);
  }
  if (isOwn) {
    map.setTilvaneUrl(read('tilvaneUrl') ?? map.getTilvaneUrl());
    map.setBaseMap(read('baseMap') ?? map.getBaseMap());
    return { provider, address: `${map.getTilvaneUrl()}/fsmc/jslib/vantrelmaps.js` };
  }
  const [key, client] = [read('geoMapKey'), read('geoMapClientId')].map((text) =>
    encodeURIComponent(text ?? ''),
  );
  const user = key ? `&key=${key}` : client ? `&client=${client}` : '';
  const { GOOGLE_MAPS_URL } = toolkit.HyvGeographicMapRenderer;
  return { provider, address: `${GOOGLE_MAPS_URL}?sensor=false&callback=renderMap${user}` };
}
