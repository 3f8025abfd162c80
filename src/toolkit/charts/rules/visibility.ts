import type { HyvChart as Chart } from '../chart';
import type { Visibility } from '../records';
import { getItemRecord, getSeriesItem } from './data';

export function getVisibility(chart: Chart, series: number): Visibility {
  return getSeriesItem(chart, series)?.visibility || 'visible';
}

export function isSeriesRendered(chart: Chart, series: number): boolean {
  return getVisibility(chart, series) !== 'hidden';
}

/** The categories of single items that the user has hidden. */
export function getHiddenCategories(chart: Chart): string[] {
  const data = chart.getData();
  data._hiddenCategories ??= [];
  return data._hiddenCategories;
}

export function isDataItemRendered(chart: Chart, series: number, group: number): boolean {
  if (!isSeriesRendered(chart, series)) {
    return false;
  }
  const hidden = getHiddenCategories(chart);
  return !hidden.length || !getItemRecord(chart, series, group)?.categories?.some((c) => hidden.includes(c));
}
