import { HyvSelectionHandler } from '../../../toolkit';
import { findSeries, HyvChartDataItem, HyvChartDataUtils, HyvChartStyleUtils } from '../../charts';
import type { HyvChart as Chart } from '../chart';
import type { SelectionEntry, Visibility } from '../records';

const { getGroup, getItemRecord, getSeries, getSeriesItem, getValue } = HyvChartDataUtils;
const { isSeriesRendered } = HyvChartStyleUtils;
const { _isEquals: isEqual } = HyvSelectionHandler;

/** Names the slice that stands for all series that are too small for one of their own. */
export const OTHER_SLICE_SERIES_ID = '_hyvOther';

export function getSliceId(chart: Chart, series: number): HyvChartDataItem {
  return new HyvChartDataItem(
    getItemRecord(chart, series, 0)?.id,
    getSeries(chart, series),
    getGroup(chart, 0),
  );
}

export function getOtherSliceId(chart: Chart): HyvChartDataItem {
  return new HyvChartDataItem(null, OTHER_SLICE_SERIES_ID, getGroup(chart, 0));
}

/** Of the values above zero, also of series that the user has hidden. */
export function getTotalValue(chart: Chart): number {
  return sumValues(
    chart,
    findSeries(chart, () => true),
  );
}

function sumValues(chart: Chart, indices: number[]): number {
  return indices.reduce((sum, series) => sum + Math.max(getValue(chart, series, 0) ?? 0, 0), 0);
}

export function _getSeriesIndicesArrays(chart: Chart): { rendered: number[]; other: number[] } {
  const { otherThreshold, sorting } = chart.getOptions().chart;
  const threshold = otherThreshold * getTotalValue(chart);
  const read = (series: number) => getValue(chart, series, 0) ?? 0;
  const isOther = (series: number) => threshold > 0 && read(series) < threshold;
  const rendered = findSeries(chart, (series) => !isOther(series));
  if (sorting === 'on') {
    rendered.sort((a, b) => read(b) - read(a));
  }
  return { rendered, other: findSeries(chart, isOther) };
}

export function getRenderedSeriesIndices(chart: Chart): number[] {
  return _getSeriesIndicesArrays(chart).rendered;
}

function getOtherSeries(chart: Chart): number[] {
  return _getSeriesIndicesArrays(chart).other;
}

export function hasOtherSeries(chart: Chart): boolean {
  return getOtherSeries(chart).length > 0;
}

export function getOtherValue(chart: Chart): number {
  return sumValues(
    chart,
    getOtherSeries(chart).filter((series) => isSeriesRendered(chart, series)),
  );
}

export function getOtherSliceIds(chart: Chart): HyvChartDataItem[] {
  return getOtherSeries(chart).map((series) => getSliceId(chart, series));
}

export function getOtherSliceVisibility(chart: Chart): Visibility {
  return getOtherSeries(chart).some((series) => isSeriesRendered(chart, series)) ? 'visible' : 'hidden';
}

export function setOtherSliceVisibility(chart: Chart, visibility: Visibility): void {
  for (const series of getOtherSeries(chart)) {
    const item = getSeriesItem(chart, series);
    if (item) {
      item.visibility = visibility;
    }
  }
}

export function getNumVisibleSlices(chart: Chart): number {
  const own = getRenderedSeriesIndices(chart).filter((series) => isSeriesRendered(chart, series));
  return own.length + (getOtherSliceVisibility(chart) === 'visible' ? 1 : 0);
}

export function isOtherSliceSelected(chart: Chart, selection: SelectionEntry[]): boolean {
  return getOtherSliceIds(chart).every((id) => selection.some((entry) => isSliceNamed(entry, id)));
}

/** By the id of its data item, or by series and group. */
export function isSliceNamed(entry: SelectionEntry, id: HyvChartDataItem): boolean {
  return (
    ((entry.id ?? null) !== null && isEqual(entry.id, id.getId())) ||
    (isEqual(entry.series, id.getSeries()) && isEqual(entry.group, id.getGroup()))
  );
}

/** The host knows the series, not the slice that stands for them. */
export function replaceOtherSlice(chart: Chart, ids: unknown[]): unknown[] {
  return ids.flatMap((id) =>
    id instanceof HyvChartDataItem && id.getSeries() === OTHER_SLICE_SERIES_ID
      ? getOtherSliceIds(chart)
      : [id],
  );
}
