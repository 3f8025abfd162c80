import { HyvRectangle } from './values';

/** The box around points that are given as x and y in turn. */
export function getDimensions(points?: number[] | null): HyvRectangle {
  if (!points?.length) {
    return new HyvRectangle();
  }
  let [left, top] = points;
  let [right, bottom] = points;
  for (let i = 2; i < points.length; i += 2) {
    left = Math.min(left, points[i]);
    right = Math.max(right, points[i]);
    top = Math.min(top, points[i + 1]);
    bottom = Math.max(bottom, points[i + 1]);
  }
  return new HyvRectangle(left, top, right - left, bottom - top);
}
