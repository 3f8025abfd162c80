import { createRequire } from 'node:module';
import codes from 'i18n-iso-countries';
import { feature } from 'topojson-client';
import { cutOutLakes } from './lakes';
import {
  distance,
  middleOf,
  nearestIndex,
  type Piece,
  type Point,
  polygonsOf,
  type Ring,
  signedArea,
  tidy,
} from './rings';

const readJson = createRequire(import.meta.url);

/** Areas of the source that belong to another one, or go by another id, by code or name. */
const ids: Record<string, string> = {
  SSD: 'SDN',
  SRB: 'SCG',
  ALA: 'FIN',
  CUW: 'ANT',
  SXM: 'ANT',
  MAF: 'GLP',
  Somaliland: 'SOM',
  Kosovo: 'SCG',
  Baikonur: 'KAZ',
  'Siachen Glacier': 'IND',
  'USNB Guantanamo Bay': 'CUB',
  'N. Cyprus': 'CYP',
  Akrotiri: 'CYP',
  Dhekelia: 'CYP',
  'Cyprus U.N. Buffer Zone': 'CYP',
};

/** Pieces that have an id of their own: whose they are, west, east, south, north, the id. */
const territories: [string, number, number, number, number, string][] = [
  ['NLD', -70, -62, 11, 19, 'ANT'],
  ['FRA', -62.5, -60.9, 15.8, 16.6, 'GLP'],
  ['FRA', -55, -51, 1, 7, 'GUF'],
  ['FRA', -61.5, -60.7, 14.3, 15, 'MTQ'],
  ['FRA', 55, 56, -22, -20, 'REU'],
  ['FRA', 44, 46, -14, -12, 'MYT'],
  ['NOR', -180, 180, 74, 90, 'SJM'],
  ['NOR', -10, -7, 70, 72, 'SJM'],
  ['PSE', 34, 34.7, 31, 32, 'GAZ'],
  ['PSE', 34.7, 36, 31, 33, 'WES'],
  // Europe's map has no Russia: the land would be a hole.
  ['RUS', 32, 36.7, 44.2, 46.3, 'UKR'],
];

/** Areas without a border in the source; the smaller side of the line is theirs. */
const cuts: [string, string, Point[]][] = [
  [
    'MAR',
    'ESH',
    [
      [-13.17, 27.667],
      [-8.667, 27.667],
    ],
  ],
  [
    'ISR',
    'GOL',
    [
      [35.69, 33.26],
      [35.65, 33.19],
      [35.625, 33.08],
      [35.62, 32.98],
      [35.645, 32.88],
      [35.65, 32.78],
      [35.66, 32.69],
    ],
  ],
  [
    'SYR',
    'UNN',
    [
      [35.82, 33.38],
      [35.9, 33.28],
      [35.94, 33.12],
      [35.95, 32.95],
      [35.9, 32.8],
      [35.83, 32.7],
    ],
  ],
];

/** Where straits are closed, since only the largest piece of a country may be drawn: Thrace, Unimak. */
const bridges: [string, Point][] = [
  ['TUR', [29.07, 41.09]],
  ['USA', [-163.38, 54.88]],
];

/** The land of all countries and territories, in degrees. */
export function readWorld(): Piece[] {
  const atlas: TopoJSON.Topology<{ countries: TopoJSON.GeometryCollection<{ name: string }> }> = readJson(
    'world-atlas/countries-10m.json',
  );
  const pieces = feature(atlas, atlas.objects.countries).features.flatMap(({ id, properties, geometry }) => {
    const code = codes.numericToAlpha3(String(id ?? '')) ?? properties.name;
    return polygonsOf(geometry).map((polygon): Piece => {
      const rings = polygon.map(continuous);
      return { id: territoryOf(ids[code] ?? code, middleOf(rings[0])), rings };
    });
  });
  for (const [from, to, line] of cuts) {
    const largest = largestOf(pieces, from);
    const [rest, part] = cut(largest.rings[0], line);
    largest.rings[0] = rest;
    pieces.push({ id: to, rings: [part] });
  }
  for (const [id, place] of bridges) {
    join(pieces, id, place);
  }
  return cutOutLakes(pieces).map(tidy);
}

/** Rings that cross the date line jump from one side of the map to the other. */
function continuous(ring: Ring): Ring {
  let turn = 0;
  const points = ring.map(([x, y], i): Point => {
    const step = i > 0 ? x - ring[i - 1][0] : 0;
    turn += step > 180 ? -360 : step < -180 ? 360 : 0;
    return [x + turn, y];
  });
  const middle = middleOf(points)[0];
  const shift = middle > 180 ? -360 : middle < -180 ? 360 : 0;
  return points.map(([x, y]) => [x + shift, y]);
}

function territoryOf(id: string, [x, y]: Point): string {
  const territory = territories.find(
    ([of, west, east, south, north]) => of === id && x >= west && x <= east && y >= south && y <= north,
  );
  return territory ? territory[5] : id;
}

function largestOf(pieces: Piece[], id: string): Piece {
  const own = pieces.filter((piece) => piece.id === id);
  return own.reduce((a, b) => (Math.abs(signedArea(a.rings[0])) >= Math.abs(signedArea(b.rings[0])) ? a : b));
}

/** Both parts of a ring, the larger first. The line ends at points of the ring: no neighbour gets a new one. */
function cut(ring: Ring, line: Point[]): [Ring, Ring] {
  const open = ring.slice(1);
  const start = nearestIndex(open, line[0]);
  const end = nearestIndex(open, line[line.length - 1]);
  const walk = (from: number, to: number) =>
    from <= to ? open.slice(from, to + 1) : [...open.slice(from), ...open.slice(0, to + 1)];
  const inner = line.slice(1, -1);
  const there = [...walk(start, end), ...[...inner].reverse(), open[start]];
  const back = [...walk(end, start), ...inner, open[end]];
  return Math.abs(signedArea(there)) > Math.abs(signedArea(back)) ? [there, back] : [back, there];
}

/** Makes one ring of the two that are nearest to a place, by a bridge as wide as an edge. */
function join(pieces: Piece[], id: string, place: Point): void {
  const [first, second] = pieces
    .filter((piece) => piece.id === id)
    .map((piece) => {
      const [ring] = piece.rings;
      return { piece, away: distance(ring[nearestIndex(ring, place)], place) };
    })
    .sort((a, b) => a.away - b.away)
    .map(({ piece }) => piece);
  const a = first.rings[0].slice(1);
  const b = second.rings[0].slice(1);
  const i = nearestIndex(a, place);
  const j = nearestIndex(b, place);
  const ring = [...a.slice(i + 1), ...a.slice(0, i + 1), ...b.slice(j), ...b.slice(0, j)];
  first.rings[0] = [...ring, ring[0]];
  first.rings.push(...second.rings.slice(1));
  pieces.splice(pieces.indexOf(second), 1);
}
