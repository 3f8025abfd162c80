/*
 * Works out how wide the bars of a group are and how far from its middle they start. The width
 * comes first, and the offsets are then taken from it. Width and offsets must agree on whether
 * bars are stacked, or they would overlap or leave the middle.
 */
import { isLocaleR2L } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { HyvChartAxis } from '../chart-axis';
import { hasMixedFrequency } from './data';
import { hasY2BarData, isStacked } from './stacking';

export function getBarSpacing(chart: Chart): string {
  return chart.getOptions().chart.__sparkBarSpacing;
}

export function getBarWidth(chart: Chart, count: number, xAxis: HyvChartAxis): number {
  const { barGroupGap, maxBarWidth } = chart.getOptions().__layout;
  const groupWidth = xAxis.getGroupWidth();
  const gap = barGroupGap * groupWidth;
  if (getBarSpacing(chart) === 'pixel') {
    // A group 10.6 wide with a gap share of 0.1 gives a gap of 1.06, cut to 1 on either side, and
    // so a bar of 8.
    return Math.max(Math.floor(groupWidth - 2 * Math.floor(gap)), 1);
  }
  const room = groupWidth - gap;
  const besides = isStacked(chart) ? (hasY2BarData(chart) ? 2 : 1) : count;
  // With a group of 100, a gap share of 0.2 and 4 bars side by side, each gets 80 / 4 = 20, unless
  // maxBarWidth is below 0.25.
  return Math.min(room / besides, maxBarWidth * room);
}

/** From the middle of a group to the edge of its first bar. */
export function getBarOffset(chart: Chart, barWidth: number, count: number): number {
  if (!isStacked(chart) && !hasMixedFrequency(chart)) {
    return (-barWidth * count) / 2;
  }
  if (!hasY2BarData(chart)) {
    return -barWidth / 2;
  }
  // The two stacks meet at the middle of the group.
  return isLocaleR2L() ? 0 : -barWidth;
}

/** Stacks of the second axis stand beside those of the first. */
export function getY2BarOffset(chart: Chart, barWidth: number): number {
  if (!isStacked(chart)) {
    return 0;
  }
  return isLocaleR2L() ? -barWidth : barWidth;
}
