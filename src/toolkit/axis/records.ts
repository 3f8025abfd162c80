import type { Converter } from '../plain-values';

/** What an axis is given: how it is to look, and what it is to show. */

export interface TickLabelOptions {
  style?: string;
  rotation?: string;
  rendered?: boolean;
  converter?: Partial<Converter> | null;
  scaling?: string | null;
  autoPrecision?: string | null;
}

export interface AxisLineOptions {
  lineColor?: string;
  lineWidth?: number;
  rendered?: boolean | null;
}

/** Gauges name only a few of them. */
export interface AxisOptions {
  position?: string | null;
  /** Who draws with the toolkit itself may bring these numbers as texts. */
  minValue?: number | string | null;
  maxValue?: number | string | null;
  majorIncrement?: number | string | null;
  minorIncrement?: number | string | null;
  scaledFromBaseline?: string;
  timeRangeMode?: string;
  titleStyle?: string;
  tickLabel?: TickLabelOptions;
  majorTick?: AxisLineOptions;
  minorTick?: AxisLineOptions;
  axisLine?: AxisLineOptions;
  startGroupOffset?: number;
  endGroupOffset?: number;
  layout?: {
    gapRatio?: number;
    titleGap?: number;
    verticalAxisGap?: number;
    horizontalAxisGap?: number;
    /** As far as labels may hang over the ends of a horizontal axis. */
    endRoom?: { left: number; right: number };
  };
  isLayout?: boolean;
  /** The increments come from another axis, whose ticks this one shares, and not from the page. */
  hasSharedTicks?: boolean;
}

export type AxisGroup = string | number | { name?: string | null };

export interface AxisData {
  title?: string | null;
  groups?: AxisGroup[] | null;
  timeAxisType?: string | null;
  minDataValue?: number | string | null;
  maxDataValue?: number | string | null;
}
