/*
 * Draws reference lines and bands across the plot in two passes, one before the data and one after
 * it. Both passes walk the same three axes, and an object is drawn in the pass that its location
 * matches. Its shape is made first; only where its values give a place on the axis is the shape
 * tied to its tooltip and added to the container.
 */
import {
  type HyvContainer,
  HyvLine,
  HyvPolygon,
  type HyvRectangle,
  type HyvShape,
  HyvSimpleObjPeer,
  HyvSolidFill,
  HyvSolidStroke,
  HyvStroke,
  readNumber,
} from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { HyvChartAxis } from '../chart-axis';
import type { ReferenceObject } from '../records';
import {
  getLocation,
  getType,
  getXAxisObjects,
  getY2AxisObjects,
  getYAxisObjects,
} from '../rules/reference-objects';
import { getRefObjTooltip } from '../rules/tooltips';

type Location = 'front' | 'back';

/** Draws the targets and ranges that lie under the data. */
export function renderBackgroundObjects(chart: Chart, container: HyvContainer, plot: HyvRectangle): void {
  renderObjects(chart, container, plot, 'back');
}

/** Draws those that lie over it. */
export function renderForegroundObjects(chart: Chart, container: HyvContainer, plot: HyvRectangle): void {
  renderObjects(chart, container, plot, 'front');
}

function renderObjects(chart: Chart, container: HyvContainer, plot: HyvRectangle, location: Location): void {
  const lists = [
    [chart.xAxis, getXAxisObjects(chart)],
    [chart.yAxis, getYAxisObjects(chart)],
    [chart.y2Axis, getY2AxisObjects(chart)],
  ] as const;
  for (const [axis, objects] of lists) {
    // Groups have no values to stand at.
    if (axis && !axis.isGroupAxis()) {
      for (const object of objects) {
        // An object without a colour is skipped in both passes, so it gets neither a shape nor a
        // tooltip.
        if (object?.color && getLocation(chart, object) === location) {
          addShape(chart, container, object, createShape(chart, plot, axis, object, object.color));
        }
      }
    }
  }
}

function addShape(
  chart: Chart,
  container: HyvContainer,
  object: ReferenceObject,
  shape: HyvShape | null,
): void {
  // Null means that the object has no place on its axis, and then nothing is registered for it.
  if (shape) {
    const tooltip = getRefObjTooltip(chart, object);
    chart.getEventManager().associate(shape, new HyvSimpleObjPeer(tooltip));
    container.addChild(shape);
    shape.setAriaRole('img');
    shape.setAriaProperty('label', tooltip);
  }
}

function createShape(
  chart: Chart,
  plot: HyvRectangle,
  axis: HyvChartAxis,
  object: ReferenceObject,
  color: string,
): HyvShape | null {
  return getType(chart, object) === 'area'
    ? createBand(plot, axis, object, color)
    : createLine(plot, axis, object, color);
}

function createBand(
  { w, h }: HyvRectangle,
  axis: HyvChartAxis,
  object: ReferenceObject,
  color: string,
): HyvShape | null {
  const low = readNumber(object.lowValue);
  const high = readNumber(object.highValue);
  const from = low === undefined ? null : axis.getBoundedCoordAt(low);
  const to = high === undefined ? null : axis.getBoundedCoordAt(high);
  // A band needs both of its ends, and two ends at the same coordinate would leave it without any
  // thickness.
  if (from === null || to === null || from === to) {
    return null;
  }
  // The corners go round the band as pairs of x and y, counted from 0 and not from the plot's own
  // x and y. On a horizontal axis, a band from 20 to 50 in a plot 200 high gets (20, 0), (50, 0),
  // (50, 200) and (20, 200).
  const corners = axis.isHorizontal() ? [from, 0, to, 0, to, h, from, h] : [0, from, 0, to, w, to, w, from];
  const band = new HyvPolygon(axis.getContext(), corners);
  band.setFill(new HyvSolidFill(color));
  return band;
}

function createLine(
  { w, h }: HyvRectangle,
  axis: HyvChartAxis,
  object: ReferenceObject,
  color: string,
): HyvShape | null {
  const value = readNumber(object.lineValue);
  const at = value === undefined ? null : axis.getCoordAt(value);
  if (at === null) {
    return null;
  }
  // The line stands across its axis: from top to bottom on a horizontal one, from side to side on
  // a vertical one.
  const [x1, y1, x2, y2] = axis.isHorizontal() ? [at, 0, at, h] : [0, at, w, at];
  const line = new HyvLine(axis.getContext(), x1, y1, x2, y2);
  // A width of 0 counts as missing and becomes 1.
  const stroke = new HyvSolidStroke(color, 1, object.lineWidth || 1);
  stroke.setType(HyvStroke.convertTypeString(object.lineStyle));
  line.setStroke(stroke);
  line.setPixelHinting(true);
  return line;
}
