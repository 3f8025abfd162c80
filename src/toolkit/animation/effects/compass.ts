import { HyvPoint, type HyvRectangle } from '../../geometry/values';

export const DIR_C = 1;
export const DIR_N = 2;
export const DIR_NE = 3;
export const DIR_E = 4;
export const DIR_SE = 5;
export const DIR_S = 6;
export const DIR_SW = 7;
export const DIR_W = 8;
export const DIR_NW = 9;

/** Where a direction lies on a side from 0 to 1, across and down. */
const PLACES = new Map([
  [DIR_N, [0.5, 0]],
  [DIR_NE, [1, 0]],
  [DIR_E, [1, 0.5]],
  [DIR_SE, [1, 1]],
  [DIR_S, [0.5, 1]],
  [DIR_SW, [0, 1]],
  [DIR_W, [0, 0.5]],
  [DIR_NW, [0, 0]],
]);
const CENTRE = [0.5, 0.5];

export function GetCompassPoint({ x, y, w, h }: HyvRectangle, direction: number): HyvPoint {
  const [across, down] = PLACES.get(direction) ?? CENTRE;
  return new HyvPoint(x + across * w, y + down * h);
}

/** The corner at which a rectangle shares its point of a direction with the bounds. */
export function GetAlignCompassPoint(
  { w, h }: HyvRectangle,
  bounds: HyvRectangle,
  direction: number,
): HyvPoint {
  const [across, down] = PLACES.get(direction) ?? CENTRE;
  return new HyvPoint(bounds.x + across * (bounds.w - w), bounds.y + down * (bounds.h - h));
}
