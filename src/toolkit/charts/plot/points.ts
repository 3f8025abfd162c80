import type { HyvChart as Chart } from '../chart';
import { getXAxisValue } from '../rules/axes';
import { getDataItem, getSeriesItem, getValue, hasMixedFrequency } from '../rules/data';
import { hasValue } from '../rules/prepare-data';
import { findSeriesBelow, getCumulativeValue, isStacked } from '../rules/stacking';
import { getSeriesType } from '../rules/styles';
import { getValueAxis, roundCoord } from './shapes';

/** A piece of a series between missing values. */
interface Run {
  /** x and y in turn. */
  points: number[];
  /** The group of each point. */
  groups: number[];
}

interface Point {
  group: number;
  /** Along the x axis. */
  place: number;
  x: number;
  y: number;
}

export function getPointsForSeries(chart: Chart, series: number): number[][] {
  return getRuns(chart, series).map(({ points }) => points);
}

export function getRuns(chart: Chart, series: number): Run[] {
  const { xAxis } = chart;
  const yAxis = getValueAxis(chart, series);
  const length = getSeriesItem(chart, series)?.data?.length ?? 0;
  const runs: Point[][] = [[]];
  for (let group = 0; group < length; group += 1) {
    const item = getDataItem(chart, series, group) ?? null;
    const isKnown = hasValue(chart, series, group);
    const place = getXAxisValue(item, group);
    const x = isKnown && xAxis?.getCoordAt(place);
    const y = isKnown && yAxis?.getUnboundedCoordAt(getCumulativeValue(chart, series, group) ?? 0);
    if (typeof x === 'number' && typeof y === 'number') {
      runs[runs.length - 1].push({ group, place, x: roundCoord(x), y: roundCoord(y) });
    } else if (!(item === null && hasMixedFrequency(chart))) {
      // Only where a series has a date without a value is there a gap: the other dates aren't its own.
      runs.push([]);
    }
  }
  const isStack = isStacked(chart) && getSeriesType(chart, series) === 'area';
  return runs
    .filter((run) => run.length)
    .map((run) => {
      // Rows with times come in any order.
      run.sort((a, b) => a.place - b.place);
      const all = isStack
        ? run.flatMap((point, i) => [...changeSides(chart, series, run[i - 1], point), point])
        : run;
      const points: number[] = [];
      for (const { x, y } of all) {
        points.push(x, y);
      }
      return { points, groups: all.map(({ group }) => group) };
    });
}

/** Where a value in a stack goes through zero, its area goes from the end of one stack to that of the other. */
function changeSides(chart: Chart, series: number, from: Point | undefined, to: Point): Point[] {
  const isBelow = ({ group }: Point) => (getCumulativeValue(chart, series, group) ?? 0) < 0;
  if (!from || isBelow(from) === isBelow(to)) {
    return [];
  }
  const [before, after] = [from, to].map(({ group }) => Math.abs(getValue(chart, series, group) ?? 0));
  const share = before / (before + after) || 0;
  const between = (a: number, b: number) => a + share * (b - a);
  const sizes = findSeriesBelow(chart, series).map((other) => {
    const [start, end] = [from, to].map(({ group }) => getValue(chart, other, group) ?? 0);
    return between(start, end);
  });
  return [from, to].map((point) => {
    const end = sizes.filter((size) => size < 0 === isBelow(point)).reduce((sum, size) => sum + size, 0);
    const y = getValueAxis(chart, series)?.getUnboundedCoordAt(end) ?? 0;
    return { ...point, x: between(from.x, to.x), y };
  });
}
