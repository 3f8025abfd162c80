import { readFlag } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { SeriesType } from '../records';
import { getItemRecord, getSeries, getSeriesItem, getSeriesStyleIndex } from './data';
import { isArea, isBar, isBubble, isCombo, isLine, isScatter } from './types';

export const _SERIES_TYPE_RAMP: SeriesType[] = ['bar', 'line', 'area'];

/** Each series takes the next entry of a ramp, and keeps it. */
function takeFromRamp<Entry>(chart: Chart, series: number, ramp: Entry[]): Entry {
  return ramp[Math.max(getSeriesStyleIndex(chart, getSeries(chart, series)), 0) % ramp.length];
}

/** How a series of a combined chart is drawn. */
export function getSeriesType(chart: Chart, series: number): SeriesType {
  if (isCombo(chart)) {
    const type = getSeriesItem(chart, series)?.type;
    return type && type !== 'auto' ? type : takeFromRamp(chart, series, _SERIES_TYPE_RAMP);
  }
  if (isBar(chart)) {
    return 'bar';
  }
  if (isLine(chart)) {
    return 'line';
  }
  return isArea(chart) ? 'area' : 'auto';
}

export function getSeriesEffect(chart: Chart): string {
  return chart.getOptions().styleDefaults.seriesEffect;
}

export function getColor(chart: Chart, series: number, group?: number): string {
  return (
    getItemRecord(chart, series, group)?.color ||
    getSeriesItem(chart, series)?.color ||
    takeFromRamp(chart, series, chart.getOptions().styleDefaults.colors)
  );
}

export function getBorderColor(chart: Chart, series: number, group?: number): string | null {
  return (
    getItemRecord(chart, series, group)?.borderColor ||
    getSeriesItem(chart, series)?.borderColor ||
    chart.getOptions().styleDefaults.borderColor
  );
}

export function getMarkerColor(chart: Chart, series: number, group?: number): string {
  return (
    getItemRecord(chart, series, group)?.color ||
    getSeriesItem(chart, series)?.markerColor ||
    chart.getOptions().styleDefaults.markerColor ||
    getColor(chart, series, group)
  );
}

export function getMarkerShape(chart: Chart, series: number, group?: number): string {
  const { markerShape, shapes } = chart.getOptions().styleDefaults;
  const shape =
    getItemRecord(chart, series, group)?.markerShape ||
    getSeriesItem(chart, series)?.markerShape ||
    markerShape;
  if (shape !== 'auto') {
    return shape;
  }
  return isBubble(chart) ? 'circle' : takeFromRamp(chart, series, shapes);
}

export function getMarkerSize(chart: Chart, series: number, group?: number): number {
  const size =
    getItemRecord(chart, series, group)?.markerSize ||
    getSeriesItem(chart, series)?.markerSize ||
    chart.getOptions().styleDefaults.markerSize;
  return Number(size) || 0;
}

export function getMarkerDisplayed(chart: Chart, series: number, group?: number): boolean {
  return (
    isScatter(chart) ||
    isBubble(chart) ||
    readFlag(
      getItemRecord(chart, series, group)?.markerDisplayed ??
        getSeriesItem(chart, series)?.markerDisplayed ??
        chart.getOptions().styleDefaults.markerDisplayed,
    )
  );
}

export function getLineWidth(chart: Chart, series: number): number {
  return getSeriesItem(chart, series)?.lineWidth || chart.getOptions().styleDefaults.lineWidth;
}

export function getLineStyle(chart: Chart, series: number): string {
  return getSeriesItem(chart, series)?.lineStyle || chart.getOptions().styleDefaults.lineStyle;
}

export function getPieSliceExplode(chart: Chart, series: number): number {
  return getSeriesItem(chart, series)?.pieSliceExplode || 0;
}

export function getAnimationOnDisplay(chart: Chart): string {
  return chart.getOptions().chart.animationOnDisplay;
}

export function getAnimationOnDataChange(chart: Chart): string {
  return chart.getOptions().chart.animationOnDataChange;
}

/** In seconds. */
export function getAnimationDuration(chart: Chart): number {
  return chart.getOptions().styleDefaults.animationDuration / 1000;
}

export function getAnimationIndicators(chart: Chart): string {
  return chart.getOptions().styleDefaults.animationIndicators;
}

export function getAnimationUpColor(chart: Chart): string {
  return chart.getOptions().styleDefaults.animationUpColor;
}

export function getAnimationDownColor(chart: Chart): string {
  return chart.getOptions().styleDefaults.animationDownColor;
}
