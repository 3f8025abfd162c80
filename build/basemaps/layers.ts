import { locateCity } from './cities';
import { findLabelBox } from './label-boxes';
import { readNames } from './names';
import type { Outline } from './outlines';
import type { Point } from './rings';
import type { LabelEntry } from './state-labels';
import type { AreaLayer, CityLayer } from './write-layer';

type Outlines = AreaLayer['outlines'];

/** Areas go by their ids where there is little room. */
export function nameAreas(table: 'countries' | 'us-states', ids: readonly string[]): AreaLayer['names'] {
  const names = new Map(readNames(table));
  return ids.map((id) => [id, [id, names.get(id) ?? missing(id)]]);
}

/** A continent, a region, or the United States. */
export function nameWhole(id: string, layer: string): AreaLayer['names'][number] {
  const names = readNames('regions').filter(([key]) => key === id);
  // North America comes first, the region of the same id second.
  const isSecond = layer.startsWith('region') && names.length > 1;
  return [id, [isSecond ? 'USA, CAN' : id, names[isSecond ? 1 : 0]?.[1] ?? missing(id)]];
}

export function labelAreas(
  outlines: Outlines,
  known: Record<string, LabelEntry[]>,
): NonNullable<AreaLayer['labels']> {
  return outlines.map(([id, outline]) => [id, known[id] ?? [findLabelBox(outline)]]);
}

export function makeCities(
  basemap: string,
  cities: [id: string, name: string][],
  known: Record<string, Point>,
): CityLayer {
  return {
    basemap,
    layer: 'cities',
    index: 4,
    names: cities.map(([id, name]) => [id, [null, name]]),
    cities: cities.map(([id, name]) => [id, known[id] ?? locateCity(id, name, basemap)]),
  };
}

/** As drawn: the start and the step that closes a ring count too. */
export function countPoints(outlines: readonly Outline[]): number {
  return outlines.flat(2).reduce((sum, ring) => sum + ring.length + 2, 0);
}

function missing(id: string): never {
  throw new Error(`No name for ${id}`);
}
