/** What is known of the places of one layer, by their id. */
export type Table<Value> = Record<string, Value>;

export type AreaName = [short: string | null, long: string | null];

/** x, y, width, height */
export type Box = [number, number, number, number];

/** First the area's own box, then others for its name, each with the line that leads there from the area. */
export type LabelInfo = [Box, ...[box: Box, line: number[]][]];

/** The outline of an area, or the place of a city. */
export type PlaceShape = string | [x: number, y: number];

/** Where a layer has its names, outlines, parts and places for names. */
export const TYPE_LABELS = 0;
export const TYPE_PATH = 1;
export const TYPE_PARENTREGION_CHILDREN = 2;
export const TYPE_LABELINFO = 3;

export interface BasemapLayer {
  [TYPE_LABELS]: Table<AreaName> | null;
  [TYPE_PATH]: Table<PlaceShape> | null;
  /** Of each area of the layer above, the ids of its parts, with commas between them. */
  [TYPE_PARENTREGION_CHILDREN]: Table<string> | null;
  [TYPE_LABELINFO]: Table<LabelInfo> | null;
  /** How deep one drills to it; null while only its names have come. */
  __index: number | null;
}

/** The layers by their names. */
export interface Basemap {
  /** The names of the layers, each one's parts in the layer after it. */
  __index: string[];
  [layer: string]: BasemapLayer | string[];
}

/** Ids come from the page's data, and may be names that all objects share. */
export function getEntry<Value>(table: Table<Value> | null | undefined, id?: string | null): Value | null {
  return (table && Object.getOwnPropertyDescriptor(table, id ?? '')?.value) ?? null;
}
