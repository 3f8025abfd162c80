import type { HyvChart as Chart } from '../chart';
import type { SeriesType } from '../records';
import { getGroupCount, getSeriesCount, getValue, hasMixedFrequency, isAssignedToY2 } from './data';
import { getSeriesType } from './styles';
import { isBar, isCombo, isDualY } from './types';
import { isSeriesRendered } from './visibility';

export function isStacked(chart: Chart): boolean {
  return chart.getOptions().chart.stack === 'on' && isDualY(chart) && !hasMixedFrequency(chart);
}

/** The positions of the series that the test picks. */
export function findSeries(chart: Chart, test: (series: number) => boolean): number[] {
  return Array.from({ length: getSeriesCount(chart) }, (_, series) => series).filter(test);
}

export function hasY2Data(chart: Chart, type?: SeriesType): boolean {
  return (
    findSeries(
      chart,
      (series) => isAssignedToY2(chart, series) && (!type || getSeriesType(chart, series) === type),
    ).length > 0
  );
}

export function hasY2BarData(chart: Chart): boolean {
  return hasY2Data(chart, 'bar');
}

export function getRenderedSeries(chart: Chart, type: SeriesType): number[] {
  return findSeries(
    chart,
    (series) => isSeriesRendered(chart, series) && getSeriesType(chart, series) === type,
  );
}

export function hasBarSeries(chart: Chart): boolean {
  return isBar(chart) || (isCombo(chart) && getRenderedSeries(chart, 'bar').length > 0);
}

/** Where the items of each series end, while the drawing stands that asked for it; apart for hidden series that count. */
const stacks = new WeakMap<Chart, Map<boolean, number[][]>>();

/** For new data, or other series that are hidden. */
export function forgetStacks(chart: Chart): void {
  stacks.set(chart, new Map());
}

/** Where an item's value ends: in a stack, on top of the series before it. */
export function getCumulativeValue(
  chart: Chart,
  series: number,
  group: number,
  includeHidden = false,
): number | null | undefined {
  if (!isStacked(chart)) {
    return getValue(chart, series, group);
  }
  const known = stacks.get(chart);
  const ends = known?.get(includeHidden) ?? stackUp(chart, includeHidden);
  known?.set(includeHidden, ends);
  return ends[series]?.[group] ?? 0;
}

/** Series stand on those of their own type and axis. */
function getStackName(chart: Chart, series: number): string {
  return `${getSeriesType(chart, series)} ${isAssignedToY2(chart, series)}`;
}

/**
 * Bars and areas below zero hang from it in a stack of their own: in one with those above zero, they would cover each
 * other. Lines tell sums.
 */
function stackUp(chart: Chart, includeHidden: boolean): number[][] {
  const stacks = new Map<string, { up: number[]; down: number[] }>();
  return findSeries(chart, () => true).map((series) => {
    const type = getSeriesType(chart, series);
    const name = getStackName(chart, series);
    const { up, down } = stacks.get(name) ?? { up: [], down: [] };
    stacks.set(name, { up, down });
    const isAdded = includeHidden || isSeriesRendered(chart, series);
    return Array.from({ length: getGroupCount(chart) }, (_, group) => {
      const value = (isAdded && getValue(chart, series, group)) || 0;
      const ends = type !== 'line' && value < 0 ? down : up;
      ends[group] = (ends[group] ?? 0) + value;
      return ends[group];
    });
  });
}

/** Those that a series stands on in its stack. */
export function findSeriesBelow(chart: Chart, series: number): number[] {
  const name = getStackName(chart, series);
  return findSeries(
    chart,
    (other) => other < series && isSeriesRendered(chart, other) && getStackName(chart, other) === name,
  );
}
