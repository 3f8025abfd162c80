/*
 * Turns the z values of bubbles into marker sizes and writes these into the items themselves. The
 * range of areas is set from the room, then adjusted for the number of bubbles and for the spread
 * of z, and each z is placed within it. The same pass stores the radii in axis values, which
 * getMinMaxValue adds to the extents; they have to be cleared before a new sizing, or the old
 * radii would count in its spans.
 */
import type { HyvMarker } from '../../../toolkit';
import { readNumber } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { ItemRecord } from '../records';
import { type Extents, getMinMaxValue } from './axes';

export const _MIN_RADIUS = 5;
export const _MAX_RADIUS_PERCENT = 0.125;
export const _DEFAULT_MARKER_SIZE_PERCENT = 0.2;

interface AreaRange {
  minArea: number;
  maxArea: number;
}

interface Bubble {
  item: ItemRecord;
  z: number;
}

/** Large markers first, so that the small ones are drawn over them. */
export function sortMarkers(markers: HyvMarker[]): void {
  markers.sort((a, b) => b.getSize() - a.getSize());
}

function getBubbles(chart: Chart): Bubble[] {
  const items = (chart.getData().series ?? []).flatMap((series) => series?.data ?? []);
  return items.flatMap((item) => {
    const z = typeof item === 'object' && item ? readNumber(item.z) : undefined;
    // Hands on the item itself and no copy, so that sizes written to it reach the chart's data. A
    // z of 0 is dropped like a missing one.
    return z ? [{ item: item as ItemRecord, z }] : [];
  });
}

/** The radii of the last drawing would widen the axes of the next one. */
export function forgetBubbleSizes(chart: Chart): void {
  for (const { item } of getBubbles(chart)) {
    item._xAxisRadius = 0;
    item._yAxisRadius = 0;
  }
}

/** Gives each bubble its size for a place of this width and height, and the axes the room that it takes. */
export function calcBubbleSizes(chart: Chart, width: number, height: number): void {
  const bubbles = getBubbles(chart);
  const { axisMaxSize } = chart.getOptions().layout;
  const plotWidth = (1 - axisMaxSize) * width;
  const plotHeight = (1 - axisMaxSize) * height;
  const series = chart.getData().series ?? [];
  const isAlone = series.length === 1 && series[0]?.data?.length === 1;
  // Without values, or with nothing but zeros, the span is 0. A lone item then gets a span of 100,
  // so that its radius still makes room on the axis.
  const xSpan = getSpan(getMinMaxValue(chart, 'x')) || (isAlone ? 100 : 0);
  const ySpan = getSpan(getMinMaxValue(chart, 'y')) || (isAlone ? 100 : 0);
  const { minValue, maxValue } = getMinMaxValue(chart, 'z');
  // In a place of 400 by 300 the radii run from 5 to 0.125 * 300 = 37.5.
  let areas: AreaRange = {
    minArea: Math.PI * _MIN_RADIUS ** 2,
    maxArea: Math.PI * (_MAX_RADIUS_PERCENT * Math.min(width, height)) ** 2,
  };
  areas = _adjustBubbleSizeRangeForCount(chart, areas.minArea, areas.maxArea, minValue, maxValue);
  areas = _adjustBubbleSizeRangeForDataRange(chart, areas.minArea, areas.maxArea, minValue, maxValue);
  for (const { item, z } of bubbles) {
    // Where all z are alike there is nothing to divide by, and each bubble gets the greatest area.
    const place = maxValue > minValue ? (z - minValue) / (maxValue - minValue) : 1;
    const area = areas.minArea + place * (areas.maxArea - areas.minArea);
    // The area grows evenly with z, not the diameter: halfway between 100π and 400π lies 250π,
    // which gives a size of about 31.6.
    const size = isAlone
      ? _DEFAULT_MARKER_SIZE_PERCENT * Math.min(plotWidth, plotHeight)
      : 2 * Math.sqrt(Math.max(area, 0) / Math.PI);
    item.markerSize = size;
    // Turns half the size from pixels into axis values: a size of 40 on a plot 400 wide with a
    // span of 100 takes 5 on either side.
    item._xAxisRadius = plotWidth > 0 ? (0.5 * size * xSpan) / plotWidth : 0;
    item._yAxisRadius = plotHeight > 0 ? (0.5 * size * ySpan) / plotHeight : 0;
  }
}

/** With zero, which bubble axes run from. */
function getSpan({ minValue, maxValue }: Extents): number {
  // Values from 20 to 50 span 50, and values from -10 to 30 span 40.
  return Math.max(0, maxValue) - Math.min(0, minValue);
}

/** Many bubbles must be smaller to leave each other in sight, and few may be larger. */
export function _adjustBubbleSizeRangeForCount(
  chart: Chart,
  minArea: number,
  maxArea: number,
  minZ: number,
  maxZ: number,
): AreaRange {
  const bubbles = getBubbles(chart);
  const count = bubbles.length;
  const mean = bubbles.reduce((sum, { z }) => sum + z, 0) / count;
  const place = (mean - minZ) / (maxZ - minZ);
  // No bubbles, or none that differ in z, make this a division by zero, and the areas stay as they
  // are.
  if (!Number.isFinite(place)) {
    return { minArea, maxArea };
  }
  // The nearer the mean is to the greatest z, the more large bubbles there are, and the sooner
  // they shrink: halfway, from 30 bubbles on and fully at 105.
  const few = 15 + Math.floor(30 * (1 - place));
  const many = 30 + Math.floor(150 * (1 - place));
  let greatest = maxArea;
  if (count >= many) {
    greatest = minArea + 0.15 * (maxArea - minArea);
  } else if (count >= few) {
    // Falls evenly from the full range at the lower limit to 15% of it at the upper one, where it
    // meets the branch above without a jump.
    greatest -= (0.85 / (many - few)) * (count - few) * (maxArea - minArea);
  }
  const fewest = 5 + Math.floor(15 * (1 - place));
  const enough = 30 + Math.floor(70 * (1 - place));
  let growth = 0;
  if (count < fewest) {
    growth = 0.005;
  } else if (count < enough) {
    // The smallest area grows by up to 0.5% of the range, and this fades to nothing as the count
    // nears its limit.
    growth = 0.005 - (0.005 / (enough - fewest)) * (count - fewest);
  }
  return { minArea: minArea + growth * (greatest - minArea), maxArea: greatest };
}

/** Areas never differ more than the values that they stand for. */
export function _adjustBubbleSizeRangeForDataRange(
  _chart: Chart,
  minArea: number,
  maxArea: number,
  minZ: number,
  maxZ: number,
): AreaRange {
  if (maxZ === minZ) {
    return { minArea: maxArea, maxArea };
  }
  let ratio = maxArea / minArea;
  if (minZ > 0) {
    // With z from 10 to 20 the ratio is at most 2, so a greatest area of 400 leaves the smallest
    // at 200 or more. A range that touches or crosses zero has no such ratio and keeps that of the
    // areas.
    ratio = Math.min(ratio, maxZ / minZ);
  } else if (maxZ < 0) {
    ratio = Math.min(ratio, minZ / maxZ);
  }
  return { minArea: Math.max(minArea, maxArea / ratio), maxArea };
}
