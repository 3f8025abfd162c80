import type { HyvShape } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { getXAxisValue } from '../rules/axes';
import { getDataItem, getSeriesItem, getValue, hasMixedFrequency } from '../rules/data';
import { hasValue } from '../rules/prepare-data';
import { findSeriesBelow, getCumulativeValue, isStacked } from '../rules/stacking';
import { getMarkerDisplayed, getMarkerSize, getSeriesType } from '../rules/styles';
import { isBubble } from '../rules/types';
import { isDataItemRendered } from '../rules/visibility';
import type { PlacedItem } from './placed-item';
import { getValueAxis, roundCoord } from './shapes';

/** Where a value stands, with the size of its marker. */
export interface Point extends PlacedItem {
  /** Along the x axis. */
  place: number;
  /** A line may lead beyond the end of its axis, but only bubbles reach over it. */
  canHaveMarker: boolean;
  /** Whether its marker is seen. */
  isShown: boolean;
}

/** Of each group, nothing where there is none. */
export function getPoints(chart: Chart, series: number): (Point | null)[] {
  const length = getSeriesItem(chart, series)?.data?.length ?? 0;
  return Array.from({ length }, (_, group) => getPoint(chart, series, group));
}

function getPoint(chart: Chart, series: number, group: number): Point | null {
  const { xAxis } = chart;
  const yAxis = getValueAxis(chart, series);
  if (!xAxis || !yAxis || !hasValue(chart, series, group) || !isDataItemRendered(chart, series, group)) {
    return null;
  }
  const place = getXAxisValue(getDataItem(chart, series, group), group);
  const end = getCumulativeValue(chart, series, group) ?? 0;
  const x = isBubble(chart) ? xAxis.getUnboundedCoordAt(place) : xAxis.getCoordAt(place);
  const inside = yAxis.getCoordAt(end);
  const y = inside ?? yAxis.getUnboundedCoordAt(end);
  const size = getMarkerSize(chart, series, group);
  return x === null || y === null
    ? null
    : {
        series,
        group,
        x,
        y,
        width: size,
        height: size,
        place,
        canHaveMarker: inside !== null || isBubble(chart),
        isShown: getMarkerDisplayed(chart, series, group),
      };
}

/** The pieces of a line or an area, between missing values. */
export function getRuns(chart: Chart, series: number, points = getPoints(chart, series)): Point[][] {
  const runs: Point[][] = [[]];
  points.forEach((point, group) => {
    if (point) {
      runs[runs.length - 1].push(point);
    } else if ((getDataItem(chart, series, group) ?? null) !== null || !hasMixedFrequency(chart)) {
      // Only where a series has a date without a value is there a gap: the other dates aren't its own.
      runs.push([]);
    }
  });
  const isStack = isStacked(chart) && getSeriesType(chart, series) === 'area';
  return runs
    .filter((run) => run.length)
    .map((run) => {
      if (run.length === 1) {
        // No line and no area shows a value between two gaps.
        run[0].isShown = true;
      }
      // Rows with times come in any order.
      run.sort((a, b) => a.place - b.place);
      return isStack ? run.flatMap((point, i) => goOn(chart, run[i - 1] ?? point, point)) : run;
    });
}

/** A piece of a series as it was drawn: which one it is, and the points that it leads through. */
interface Piece {
  index: number;
  points: Point[];
}

/** By its line or area. */
export const pieces = new WeakMap<HyvShape, Piece>();

/** The x and y of each point in turn. */
export function getCorners(run: Point[]): number[] {
  const corners: number[] = [];
  for (const { x, y } of run) {
    corners.push(roundCoord(x), roundCoord(y));
  }
  return corners;
}

function isBelowZero(chart: Chart, { series, group }: Point): boolean {
  return (getValue(chart, series, group) ?? 0) < 0;
}

function goOn(chart: Chart, from: Point, to: Point): Point | Point[] {
  return isBelowZero(chart, from) === isBelowZero(chart, to) ? to : [...changeSides(chart, from, to), to];
}

/** Where a value in a stack goes through zero, its area goes from the end of one stack to that of the other. */
function changeSides(chart: Chart, from: Point, to: Point): Point[] {
  const { series } = to;
  const [before, after] = [from, to].map(({ group }) => Math.abs(getValue(chart, series, group) ?? 0));
  const share = before / (before + after) || 0;
  const between = (a: number, b: number) => a + share * (b - a);
  const sizes = findSeriesBelow(chart, series).map((other) => {
    const [start, end] = [from, to].map(({ group }) => getValue(chart, other, group) ?? 0);
    return between(start, end);
  });
  return [from, to].map((point) => {
    const isBelow = isBelowZero(chart, point);
    const end = sizes.filter((size) => size < 0 === isBelow).reduce((sum, size) => sum + size, 0);
    const y = getValueAxis(chart, series)?.getUnboundedCoordAt(end) ?? 0;
    return { ...point, x: between(from.x, to.x), y };
  });
}
