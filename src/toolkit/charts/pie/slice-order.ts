import type { HyvPieSlice } from './pie-slice';
import { computeTotal, getShare } from './slice-text';

/** Gives each slice its angles: the first one begins at the anchor, the others follow clockwise. */
export function layoutSlices(slices: HyvPieSlice[], anchor: number): void {
  if (!slices.length) {
    return;
  }
  const total = computeTotal(slices[0].getPieChart());
  let end = anchor > 360 ? anchor - 360 : anchor < 0 ? anchor + 360 : anchor;
  for (const slice of slices) {
    const extent = 360 * getShare(slice.getSliceInfo().getValue(), total);
    const start = end - extent < 0 ? end - extent + 360 : end - extent;
    slice.setAngleStart(start);
    slice.setAngleExtent(extent);
    end = start;
  }
}

/** From the top down on both sides, so that the slice at the front of a tilted pie covers those behind it. */
export function orderSlicesForRendering(slices: HyvPieSlice[]): HyvPieSlice[] {
  const topIndex = Math.max(slices.findIndex(isAtTop), 0);
  const rotated = [...slices.slice(topIndex), ...slices.slice(0, topIndex)];
  const beyondTop = rotated.length ? getEnd(rotated[0]) - 90 : 0;
  let sum = 0;
  const firstLeft = rotated.findIndex((slice) => {
    sum += slice.getAngleExtent();
    return sum > 180 + beyondTop;
  });
  return firstLeft < 0 ? rotated : [...rotated.slice(0, firstLeft), ...rotated.slice(firstLeft).reverse()];
}

function getEnd(slice: HyvPieSlice): number {
  return (slice.getAngleStart() + slice.getAngleExtent()) % 360;
}

/** Sums of angles are inexact. */
function isAtTop(slice: HyvPieSlice): boolean {
  const end = getEnd(slice);
  return Math.abs(end - 90) < 1e-6 || (slice.getAngleStart() < 90 && end > 90);
}
