import { readOptions } from '../../toolkit';
import type { AxisOptions } from './records';

/** The styles of texts are for drawings without a tag; a tag's texts follow the style sheets. */
export const VERSION_1: AxisOptions = {
  position: null,
  minValue: null,
  maxValue: null,
  majorIncrement: null,
  minorIncrement: null,
  scaledFromBaseline: 'on',
  timeRangeMode: 'explicit',
  titleStyle: 'font-size: 11px; color: #737373;',
  tickLabel: { style: 'font-size: 11px; color: #333333;', rotation: 'auto', rendered: true },
  majorTick: { lineColor: 'rgba(138,141,172,0.4)', lineWidth: 1, rendered: null },
  minorTick: { lineColor: 'rgba(138,141,172,0.20)', lineWidth: 1, rendered: false },
  axisLine: { lineColor: '#8A8DAC', lineWidth: 1, rendered: true },
  startGroupOffset: 0,
  endGroupOffset: 0,
  layout: {
    gapRatio: 1,
    titleGap: 9,
    verticalAxisGap: 2,
    horizontalAxisGap: 2,
    endRoom: { left: 24, right: 24 },
  },
  isLayout: false,
};

export function calcOptions(options?: object | null): AxisOptions {
  return readOptions(options, VERSION_1);
}

/** Small drawings have small gaps. */
export function getGapSize(options: AxisOptions, size: number): number {
  return Math.ceil(size * (options.layout?.gapRatio ?? 1));
}
