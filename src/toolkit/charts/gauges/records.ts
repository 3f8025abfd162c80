import type { Converter } from '../../plain-values';

/** How numbers are written. */
export interface LabelOptions {
  /** Exactly false hides tick labels; a value is written only when it is true. */
  rendered?: boolean | null;
  labelStyle?: string | null;
  scaling?: string | null;
  autoPrecision?: string | null;
  converter?: Partial<Converter> | null;
}

/** What all gauges have in common. */
export interface GaugeOptions {
  color: string;
  borderColor?: string | null;
  visualEffects: string;
  emptyText?: string | null;
  animationOnDataChange?: string | null;
  animationOnDisplay?: string | null;
  /** In milliseconds. */
  animationDuration: number;
  /** Only the boolean false lets the user change the value. */
  readOnly: boolean | string;
  metricLabel: LabelOptions;
  tickLabel?: LabelOptions | null;
  __layout: { outerGap: number; labelGap: number };
}

export interface Threshold {
  /** The greatest value of its range. */
  maxValue?: number | null;
  color?: string | null;
  borderColor?: string | null;
}

export interface ReferenceObject {
  value?: number | null;
  color?: string | null;
}

/** The gauge's own copy of its data, with numbers where the page may have given texts. */
export interface GaugeData {
  value: number | null;
  minValue: number;
  maxValue: number;
  /** In the order of their values. */
  thresholds: Threshold[];
  referenceObjects: ReferenceObject[];
  shortDesc?: string | null;
  tooltip?: string | null;
  /** The part of the room that a lamp takes. */
  size?: number | null;
  rotation?: number | null;
  /** The user has set this value. */
  changed?: boolean | null;
}
