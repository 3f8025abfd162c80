import type { HyvChart as Chart } from '../chart';
import type { SeriesType } from '../records';
import { getSeriesCount, getValue, hasMixedFrequency, isAssignedToY2 } from './data';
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
  let sum = 0;
  for (let below = 0; below <= series; below += 1) {
    if (
      (includeHidden || isSeriesRendered(chart, below)) &&
      isAssignedToY2(chart, below) === isAssignedToY2(chart, series) &&
      getSeriesType(chart, below) === getSeriesType(chart, series)
    ) {
      sum += getValue(chart, below, group) ?? 0;
    }
  }
  return sum;
}
