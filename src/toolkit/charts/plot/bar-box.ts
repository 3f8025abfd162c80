import type { HyvPolygon } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { isHorizontal } from '../rules/types';
import { roundCoord } from './shapes';

/** Where a bar stands: from side to side, and from its foot to the end that tells the value. */
export type BarBox = [left: number, right: number, foot: number, end: number];

/** The points of the bar's outline, also while it moves. */
export function getOutline(chart: Chart, [left, right, foot, end]: BarBox): number[] {
  const corners = isHorizontal(chart)
    ? [end, left, end, right, foot, right, foot, left]
    : [left, end, right, end, right, foot, left, foot];
  return corners.map(roundCoord);
}

export function getBarBox(chart: Chart, bar: HyvPolygon): BarBox {
  const [x1, y1, x2, y2, x3, y3] = bar.getPoints();
  return isHorizontal(chart) ? [y1, y2, x3, x1] : [x1, x2, y3, y1];
}
