import { describe, expect, test } from 'vitest';
import { boundsOf, isInside, type Point } from '../build/basemaps/rings';
import { project } from '../src/toolkit/maps/basemaps/projections';
import { readMapFiles } from './map-files';

type Table<T> = Record<string, T>;
type Label = number[] | [number[], number[]];
type Layer = [
  basemap: string,
  layer: string,
  names: Table<[string | null, string]>,
  shapes: Table<string | Point>,
  children: Table<string> | null,
  labels: Table<Label[]> | null,
  index: number,
];

const layers = readMapFiles<Layer>('basemaps', '.js', 0);
const areaLayers = layers.filter(([, layer]) => layer !== 'cities');

const outlines = new Map(
  areaLayers.map(([basemap, layer, , shapes]) => [
    `${basemap} ${layer}`,
    Object.entries(shapes).map(([id, path]) => {
      const rings = toRings(path as string);
      return { id, rings, bounds: boundsOf(rings.flat()) };
    }),
  ]),
);

function toRings(path: string): Point[][] {
  let [x, y] = [0, 0];
  return path.split('Z', path.split('Z').length - 1).map((subpath) => {
    const ring: Point[] = [];
    for (const [, command, operands] of subpath.matchAll(/([mlhv])([-\d ]+)/g)) {
      const numbers = operands.split(' ').map(Number);
      const steps = command === 'h' ? [numbers[0], 0] : command === 'v' ? [0, numbers[0]] : numbers;
      for (let i = 0; i < steps.length; i += 2) {
        x += steps[i];
        y += steps[i + 1];
        ring.push([x, y]);
      }
    }
    expect([x, y], 'a ring ends where it starts').toEqual(ring[0]);
    return ring;
  });
}

function areasAt(layer: string, [x, y]: Point): string[] {
  return (outlines.get(layer) ?? [])
    .filter(({ rings, bounds: [left, top, right, bottom] }) => {
      return x >= left && x <= right && y >= top && y <= bottom && isInside([x, y], rings);
    })
    .map(({ id }) => id);
}

function distanceToEdge([x, y]: Point, [x1, y1]: Point, [x2, y2]: Point): number {
  const [dx, dy] = [x2 - x1, y2 - y1];
  const share = ((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy || 1);
  const nearest = Math.min(Math.max(share, 0), 1);
  return Math.hypot(x1 + nearest * dx - x, y1 + nearest * dy - y);
}

test('every layer is there once, and its tables name the same places', () => {
  expect(layers).toHaveLength(40);
  expect(new Set(layers.map(([basemap, layer]) => `${basemap} ${layer}`)).size).toBe(40);
  for (const [basemap, layer, names, shapes, children, labels] of layers) {
    const ids = Object.keys(names).sort();
    expect(Object.keys(shapes).sort(), `${basemap} ${layer}`).toEqual(ids);
    if (labels) {
      expect(Object.keys(labels).sort(), `${basemap} ${layer}`).toEqual(ids);
    }
    const listed = Object.values(children ?? {}).flatMap((list) => list.split(','));
    if (listed.length) {
      expect([...new Set(listed)].sort(), `${basemap} ${layer}`).toEqual(ids);
    }
  }
});

test('outlines have the form that drawing relies on', () => {
  const number = '(?:0|-?[1-9]\\d*)';
  const step = `(?:l${number} ${number}(?: ${number} ${number})*|[hv]${number})`;
  const form = new RegExp(`^(?:m${number} ${number}(?:${step}){1,}(?<=l[-\\d ]+v0|[hv][-\\d]+l0 0)Z)+$`);
  for (const [basemap, layer, , shapes] of areaLayers) {
    const wrong = Object.entries(shapes).filter(([, path]) => !form.test(path as string));
    expect(
      wrong.map(([id]) => id),
      `${basemap} ${layer}`,
    ).toEqual([]);
  }
});

describe('every spot of a whole lies on exactly one of its parts', () => {
  const wholes = areaLayers.filter(([, , , , , , index]) => index === 0);
  test.each([
    ...wholes.map(([basemap, layer]) => [
      `${basemap} ${layer}`,
      `${basemap} ${basemap === 'usa' ? 'states' : 'countries'}`,
    ]),
    ['usa states', 'usa counties'],
  ])('%s', (whole, parts) => {
    const wrong: string[] = [];
    for (let x = 3.5; x < 8000; x += 101) {
      for (let y = 3.5; y < 5000; y += 101) {
        const isLand = areasAt(whole, [x, y]).length;
        const on = areasAt(parts, [x, y]);
        if (on.length !== isLand) {
          wrong.push(`${x} ${y}: ${on}`);
        }
      }
    }
    expect(wrong).toEqual([]);
  });
});

test('cities stand in their own country, or a little off its coast', () => {
  const wrong: string[] = [];
  for (const [basemap, layer, , places] of layers) {
    const areas = outlines.get(`${basemap} ${basemap === 'usa' ? 'states' : 'countries'}`) ?? [];
    for (const [id, place] of layer === 'cities' ? Object.entries(places as Table<Point>) : []) {
      const own = areas.find((area) => area.id === id.split('_')[0]);
      const isNear = (ring: Point[]) =>
        ring.some((end, i) => distanceToEdge(place, ring[Math.max(i - 1, 0)], end) < 25);
      // Saint Helier goes by its kingdom's id, but Jersey isn't drawn.
      if (own && id !== 'GBR_SAINT_HELIER' && !isInside(place, own.rings) && !own.rings.some(isNear)) {
        wrong.push(`${basemap} ${id}`);
      }
    }
  }
  expect(wrong).toEqual([]);
});

test.each([
  ['europe countries', 'San Marino, not Italy', 12.46, 43.94, 'SMR'],
  ['africa countries', 'Maseru, not South Africa', 27.9, -29.5, 'LSO'],
  ['europe countries', 'Thrace', 27.5, 41.3, 'TUR'],
  ['australia countries', 'Tasmania', 146.6, -42, 'AUS'],
  ['usaAndCanada countries', 'Vancouver Island', -125.5, 49.7, 'CAN'],
  ['northAmerica countries', 'Prince Edward Island', -63.4, 46.4, 'CAN'],
  ['asia countries', 'Ambon', 128.1, -3.6, 'IDN'],
  ['northAmerica countries', 'Lake Michigan', -87, 43.5, undefined],
  ['asia countries', 'the Aral Sea', 60, 45, undefined],
  ['emea countries', 'the Golan Heights', 35.75, 33, 'GOL'],
  ['usa states', 'Honolulu', -157.9, 21.33, 'HI'],
])('%s: %s', (layer, _, longitude, latitude, id) => {
  const { x, y } = project(longitude, latitude, layer.split(' ')[0]);
  expect(areasAt(layer, [x, y])).toEqual(id ? [id] : []);
});
