import { HyvObj, HyvPoint, HyvRectangle } from '../../../toolkit';
import {
  type AreaName,
  type BasemapLayer,
  getEntry,
  type LabelInfo,
  type PlaceShape,
  type Table,
} from './records';

interface Basemap {
  layers: Map<string, BasemapLayer>;
  /** The names of the layers, each one's parts in the layer after it. */
  order: string[];
}

type Names = Table<AreaName>;
type LayerRecord = [
  basemap: string,
  layer: string,
  names: Names | null,
  paths: Table<PlaceShape> | null,
  children: Table<string> | null,
  labelInfo: Table<LabelInfo> | null,
  index: number,
];
type NamesRecord = [basemap: string, layer: string, names: Names];
type Queues = [layers: LayerRecord[], names: NamesRecord[], translations: NamesRecord[]];

/** The files of the basemaps leave their records under the published name, even before this script has come. */
const published = globalThis as { HyvBaseMapManager?: { _UNPROCESSED_MAPS?: Queues | null } | null };

/** Knows the areas, cities and names of all basemaps that the page has loaded. */
export class HyvBaseMapManager extends HyvObj {
  static _UNPROCESSED_MAPS: Queues | null = published.HyvBaseMapManager?._UNPROCESSED_MAPS ?? null;
  static readonly _GLOBAL_MAPS = new Map<string, Basemap>();

  static getAreaNames(basemap: string, layer: string): Names | null {
    return HyvBaseMapManager.__findLayer(basemap, layer)?.names ?? null;
  }

  static getLongAreaLabel(basemap: string, layer: string, area: string): string | null {
    return getEntry(HyvBaseMapManager.getAreaNames(basemap, layer), area)?.[1] ?? null;
  }

  static getAreaLabelInfo(basemap: string, layer: string): Table<LabelInfo> | null {
    return HyvBaseMapManager.__findLayer(basemap, layer)?.labelInfo ?? null;
  }

  static getAreaPaths(basemap: string, layer: string): Table<PlaceShape> | null {
    return HyvBaseMapManager.__findLayer(basemap, layer)?.paths ?? null;
  }

  static getCityCoordinates(basemap: string, city: string): HyvPoint | null {
    const place = getEntry(HyvBaseMapManager.getAreaPaths(basemap, 'cities'), city);
    return Array.isArray(place) ? new HyvPoint(place[0], place[1]) : null;
  }

  static getCityLabel(basemap: string, city: string): string | null {
    return HyvBaseMapManager.getLongAreaLabel(basemap, 'cities', city);
  }

  static getAreaCenter(basemap: string, layer: string, area: string): HyvPoint | null {
    const info = getEntry(HyvBaseMapManager.getAreaLabelInfo(basemap, layer), area);
    return info && HyvRectangle.create(info[0]).getCenter();
  }

  static getChildLayerName(basemap: string, layer: string): string | null {
    return HyvBaseMapManager.__getNeighbour(basemap, layer, 1);
  }

  static getParentLayerName(basemap: string, layer: string): string | null {
    return HyvBaseMapManager.__getNeighbour(basemap, layer, -1);
  }

  static getChildrenForLayerAreas(basemap: string, layer: string): Table<string> {
    const child = HyvBaseMapManager.getChildLayerName(basemap, layer);
    return (child && HyvBaseMapManager.__findLayer(basemap, child)?.children) || {};
  }

  static getMapLayerName(basemap: string, index: number): string | null {
    HyvBaseMapManager._processUnprocessedMaps();
    return HyvBaseMapManager._GLOBAL_MAPS.get(basemap)?.order[index] ?? null;
  }

  static registerBaseMapLayer(
    ...[basemap, name, names, paths, children, labelInfo, index]: LayerRecord
  ): void {
    const { layers, order } = HyvBaseMapManager.__openBasemap(basemap);
    if (!order.includes(name)) {
      order[index] = name;
    }
    layers.set(name, { names, paths, children, labelInfo, index });
  }

  static registerResourceBundle(basemap: string, name: string, names: Names): void {
    const { layers } = HyvBaseMapManager.__openBasemap(basemap);
    const layer = layers.get(name) ?? { paths: null, children: null, labelInfo: null, index: null };
    layers.set(name, { ...layer, names });
  }

  /** Names that the translation lacks stay English. */
  static updateResourceBundle(basemap: string, name: string, names: Names): void {
    const layer = HyvBaseMapManager._GLOBAL_MAPS.get(basemap)?.layers.get(name);
    if (layer) {
      layer.names = Object.assign(layer.names ?? {}, names);
    }
  }

  /** A translation may have come before its layer, so the layers are read first. */
  static _processUnprocessedMaps(): void {
    const [layers, names, translations] = HyvBaseMapManager._UNPROCESSED_MAPS ?? [[], [], []];
    HyvBaseMapManager._UNPROCESSED_MAPS = null;
    for (const record of layers) {
      HyvBaseMapManager.registerBaseMapLayer(...record);
    }
    for (const record of names) {
      HyvBaseMapManager.registerResourceBundle(...record);
    }
    for (const record of translations) {
      HyvBaseMapManager.updateResourceBundle(...record);
    }
  }

  private static __findLayer(basemap: string, layer: string): BasemapLayer | undefined {
    HyvBaseMapManager._processUnprocessedMaps();
    return HyvBaseMapManager._GLOBAL_MAPS.get(basemap)?.layers.get(layer);
  }

  private static __openBasemap(name: string): Basemap {
    let basemap = HyvBaseMapManager._GLOBAL_MAPS.get(name);
    if (!basemap) {
      basemap = { layers: new Map(), order: [] };
      HyvBaseMapManager._GLOBAL_MAPS.set(name, basemap);
    }
    return basemap;
  }

  private static __getNeighbour(basemap: string, layer: string, step: number): string | null {
    const index = HyvBaseMapManager.__findLayer(basemap, layer)?.index ?? null;
    return index === null ? null : HyvBaseMapManager.getMapLayerName(basemap, index + step);
  }
}
