import type { HyvChart as Chart } from '../chart';
import type { Visibility } from '../records';
import { getGroupCount, getItemRecord, getSeriesCount, getSeriesIndex, getSeriesItem } from './data';
import { getPieUtils } from './pie';
import { findSeries } from './stacking';
import { isBubble, isPie, isScatter } from './types';
import { getHiddenCategories, getVisibility, isDataItemRendered } from './visibility';

export function getHideAndShowBehavior(chart: Chart): string {
  return chart.getOptions().chart.hideAndShowBehavior;
}

export function getRolloverBehavior(chart: Chart): string {
  return chart.getOptions().chart.rolloverBehavior;
}

export function getLegendScrolling(chart: Chart): string | undefined {
  return chart.getOptions().legend.scrolling;
}

/** Hides or shows a series or a category of items; answers whether anything has changed. */
export function setVisibility(chart: Chart, category: string, visibility: Visibility): boolean {
  const pie = getPieUtils(chart);
  if (category === pie?.OTHER_SLICE_SERIES_ID && pie.getOtherSliceVisibility(chart) !== visibility) {
    if (visibility === 'hidden' && pie.getNumVisibleSlices(chart) <= 1) {
      return false;
    }
    pie.setOtherSliceVisibility(chart, visibility);
    return true;
  }
  const series = getSeriesItem(chart, getSeriesIndex(chart, category));
  if (series && series.visibility !== visibility) {
    const isLast = visibility === 'hidden' && _getNumVisibleSeries(chart) <= 1;
    if (isLast && (getHideAndShowBehavior(chart) === 'withRescale' || isPie(chart))) {
      return false;
    }
    series.visibility = visibility;
    showInSections(chart, category, visibility);
    return true;
  }
  return (isScatter(chart) || isBubble(chart)) && setCategoryVisibility(chart, category, visibility);
}

function setCategoryVisibility(chart: Chart, category: string, visibility: Visibility): boolean {
  const hidden = getHiddenCategories(chart);
  if (visibility === 'visible') {
    const index = hidden.indexOf(category);
    if (index >= 0) {
      hidden.splice(index, 1);
    }
  } else {
    const isRescaled = getHideAndShowBehavior(chart) === 'withRescale';
    if (isRescaled && !_getNumVisibleDataItems(chart, category)) {
      return false;
    }
    hidden.push(category);
  }
  showInSections(chart, category, visibility);
  return true;
}

/** What the page adds to the legend may stand for a series or a category. */
function showInSections(chart: Chart, category: string, visibility: Visibility): void {
  for (const section of chart.getData().legend?.sections ?? []) {
    for (const item of section.items ?? []) {
      if (String(item.id) === category) {
        item.visibility = visibility;
      }
    }
  }
}

export function _getNumVisibleSeries(chart: Chart): number {
  return findSeries(chart, (series) => getVisibility(chart, series) === 'visible').length;
}

/** How many items would stay in sight without a category. */
export function _getNumVisibleDataItems(chart: Chart, category: string): number {
  let count = 0;
  for (let series = 0; series < getSeriesCount(chart); series += 1) {
    for (let group = 0; group < getGroupCount(chart); group += 1) {
      const belongs = getItemRecord(chart, series, group)?.categories?.includes(category);
      count += !belongs && isDataItemRendered(chart, series, group) ? 1 : 0;
    }
  }
  return count;
}
