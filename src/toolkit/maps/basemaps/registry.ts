/*
 * Keeps the basemaps' layers in one static table and answers lookups of names, outlines, label
 * boxes, city places and neighbouring layers. Records wait in three queues until a lookup needs
 * them: each lookup first drains the queues into the table through the register and update
 * methods, then reads. Those methods work on the table directly and never drain, so draining can't
 * call itself. Neighbouring layers are found by position in the basemap's list of layer names, one
 * step up or down.
 */
import { HyvObj, HyvPoint, HyvRectangle } from '../../../toolkit';
import {
  type AreaName,
  type Basemap,
  type BasemapLayer,
  getEntry,
  type LabelInfo,
  type PlaceShape,
  type Table,
  TYPE_LABELINFO,
  TYPE_LABELS,
  TYPE_PARENTREGION_CHILDREN,
  TYPE_PATH,
} from './records';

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
  /**
   * Read once, when the class is set up. Afterwards a file that has records to add puts them on
   * this property, and the next lookup takes them.
   */
  static _UNPROCESSED_MAPS: Queues | null = published.HyvBaseMapManager?._UNPROCESSED_MAPS ?? null;
  static readonly _GLOBAL_MAPS: Table<Basemap> = {};
  static readonly TYPE_LABELS = TYPE_LABELS;
  static readonly TYPE_PATH = TYPE_PATH;
  static readonly TYPE_PARENTREGION_CHILDREN = TYPE_PARENTREGION_CHILDREN;
  static readonly TYPE_LABELINFO = TYPE_LABELINFO;

  static getAreaNames(basemap: string, layer: string): Names | null {
    return HyvBaseMapManager.__findLayer(basemap, layer)?.[TYPE_LABELS] ?? null;
  }

  static getLongAreaLabel(basemap: string, layer: string, area: string): string | null {
    return getEntry(HyvBaseMapManager.getAreaNames(basemap, layer), area)?.[1] ?? null;
  }

  static getAreaLabelInfo(basemap: string, layer: string): Table<LabelInfo> | null {
    return HyvBaseMapManager.__findLayer(basemap, layer)?.[TYPE_LABELINFO] ?? null;
  }

  static getAreaPaths(basemap: string, layer: string): Table<PlaceShape> | null {
    return HyvBaseMapManager.__findLayer(basemap, layer)?.[TYPE_PATH] ?? null;
  }

  static getCityCoordinates(basemap: string, city: string): HyvPoint | null {
    const place = getEntry(HyvBaseMapManager.getAreaPaths(basemap, 'cities'), city);
    // A layer's entry may also be an outline, which is a string and gives no point.
    return Array.isArray(place) ? new HyvPoint(place[0], place[1]) : null;
  }

  static getCityLabel(basemap: string, city: string): string | null {
    return HyvBaseMapManager.getLongAreaLabel(basemap, 'cities', city);
  }

  static getAreaCenter(basemap: string, layer: string, area: string): HyvPoint | null {
    const info = getEntry(HyvBaseMapManager.getAreaLabelInfo(basemap, layer), area);
    // The first box is the area's own; the others are places for its name.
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
    // The parts are stored with the child layer, keyed by the areas of this one: for 'country' the
    // table of 'states' is read, with USA: 'VT,NY'. Without a child or a table the answer is an
    // empty object, not null.
    return (child && HyvBaseMapManager.__findLayer(basemap, child)?.[TYPE_PARENTREGION_CHILDREN]) || {};
  }

  static getMapLayerName(basemap: string, index: number): string | null {
    HyvBaseMapManager._processUnprocessedMaps();
    // An index below 0, past the end or in a gap gives null.
    return getEntry(HyvBaseMapManager._GLOBAL_MAPS, basemap)?.__index[index] ?? null;
  }

  static registerBaseMapLayer(
    ...[basemap, name, names, paths, children, labelInfo, index]: LayerRecord
  ): void {
    const layers = HyvBaseMapManager.__openBasemap(basemap);
    // A name already in the list keeps its place when its layer is registered again. Otherwise the
    // index decides, and may leave gaps in the list.
    if (!layers.__index.includes(name)) {
      layers.__index[index] = name;
    }
    // Replaces the whole record, including names that came earlier. That is why translations have
    // to follow.
    layers[name] = {
      [TYPE_LABELS]: names,
      [TYPE_PATH]: paths,
      [TYPE_PARENTREGION_CHILDREN]: children,
      [TYPE_LABELINFO]: labelInfo,
      __index: index,
    };
  }

  /**
   * Order matters in the object: empty defaults first, then what the layer already has, then the
   * new names over both. A layer not seen before thus gets a record without an index, and an
   * existing one loses nothing but its old names.
   */
  static registerResourceBundle(basemap: string, name: string, names: Names): void {
    HyvBaseMapManager.__openBasemap(basemap)[name] = {
      [TYPE_PATH]: null,
      [TYPE_PARENTREGION_CHILDREN]: null,
      [TYPE_LABELINFO]: null,
      __index: null,
      ...HyvBaseMapManager.__getLayer(basemap, name),
      [TYPE_LABELS]: names,
    };
  }

  /** Names that the translation lacks stay English. */
  static updateResourceBundle(basemap: string, name: string, names: Names): void {
    const layer = HyvBaseMapManager.__getLayer(basemap, name);
    if (layer) {
      // Writes into the existing table, so one handed out earlier by getAreaNames changes too.
      // Without a layer, the translation is dropped.
      layer[TYPE_LABELS] = Object.assign(layer[TYPE_LABELS] ?? {}, names);
    }
  }

  /** A translation may have come before its layer, so the layers are read first. */
  static _processUnprocessedMaps(): void {
    const [layers, names, translations] = HyvBaseMapManager._UNPROCESSED_MAPS ?? [[], [], []];
    // Cleared before the records are handled, so each is taken once and later lookups find nothing
    // to do.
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

  private static __findLayer(basemap: string, layer: string): BasemapLayer | null {
    HyvBaseMapManager._processUnprocessedMaps();
    return HyvBaseMapManager.__getLayer(basemap, layer);
  }

  private static __getLayer(basemap: string, name: string): BasemapLayer | null {
    const layer = getEntry(getEntry(HyvBaseMapManager._GLOBAL_MAPS, basemap), name);
    // A basemap also holds its list of names under '__index'; asked for as a layer, that list must
    // not pass for one.
    return Array.isArray(layer) ? null : layer;
  }

  private static __openBasemap(name: string): Basemap {
    // Opens the basemap on first use, so records may come in any order.
    const basemap = getEntry(HyvBaseMapManager._GLOBAL_MAPS, name) ?? { __index: [] };
    HyvBaseMapManager._GLOBAL_MAPS[name] = basemap;
    return basemap;
  }

  private static __getNeighbour(basemap: string, layer: string, step: number): string | null {
    const index = HyvBaseMapManager.__findLayer(basemap, layer)?.__index ?? null;
    // Null while only the layer's names have come. For the top layer, 0 - 1 = -1 finds nothing and
    // gives null as well.
    return index === null ? null : HyvBaseMapManager.getMapLayerName(basemap, index + step);
  }
}
