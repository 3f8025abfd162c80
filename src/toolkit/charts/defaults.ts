import { HyvJSONUtils } from '../../toolkit';
import type { HyvChart } from './chart';
import type { ChartOptions } from './records';

const axis = {
  minValue: null,
  maxValue: null,
  majorIncrement: null,
  minorIncrement: null,
  scaledFromBaseline: 'on',
} as const;

export const VERSION_1: ChartOptions = {
  chart: {
    type: 'bar',
    stack: 'off',
    backgroundColor: null,
    emptyText: null,
    dataSelection: 'none',
    hideAndShowBehavior: 'none',
    rolloverBehavior: 'none',
    sorting: 'off',
    otherThreshold: 0,
    animationOnDataChange: 'none',
    animationOnDisplay: 'none',
    __sparkBarSpacing: 'subpixel',
    __spark: false,
    dataCursor: 'auto',
    dataCursorBehavior: 'auto',
  },
  title: { style: 'font-size: 12px; color: #003d5b; font-weight: bold', hAlign: 'start' },
  subtitle: { style: 'font-size: 12px; color: #003d5b;' },
  footnote: { style: 'font-size: 10px; color: #333333;', hAlign: 'start' },
  titleSeparator: { upperColor: '#74779A', lowerColor: '#FFFFFF', rendered: false },
  xAxis: {
    ...axis,
    timeRangeMode: 'explicit',
    layout: { gapRatio: 1 },
  },
  yAxis: {
    ...axis,
    layout: { gapRatio: 1 },
  },
  y2Axis: {
    ...axis,
    alignTickMarks: true,
    layout: { gapRatio: 1 },
  },
  plotArea: { backgroundColor: null },
  legend: { position: 'auto', rendered: true, layout: { gapRatio: 1 } },
  styleDefaults: {
    colors: [
      '#003366',
      '#CC3300',
      '#666699',
      '#006666',
      '#FF9900',
      '#993366',
      '#99CC33',
      '#624390',
      '#669933',
      '#FFCC33',
      '#006699',
      '#EBEA79',
    ],
    shapes: ['square', 'circle', 'diamond', 'plus', 'triangleDown', 'triangleUp'],
    seriesEffect: 'gradient',
    threeDEffect: 'off',
    borderColor: null,
    groupTooltipType: 'auto',
    seriesTooltipType: 'auto',
    valueTooltipType: 'auto',
    animationDuration: 1000,
    animationIndicators: 'all',
    animationUpColor: '#0099FF',
    animationDownColor: '#FF3300',
    lineWidth: 3,
    lineStyle: 'solid',
    markerDisplayed: false,
    markerColor: null,
    markerShape: 'auto',
    markerSize: 8,
    pieFeelerColor: '#BAC5D6',
    pieLabelStyle: 'font-size: 11px; color: #003d5b; font-weight: bold',
    sliceLabel: { position: 'outside', style: 'font-size: 11px; color: #333333;', textType: 'percent' },
    otherColor: '#4b4b4b',
  },
  layout: {
    gapRatio: null,
    outerGapWidth: 10,
    outerGapHeight: 8,
    titleSubtitleGapWidth: 14,
    titleSeparatorGap: 6,
    titlePlotAreaGap: 10,
    footnoteGap: 7,
    legendMaxSize: 0.3,
    legendGap: 10,
    axisMaxSize: 0.33,
    tickLabelGapHeight: 5,
    tickLabelGapWidth: 7,
  },
  __layout: { maxBarWidth: 0.5, barGroupGap: 0.25 },
};

export function calcOptions(options?: object | null): ChartOptions {
  return HyvJSONUtils.merge(options, VERSION_1);
}

export function _getDefaults(): ChartOptions {
  return HyvJSONUtils.clone(VERSION_1);
}

/** Small charts have small gaps. */
export function getGapSize(chart: HyvChart, size: number): number {
  return Math.ceil(size * chart.getGapRatio());
}
