import type { ChartData, ReferenceObject } from '../records';

/** Pages may bring numbers as texts. */
export type SparkValue = number | string | null;

export interface SparkItem {
  value?: SparkValue;
  date?: number | string | Date | null;
  /** Where a floating bar starts. */
  floatValue?: SparkValue;
  color?: string | null;
  markerDisplayed?: boolean | string | null;
}

export interface SparkData {
  items?: (SparkItem | SparkValue)[] | null;
  referenceObjects?: ReferenceObject[] | null;
  timeAxisType?: ChartData['timeAxisType'];
  tooltip?: string | null;
}

/** The chart's own copy. */
export interface SparkRecords extends Omit<SparkData, 'items'> {
  items?: SparkItem[] | null;
}

export interface SparkOptions {
  type: 'line' | 'area' | 'bar' | 'floatingBar';
  animationOnDisplay: string;
  animationOnDataChange: string;
  animationDuration?: number | null;
  emptyText: string | null;
  color: string;
  firstColor: string | null;
  lastColor: string | null;
  highColor: string | null;
  lowColor: string | null;
  visualEffects: string;
  axisScaledFromBaseline: string;
  barSpacing: string;
  __defaultMarkerSize: number;
}
