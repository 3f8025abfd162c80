import {
  HyvContainer,
  type HyvFill,
  HyvPolygon,
  HyvSelectablePolygon,
  HyvSelectionEffectUtils,
  isLocaleR2L,
} from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { HyvChartAxis } from '../chart-axis';
import { HyvChartObjPeer } from '../interaction/peer';
import { getXAxisValue } from '../rules/axes';
import { getBarOffset, getBarSpacing, getBarWidth, getY2BarOffset } from '../rules/bars';
import { getDataItem, getGroupCount, getValue, hasMixedFrequency, isAssignedToY2 } from '../rules/data';
import { getBarFill } from '../rules/fills';
import { getCumulativeValue, getRenderedSeries, isStacked } from '../rules/stacking';
import { getColor } from '../rules/styles';
import { isHorizontal } from '../rules/types';
import { getOutline } from './bar-box';
import type { PlacedItem } from './placed-item';
import { describe, getValueAxis, invisibleFill, setBorder } from './shapes';

/** What the value axis says of a bar: where it ends and where it starts. */
interface Span {
  far: number;
  near: number;
  /** Too short to be seen, but not to be touched. */
  isTarget: boolean;
}

const TARGET_LENGTH = 3;

export function renderBars(chart: Chart, container: HyvContainer): void {
  const { xAxis } = chart;
  const isBesideOthers = !isStacked(chart) && !hasMixedFrequency(chart);
  const barSeries = getRenderedSeries(chart, 'bar');
  if (!xAxis || !barSeries.length) {
    return;
  }
  if (isLocaleR2L() && !isStacked(chart)) {
    barSeries.reverse();
  }
  // A selected bar rises above the other bars, but stays below lines and markers.
  const layer = new HyvContainer(chart.getContext());
  container.addChild(layer);
  const width = getBarWidth(chart, barSeries.length, xAxis);
  let offset = getBarOffset(chart, width, barSeries.length);
  for (const series of barSeries) {
    const start = offset + (isAssignedToY2(chart, series) ? getY2BarOffset(chart, width) : 0);
    renderSeries(chart, layer, xAxis, series, start, width);
    offset += isBesideOthers ? width : 0;
  }
}

function renderSeries(
  chart: Chart,
  layer: HyvContainer,
  xAxis: HyvChartAxis,
  series: number,
  offset: number,
  width: number,
): void {
  const fills = new Map<string, HyvFill>();
  for (let group = 0; group < getGroupCount(chart); group += 1) {
    const middle = xAxis.getCoordAt(getXAxisValue(getDataItem(chart, series, group), group));
    const span = getSpan(chart, series, group);
    if (middle !== null && span) {
      const start = Math.round(middle + offset);
      const outline = getOutline(chart, [start, start + width, span.near, span.far]);
      const bar = createBar(chart, series, group, outline);
      if (span.isTarget) {
        bar.setFill(invisibleFill);
      } else {
        bar.setFill(getSharedFill(chart, series, group, fills));
        setBorder(bar, chart, series, group);
      }
      layer.addChild(bar);
      describe(bar, chart, series, group);
      HyvChartObjPeer.associate(bar, chart, series, group);
      const item = placeItem(chart, series, group, span, start, start + width);
      chart._currentMarkers.push({ ...item, shape: bar });
    }
  }
}

function getSpan(chart: Chart, series: number, group: number): Span | null {
  const axis = getValueAxis(chart, series);
  const value = getValue(chart, series, group) ?? null;
  if (!axis || value === null) {
    return null;
  }
  const end = getCumulativeValue(chart, series, group) ?? value;
  const far = axis.getBoundedCoordAt(end);
  const near = isStacked(chart) ? axis.getBoundedCoordAt(end - value) : axis.getBaselineCoord();
  if (far === null || near === null || (far === near && axis.getCoordAt(end) === null)) {
    return null;
  }
  const isTarget = Math.abs(far - near) < 1;
  return { far: isTarget ? near + (far > near ? TARGET_LENGTH : -TARGET_LENGTH) : far, near, isTarget };
}

function placeItem(
  chart: Chart,
  series: number,
  group: number,
  { far, near }: Span,
  start: number,
  end: number,
): PlacedItem {
  const [length, thickness] = [Math.abs(far - near), end - start];
  const [along, across] = [(far + near) / 2, (start + end) / 2];
  return isHorizontal(chart)
    ? { series, group, x: along, y: across, width: length, height: thickness }
    : { series, group, x: across, y: along, width: thickness, height: length };
}

function createBar(chart: Chart, series: number, group: number, outline: number[]): HyvPolygon {
  const context = chart.getContext();
  const bar = chart.isSelectionSupported()
    ? new HyvSelectablePolygon(context, outline)
    : new HyvPolygon(context, outline);
  if (bar instanceof HyvSelectablePolygon) {
    bar.setDataColor(getColor(chart, series, group));
    bar.setCursor(HyvSelectionEffectUtils.getSelectingCursor());
    bar.setZOrderManager(chart);
  }
  if (getBarSpacing(chart) === 'pixel') {
    bar.setPixelHinting(true);
  }
  return bar;
}

/** Bars of one colour share one definition in the drawing. */
function getSharedFill(chart: Chart, series: number, group: number, fills: Map<string, HyvFill>): HyvFill {
  const color = getColor(chart, series, group);
  const fill = fills.get(color) ?? getBarFill(chart, series, group, isHorizontal(chart));
  fills.set(color, fill);
  return fill;
}
