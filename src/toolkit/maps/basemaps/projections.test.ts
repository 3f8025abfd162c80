/*
 * Checks projected points against expected places on several basemaps, the symmetry of the world
 * map, and what an unknown basemap gives.
 */
import { expect, test } from 'vitest';
import { project } from './projections';

test.each([
  ['usa', 'Denver', -105, 39.7, 2758, 2182],
  ['usa', 'Honolulu', -157.86, 21.31, 2087, 4365],
  ['usa', 'Anchorage', -149.9, 61.22, 754, 4380],
  ['usa', 'Attu, beyond the date line', 172.9, 52.9, -519, 4906],
  ['usa', 'San Juan, outside all boxes', -66, 18, -660, 180],
  ['europe', 'Paris', 2.3522, 48.8566, 2531.4, 3131.5],
  ['europe', 'the origin', 25, 35, 4883.4, 4988.3],
  ['australia', 'Wellington, in its box', 174.78, -41.29, 6386, 3578],
])('%s: %s', (basemap, _, longitude, latitude, x, y) => {
  const point = project(longitude, latitude, basemap);
  // The straight distance counts, so the errors in x and y together must stay below 6.
  expect(Math.hypot(point.x - x, point.y - y)).toBeLessThan(6);
});

test('the world is a mirror at the equator', () => {
  // Taken at longitude 0 but compared with points at 20, so the equator has to be equally high at
  // both.
  const equator = project(0, 0, 'world').y;
  expect(project(20, -72, 'world').y - equator).toBeCloseTo(equator - project(20, 72, 'world').y);
});

test('an unknown basemap takes degrees as they are', () => {
  expect(project(2.35, 48.86, 'moon')).toEqual({ x: 2.35, y: 48.86 });
});
