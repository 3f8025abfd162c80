import { readOptions } from '../../../toolkit';
import type { SparkOptions } from './records';

export const VERSION_1: SparkOptions = {
  type: 'line',
  animationOnDisplay: 'none',
  animationOnDataChange: 'none',
  emptyText: null,
  color: '#666699',
  firstColor: null,
  lastColor: null,
  highColor: null,
  lowColor: null,
  visualEffects: 'auto',
  axisScaledFromBaseline: 'off',
  barSpacing: 'subpixel',
  __defaultMarkerSize: 5,
};

export function calcOptions(options?: object | null): SparkOptions {
  return readOptions(options, VERSION_1);
}
