/*
 * Makes the layers of two world basemaps that differ in how countries are grouped. One `Land`
 * serves both, and the outlines and labels of single countries are made once and put into both.
 * Only the groups, with their merged outlines and lists of members, are made for each kind.
 */
import { labelAreas, makeCities, nameAreas, nameWhole } from './layers';
import { maps, otherCountries } from './maps';
import { readNames } from './names';
import { Land, type Outline } from './outlines';
import type { Piece } from './rings';
import type { AreaLayer, CityLayer } from './write-layer';

const weight = 40;
const part = 0.02;
const smallestPiece = 40;

/** The same countries twice: by continents, and by trade regions. */
export function makeWorldMaps(world: Piece[]): (AreaLayer | CityLayer)[] {
  const groups = { continent: groupCountries('continent'), region: groupCountries('region') };
  // Taken from the continents alone: a country that stands only in a region gets no land and no
  // outline of its own.
  const countries = [...groups.continent.values()].flat();
  const land = new Land(
    world.filter(({ id }) => countries.includes(id)),
    'world',
    0.5,
    (_, pieces) => pieces.map(({ area }, i) => i === 0 || area > smallestPiece),
  );
  const outlines = countries.map((id): [string, Outline] => [id, land.outline([id], weight, part)]);
  const labels = labelAreas(outlines, {});
  return (['continent', 'region'] as const).flatMap((kind) => {
    const basemap = kind === 'continent' ? 'world' : 'worldRegions';
    const layer = `${kind}s`;
    // The order of the members doesn't split them: each group is outlined as one whole from the
    // same land as its countries, with the same `weight` and `part`.
    const wholes = [...groups[kind]].map(([id, members]): [string, Outline] => [
      id,
      land.outline(members, weight, part),
    ]);
    return [
      {
        basemap,
        layer,
        index: 0,
        names: wholes.map(([id]) => nameWhole(id, layer)),
        outlines: wholes,
        children: [],
        labels: labelAreas(wholes, {}),
      },
      {
        basemap,
        layer: 'countries',
        index: 1,
        names: nameAreas('countries', countries),
        outlines,
        children: [...groups[kind]],
        labels,
      },
      makeCities(basemap, readNames('cities'), {}),
    ];
  });
}

/** A country belongs where a map of its own has it; the rest is listed. Nauru is too small for the world. */
function groupCountries(kind: 'continent' | 'region'): Map<string, string[]> {
  // Keyed by the id of the map's top area, in the order of `maps`. The filter runs after both
  // lists are joined, so it holds for listed countries too.
  return new Map(
    Object.values(maps)
      .filter(({ top }) => top.layer === kind)
      .map(({ top, countries }) => [
        top.id,
        [...countries, ...(otherCountries[kind][top.id] ?? [])].filter((id) => id !== 'NRU'),
      ]),
  );
}
