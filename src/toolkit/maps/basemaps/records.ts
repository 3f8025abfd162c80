/** What is known of the places of one layer, by their id. */
export type Table<Value> = Record<string, Value>;

export type AreaName = [short: string | null, long: string | null];

/** x, y, width, height */
export type Box = [number, number, number, number];

/** First the area's own box, then others for its name, each with the line that leads there from the area. */
export type LabelInfo = [Box, ...[box: Box, line: number[]][]];

/** The outline of an area, or the place of a city. */
export type PlaceShape = string | [x: number, y: number];

export interface BasemapLayer {
  names: Table<AreaName> | null;
  paths: Table<PlaceShape> | null;
  /** Of each area of the layer above, the ids of its parts, with commas between them. */
  children: Table<string> | null;
  labelInfo: Table<LabelInfo> | null;
  /** How deep one drills to it; null while only its names have come. */
  index: number | null;
}

/** Ids come from the page's data, and may be names that all objects share. */
export function getEntry<Value>(table: Table<Value> | null | undefined, id?: string | null): Value | null {
  return (table && Object.getOwnPropertyDescriptor(table, id ?? '')?.value) ?? null;
}
