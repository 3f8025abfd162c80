import { HyvArrayUtils, readNumber } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { ChartData, DataItem } from '../records';
import { getGroupLabel, getSeries, getSeriesCount, getValue, hasTimeAxis } from './data';
import { findSeries } from './stacking';
import { getText } from './texts';
import { isArea, isCombo, isLine, isSpark } from './types';

/** A line needs two points. */
export function hasData(chart: Chart): boolean {
  const least = isLine(chart) || isArea(chart) || isCombo(chart) ? 2 : 1;
  return (chart.getData().series ?? []).some((series) => (series?.data?.length ?? 0) >= least);
}

export function hasValue(chart: Chart, series: number, group: number): boolean {
  return (getValue(chart, series, group) ?? null) !== null;
}

/** A value that no line can lead to is still worth a marker, unless all is as small as a word. */
export function isWorthDrawing(chart: Chart): boolean {
  const isFirstKnown = (series: number) => hasValue(chart, series, 0);
  return hasData(chart) || (!isSpark(chart) && findSeries(chart, isFirstKnown).length > 0);
}

/** Completes the chart's own copy of new data. */
export function processDataObject(chart: Chart): void {
  if (!isWorthDrawing(chart)) {
    return;
  }
  const data = chart.getData();
  const styles = chart.getSeriesStyleArray();
  for (let series = 0; series < getSeriesCount(chart); series += 1) {
    const id = getSeries(chart, series);
    if (id !== null && HyvArrayUtils.indexOf(styles, id) < 0) {
      styles.push(id);
    }
  }
  const length = Math.max(...(data.series ?? []).map((series) => series?.data?.length ?? 0));
  data.groups ??= [];
  while (data.groups.length < length) {
    data.groups.push(getText(chart, 'DEFAULT_GROUP_NAME', data.groups.length + 1));
  }
  if (hasTimeAxis(chart)) {
    placeInTime(chart, data);
  }
}

/** Items without a time take that of their group; without any time, the groups stand side by side. */
function placeInTime(chart: Chart, data: ChartData): void {
  let hasTimes = false;
  for (const series of data.series ?? []) {
    series?.data?.forEach((item: DataItem | undefined, group, items) => {
      const record = typeof item === 'object' ? item : { y: item };
      if (record) {
        const time = readNumber(record.x) ?? readNumber(getGroupLabel(chart, group));
        if (time !== undefined) {
          hasTimes = true;
          items[group] = { ...record, x: time };
        }
      }
    });
  }
  if (!hasTimes) {
    data.timeAxisType = 'disabled';
  }
}
