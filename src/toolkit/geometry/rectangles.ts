import { numberOr } from '../plain-values';
import { type Box, HyvPoint, HyvRectangle } from './values';

export function getCenterPoint({ x, y, w, h }: Box): HyvPoint {
  return new HyvPoint(x + w / 2, y + h / 2);
}

/** Touching edges count, and so do rectangles without any area. */
export function intersects(first: HyvRectangle, second: HyvRectangle): boolean {
  return (
    first.x <= second.x + second.w &&
    first.x + first.w >= second.x &&
    first.y <= second.y + second.h &&
    first.y + first.h >= second.y
  );
}

export function getPaddedRectangle(box: HyvRectangle, padding: number): HyvRectangle {
  return getSpecificPaddedRectangle(box, padding, padding, padding, padding);
}

export function getSpecificPaddedRectangle(
  { x, y, w, h }: HyvRectangle,
  ...padding: [top: number, bottom: number, left: number, right: number]
): HyvRectangle {
  const [top, bottom, left, right] = padding.map((side) => numberOr(side, 0));
  return new HyvRectangle(x - left, y - top, w + left + right, h + top + bottom);
}

/** How far a box must move to stand inside an area, whose corner is at 0. */
export function GetOffsetValues(
  { x, y, w, h }: HyvRectangle,
  area: HyvRectangle,
  margin: number,
): { offsetX: number; offsetY: number } {
  return { offsetX: getOffset(x, w, area.w, margin), offsetY: getOffset(y, h, area.h, margin) };
}

function getOffset(start: number, size: number, space: number, margin: number): number {
  return start < margin ? margin - start : Math.min(space - margin - (start + size), 0);
}
