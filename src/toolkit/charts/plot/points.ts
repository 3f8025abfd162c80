import type { HyvChart as Chart } from '../chart';
import { getXAxisValue } from '../rules/axes';
import { getDataItem, getSeriesItem, hasMixedFrequency } from '../rules/data';
import { hasValue } from '../rules/prepare-data';
import { getCumulativeValue } from '../rules/stacking';
import { getValueAxis, roundCoord } from './shapes';

/** A piece of a series between missing values. */
interface Run {
  /** x and y in turn. */
  points: number[];
  /** The group of each point. */
  groups: number[];
}

export function getPointsForSeries(chart: Chart, series: number): number[][] {
  return getRuns(chart, series).map(({ points }) => points);
}

export function getRuns(chart: Chart, series: number): Run[] {
  const { xAxis } = chart;
  const yAxis = getValueAxis(chart, series);
  const length = getSeriesItem(chart, series)?.data?.length ?? 0;
  const runs: Run[] = [];
  let run: Run = { points: [], groups: [] };
  for (let group = 0; group < length; group += 1) {
    const item = getDataItem(chart, series, group) ?? null;
    const isKnown = hasValue(chart, series, group);
    const x = isKnown && xAxis?.getCoordAt(getXAxisValue(item, group));
    const y = isKnown && yAxis?.getUnboundedCoordAt(getCumulativeValue(chart, series, group) ?? 0);
    if (typeof x === 'number' && typeof y === 'number') {
      run.points.push(roundCoord(x), roundCoord(y));
      run.groups.push(group);
    } else if (run.groups.length && !(item === null && hasMixedFrequency(chart))) {
      // Only where a series has a date without a value is there a gap: the other dates aren't its own.
      runs.push(run);
      run = { points: [], groups: [] };
    }
  }
  return run.groups.length ? [...runs, run] : runs;
}
