/*
 * Supplies the legend's default options and turns its nominal gaps into scaled, whole ones.
 */
import { readOptions } from '../../../toolkit';
import type { LegendOptions } from './records';

/** The styles of texts are for drawings without a tag; a tag's texts follow the style sheets. */
export const VERSION_1: LegendOptions = {
  position: null,
  backgroundColor: null,
  borderColor: null,
  textStyle: 'font-size: 11px; color: #333333;',
  titleStyle: 'font-size: 12px; color: #003d5b;',
  titleHalign: 'start',
  hideAndShowBehavior: 'none',
  rolloverBehavior: 'none',
  scrolling: 'off',
  layout: {
    gapRatio: 1,
    outerGapWidth: 3,
    outerGapHeight: 3,
    titleGap: 3,
    markerSize: 10,
    markerGap: 5,
    rowGap: 0,
    columnGap: 8,
    sectionGap: 6,
  },
  isLayout: false,
};

export function calcOptions(options?: object | null): LegendOptions {
  return readOptions(options, VERSION_1);
}

/**
 * Rounds up, so a small ratio can't make a gap vanish: 3 at a ratio of 0.5 gives 2, and 8 at 0.1
 * gives 1. A gap of 0 stays 0.
 */
export function getGapSize({ layout }: LegendOptions, size: number): number {
  return Math.ceil(size * layout.gapRatio);
}
