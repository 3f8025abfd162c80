/*
 * Tells on which side each axis stands and which values it has to cover. The extents come from a
 * walk over the items of the series that belong to the axis, with cumulative values for the value
 * axes and the items' own numbers for x and z. Bubbles widen the extents by the radii stored in
 * their items, so the result depends on whether those were set or cleared beforehand.
 */
import { getReadingSide, readNumber } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { DataItem } from '../records';
import { getDataItem, getItemRecord, getSeriesItem, hasMixedFrequency, isAssignedToY2 } from './data';
import { findSeries, getCumulativeValue, hasBarSeries } from './stacking';
import { isBubble, isDualY, isHorizontal } from './types';
import { isDataItemRendered } from './visibility';

/** Half a group stays free at each end, so that the outer bars have their room. */
export const _BAR_AXIS_OFFSET = 0.5;

export type AxisName = 'x' | 'y' | 'y2' | 'z';

export interface Extents {
  minValue: number;
  maxValue: number;
}

/**
 * In horizontal charts the axes change places: this one goes to the side, and the value axes go to
 * the bottom and the top.
 */
export function getXAxisPosition(chart: Chart): string {
  return isHorizontal(chart) ? getReadingSide(false) : 'bottom';
}

export function getYAxisPosition(chart: Chart): string {
  return isHorizontal(chart) ? 'bottom' : getReadingSide(false);
}

export function getY2AxisPosition(chart: Chart): string {
  return isHorizontal(chart) ? 'top' : getReadingSide(true);
}

export function hasGroupAxis(chart: Chart): boolean {
  return isDualY(chart);
}

export function getGroupAxisOffset(chart: Chart): number {
  return hasBarSeries(chart) ? _BAR_AXIS_OFFSET : 0;
}

export function getXAxisValue(item: DataItem | undefined, group: number): number {
  // An x of 0 is kept, as only a missing one gives way to the index: at group 3, an item with x 0
  // stands at 0, and a bare number stands at 3.
  return (typeof item === 'object' && item ? readNumber(item.x) : undefined) ?? group;
}

/** The least and the greatest value along an axis; infinite where there is none. */
export function getMinMaxValue(chart: Chart, axis: AxisName): Extents {
  const includeHidden = chart.getOptions().chart.hideAndShowBehavior === 'withoutRescale';
  // Starting from the wrong ends lets the first value replace both. Without any value the least
  // stays above the greatest, which callers must be ready for.
  const extents = { minValue: Number.POSITIVE_INFINITY, maxValue: Number.NEGATIVE_INFINITY };
  const isValueAxis = axis === 'y' || axis === 'y2';
  // The x and z axes take in the series of both value axes; y and y2 count only their own.
  const counted = findSeries(
    chart,
    (series) => !isValueAxis || isAssignedToY2(chart, series) === (axis === 'y2'),
  );
  for (const series of counted) {
    const length = getSeriesItem(chart, series)?.data?.length ?? 0;
    for (let group = 0; group < length; group += 1) {
      if (includeHidden || isDataItemRendered(chart, series, group)) {
        // The flag goes along, so that the cumulative values count hidden series by the same rule
        // as this loop.
        const value = getAxisValue(chart, axis, series, group, includeHidden);
        if (value !== undefined) {
          const radius = getRadius(chart, axis, series, group);
          // A bubble at 30 with a radius of 5 stretches the extents to 25 and 35.
          extents.minValue = Math.min(extents.minValue, value - radius);
          extents.maxValue = Math.max(extents.maxValue, value + radius);
        }
      }
    }
  }
  return extents;
}

function getAxisValue(
  chart: Chart,
  axis: AxisName,
  series: number,
  group: number,
  includeHidden: boolean,
): number | undefined {
  if (axis === 'x' || axis === 'z') {
    return readNumber(getItemRecord(chart, series, group)?.[axis]);
  }
  // Series with dates of their own have no items at the dates of the others.
  if (hasMixedFrequency(chart) && (getDataItem(chart, series, group) ?? null) === null) {
    return undefined;
  }
  const value = getCumulativeValue(chart, series, group, includeHidden);
  // Null counts as 0 and so draws zero into the extents, whereas undefined leaves the item out.
  return value === null ? 0 : value;
}

function getRadius(chart: Chart, axis: AxisName, series: number, group: number): number {
  // Radii are measured in the values of x and y, so they have no meaning along z. The y2 axis
  // shares the y radius.
  const item = isBubble(chart) && axis !== 'z' ? getItemRecord(chart, series, group) : undefined;
  return (axis === 'x' ? item?._xAxisRadius : item?._yAxisRadius) ?? 0;
}
