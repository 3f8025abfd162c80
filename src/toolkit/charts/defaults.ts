import { HyvJSONUtils, readOptions } from '../../toolkit';
import { HyvAxisDefaults } from '../axis';
import type { HyvChart } from './chart';
import type { ChartOptions } from './records';
import { standardStyle } from './standards.data';

const { scaledFromBaseline, timeRangeMode } = HyvAxisDefaults.VERSION_1;
const axis = {
  minValue: null,
  maxValue: null,
  majorIncrement: null,
  minorIncrement: null,
  scaledFromBaseline,
  layout: { gapRatio: 1 },
};

/** The styles of texts are for drawings without a tag; a tag's texts follow the style sheets. */
export const VERSION_1 = HyvJSONUtils.merge(standardStyle, {
  chart: {
    type: 'bar',
    stack: 'off',
    backgroundColor: null,
    dataSelection: 'none',
    hideAndShowBehavior: 'none',
    rolloverBehavior: 'none',
    sorting: 'off',
    otherThreshold: 0,
    __sparkBarSpacing: 'subpixel',
    __spark: false,
    dataCursor: 'auto',
    dataCursorBehavior: 'auto',
  },
  title: { style: 'font-size: 12px; color: #003d5b; font-weight: bold', hAlign: 'start' },
  subtitle: { style: 'font-size: 12px; color: #003d5b;' },
  footnote: { style: 'font-size: 10px; color: #333333;', hAlign: 'start' },
  xAxis: { ...axis, timeRangeMode },
  yAxis: axis,
  y2Axis: { ...axis, alignTickMarks: true },
  plotArea: { backgroundColor: null },
  legend: { rendered: true, layout: { gapRatio: 1 } },
  styleDefaults: {
    shapes: ['square', 'circle', 'diamond', 'plus', 'triangleDown', 'triangleUp'],
    threeDEffect: 'off',
    borderColor: null,
    groupTooltipType: 'auto',
    seriesTooltipType: 'auto',
    valueTooltipType: 'auto',
    pieLabelStyle: 'font-size: 11px; color: #003d5b; font-weight: bold',
    sliceLabel: { style: 'font-size: 11px; color: #333333;' },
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
}) as ChartOptions;

export function calcOptions(options?: object | null): ChartOptions {
  return readOptions(options, VERSION_1);
}

export function _getDefaults(): ChartOptions {
  return HyvJSONUtils.clone(VERSION_1);
}

/** Small charts have small gaps. */
export function getGapSize(chart: HyvChart, size: number): number {
  return Math.ceil(size * chart.getGapRatio());
}
