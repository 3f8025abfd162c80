import type { HyvPolygon } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { isHorizontal } from '../rules/types';
import { roundCoord } from './shapes';

/** Where a bar stands: from side to side, and from its foot to the end that tells the value. */
export type BarBox = [left: number, right: number, foot: number, end: number];

const boxes = new WeakMap<HyvPolygon, BarBox>();

export function getBarBox(bar: HyvPolygon): BarBox {
  return boxes.get(bar) as BarBox;
}

/** Gives the bar its outline, also while it moves. */
export function drawBar(chart: Chart, bar: HyvPolygon, box: BarBox): void {
  const [left, right, foot, end] = box;
  const corners = isHorizontal(chart)
    ? [end, left, end, right, foot, right, foot, left]
    : [left, end, right, end, right, foot, left, foot];
  boxes.set(bar, box);
  bar.setPoints(corners.map(roundCoord));
}
