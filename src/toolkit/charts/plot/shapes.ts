import {
  type HyvContainer,
  HyvRect,
  type HyvRectangle,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
} from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { HyvChartAxis } from '../chart-axis';
import { getItemRecord, isAssignedToY2 } from '../rules/data';
import { getBorderColor } from '../rules/styles';
import { getDatatip } from '../rules/tooltips';

/** Takes fingers without being seen. */
export const invisibleFill = new HyvSolidFill('#FFFFFF', 0.001);

/** Finer than any screen shows; whole lines of long fractions take the page time to write and to read. */
export function roundCoord(coord: number): number {
  return Math.round(coord * 1000) / 1000;
}

export function getValueAxis(chart: Chart, series: number): HyvChartAxis | null {
  return isAssignedToY2(chart, series) ? chart.y2Axis : chart.yAxis;
}

export function setBorder(shape: HyvShape, chart: Chart, series: number, group?: number): void {
  const color = getBorderColor(chart, series, group);
  if (color) {
    shape.setStroke(new HyvSolidStroke(color));
  }
}

/** Takes fingers even where it has no colour. */
export function addBackground(
  chart: Chart,
  container: HyvContainer,
  { x, y, w, h }: HyvRectangle,
  color: string | null,
): HyvRect {
  const background = new HyvRect(chart.getContext(), x, y, w, h);
  background.setFill(color ? new HyvSolidFill(color) : new HyvSolidFill('#000000', 0.001));
  container.addChild(background);
  return background;
}

/** Lets screen readers tell what the item's tip tells, and more. */
export function describe(
  shape: HyvContainer,
  chart: Chart,
  series: number,
  group: number,
  more: string[] = [],
): void {
  const isTapped = chart.isSelectionSupported() || getItemRecord(chart, series, group)?.action;
  shape.setAriaRole(isTapped ? 'button' : 'img');
  shape.setAriaProperty('label', [getDatatip(shape, chart, series, group), ...more].join('\n'));
}
