/*
 * Builds three layers for each entry of maps: the whole as one area, its countries, and its
 * cities. Pieces of the world are picked by country and side, then Land projects them and keeps
 * those that choosePieces allows. Where an entry asks for a number of points, a search finds the
 * weight that comes close to it, and the whole and the countries are drawn with that same weight.
 */
import { project } from '../../src/toolkit/maps/basemaps/projections';
import { countPoints, labelAreas, makeCities, nameAreas, nameWhole } from './layers';
import { type Basemap, knownIslands, maps, pieceCounts } from './maps';
import { readNames } from './names';
import { Land, type Outline } from './outlines';
import { boundsOf, isInside, type Piece, type Point, type Ring } from './rings';
import type { AreaLayer, CityLayer } from './write-layer';

/** Detail where a map gives no number of points. */
const usualWeight = 40;
/**
 * In a ring of area 500, points stay from a triangle of 10 instead of the usual 40; from area 2000
 * on the weight itself rules.
 */
const part = 0.02;

/** The maps of the continents and of the trade regions. */
export function makeRegionalMaps(world: Piece[]): (AreaLayer | CityLayer)[] {
  return Object.entries(maps).flatMap(([basemap, map]) => makeMap(basemap, map, world));
}

function makeMap(basemap: string, map: Basemap, world: Piece[]): (AreaLayer | CityLayer)[] {
  const { top, countries, points } = map;
  const pieces = world.filter(({ id, rings }) => countries.includes(id) && isOnSide(rings[0], basemap));
  const land = new Land(pieces, basemap, 0.5, (id, own) => choosePieces(basemap, map, id, own));
  const drawWhole = (weight: number) => land.outline(countries, weight, part);
  const drawCountries = (weight: number) =>
    countries.map((id): [string, Outline] => [id, land.outline([id], weight, part)]);
  const weight = points
    ? findWeight(points.count, (at) =>
        countPoints(points.of === 'top' ? [drawWhole(at)] : drawCountries(at).map(([, outline]) => outline)),
      )
    : usualWeight;
  const whole: AreaLayer['outlines'] = [[top.id, drawWhole(weight)]];
  const outlines = drawCountries(weight);
  const labels = Object.fromEntries(Object.entries(map.labels).map(([id, box]) => [id, [box]]));
  // The capitals of Armenia and Azerbaijan are on the map of Europe.
  const ownCountries =
    basemap === 'asia' ? countries.filter((id) => id !== 'ARM' && id !== 'AZE') : countries;
  const cityAreas = [...ownCountries, ...(map.neighbours ?? [])];
  return [
    {
      basemap,
      layer: top.layer,
      index: 0,
      names: [nameWhole(top.id, top.layer)],
      outlines: whole,
      children: [],
      labels: labelAreas(whole, labels),
    },
    {
      basemap,
      layer: 'countries',
      index: 1,
      names: nameAreas('countries', countries),
      outlines,
      children: [['null', countries]],
      labels: labelAreas(outlines, labels),
    },
    makeCities(
      basemap,
      readNames('cities').filter(([id]) => cityAreas.includes(id.slice(0, 3))),
      map.cities,
    ),
  ];
}

/** Maps of the east end at the date line: what lies beyond would stand at their left. */
function isOnSide(ring: Ring, basemap: string): boolean {
  // In degrees, before projection: a ring from -24 to -13 stays, one from -180 to -170 goes.
  return !['asia', 'apac', 'emea'].includes(basemap) || boundsOf(ring)[2] > -30;
}

function choosePieces(
  basemap: string,
  { smallestPiece, pieces: counts, frame }: Basemap,
  id: string,
  pieces: { area: number; ring: Ring }[],
): boolean[] {
  // The rings are already in map units, so the islands must be projected before they can be looked
  // up in them.
  const islands = knownIslands.map(([longitude, latitude]): Point => {
    const { x, y } = project(longitude, latitude, basemap);
    return [x, y];
  });
  return pieces.map(({ area, ring }, i) => {
    if (i === 0 || islands.some((island) => isInside(island, [ring]))) {
      return true;
    }
    // On asia RUS has the number 2, so its second piece is drawn however small; JPN has none, so
    // its further pieces need an area above 300.
    const count = counts?.[id] ?? (smallestPiece ? undefined : (pieceCounts[id] ?? 1));
    const isLarge = count ? i < count : area > (smallestPiece ?? 0);
    return isLarge && (!frame || isWithin(ring, frame));
  });
}

function isWithin(ring: Ring, [x, y, width, height]: [number, number, number, number]): boolean {
  const [left, top, right, bottom] = boundsOf(ring);
  // With 10 units to spare, the frame of apac takes rings that lie between 1595 and 6405 across.
  return left > x - 10 && top > y - 10 && right < x + width + 10 && bottom < y + height + 10;
}

/** The more weight, the fewer points. */
function findWeight(count: number, countAt: (weight: number) => number): number {
  let [low, high] = [1, 1000];
  for (let i = 0; i < 14; i++) {
    // The geometric middle halves the ratio on a logarithmic scale: the first try is about 31.6,
    // and 14 rounds bring low and high within 0.05 percent.
    const middle = Math.sqrt(low * high);
    if (countAt(middle) > count) {
      low = middle;
    } else {
      high = middle;
    }
  }
  // The smallest weight tried that gave no more points than asked, or 1000 if none did.
  return high;
}
