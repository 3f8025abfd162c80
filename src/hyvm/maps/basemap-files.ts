import { getUserLanguage, inWww } from '../../core/base';
import { loadHyvResources } from '../frame/scripts';

/** What a map shows while its page is being designed. */
export const THEMATICMAP_DEFAULT_TOP_LAYER_MAPPING: Readonly<Record<string, string>> = {
  world: 'continents',
  worldRegions: 'regions',
  usa: 'country',
  africa: 'continent',
  asia: 'continent',
  australia: 'continent',
  europe: 'continent',
  northAmerica: 'continent',
  southAmerica: 'continent',
  apac: 'region',
  emea: 'region',
  latinAmerica: 'region',
  usaAndCanada: 'region',
};

/** Loads the outlines of a layer and, for who doesn't read English, its names. */
export function loadMapLayerAndResource(basemap: unknown, layer: unknown): void {
  const file = toFileName(basemap) + toFileName(layer);
  zux.includeScript(inWww(`js/thematicMap/basemaps/HyvBaseMap${file}.js`));
  if (!/^en\b/i.test(getUserLanguage() ?? 'en')) {
    loadHyvResources(`js/thematicMap/resource/${file}Bundle`);
  }
}

/** The names may come from data, which must not choose what script runs. */
function toFileName(name: unknown): string {
  if (typeof name !== 'string' || !/^[a-z\d]+$/i.test(name)) {
    throw new Error(`There is no basemap or layer "${name}".`);
  }
  return name[0].toUpperCase() + name.slice(1);
}
