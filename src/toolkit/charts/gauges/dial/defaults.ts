import { mergeOptions } from '../defaults';
import type { GaugeOptions } from '../records';

/** One file of a picture that comes in several sizes. */
export interface DialImage {
  source: string;
  width: number;
  height: number;
  /** The face is for pages that read from the right. */
  bidi?: boolean;
}

/** The dial's face. All places and lengths are in pixels of its first image. */
export interface DialBackground {
  images?: DialImage[] | null;
  /** What the needle turns about; the middle where it isn't given. */
  anchorX?: number | null;
  anchorY?: number | null;
  /** Where the minimum stands, in degrees counter-clockwise from 3 o'clock. */
  startAngle: number;
  /** From there clockwise to the maximum. */
  angleExtent: number;
  /** As a part of half the face's smaller side. */
  indicatorLength: number;
  /** Both are there where the dial writes the numbers of its scale itself. */
  radius?: number | null;
  majorTickCount?: number | null;
  metricLabelBounds?: { x: number; y: number; width: number; height: number } | null;
}

/** The needle, which points up; it turns about the middle of its lower edge if nothing else is given. */
export interface DialIndicator {
  images?: DialImage[] | null;
  anchorX?: number | null;
  anchorY?: number | null;
}

export interface DialOptions extends GaugeOptions {
  background: DialBackground;
  indicator: DialIndicator;
}

export const VERSION_1 = {
  background: { startAngle: 180, angleExtent: 180, indicatorLength: 0.7 },
  indicator: {},
};

export function calcOptions(options?: object | null): DialOptions {
  return mergeOptions(options, VERSION_1);
}
