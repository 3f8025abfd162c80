import {
  HyvColorUtils,
  type HyvContainer,
  HyvCSSStyle,
  HyvFill,
  HyvLayoutUtils,
  HyvPoint,
  type HyvRectangle,
  HyvText,
  isLocaleR2L,
  numberOr,
} from '../../../toolkit';
import { HyvChartBundle } from '../../axis';
import { HyvChartDataUtils, HyvChartStyleUtils, HyvChartTooltipUtils, renderEmptyText } from '../../charts';
import type { HyvChart as Chart } from '../chart';
import * as codes from './label-codes';
import {
  getOtherSliceId,
  getOtherValue,
  getRenderedSeriesIndices,
  getSliceId,
  isOtherSliceSelected,
  isSliceNamed,
} from './other-slice';
import { HyvPieChart } from './pie-chart';
import { HyvPieInfo } from './pie-info';
import { HyvSliceInfo } from './slice-info';

/** A tilted pie is this much lower than wide. */
const TILT = 0.41;
/** In heights of the plot area. */
const DEPTH = 0.1;
/** In the smaller side of the plot area. */
const RADIUS = 0.4;
const RADIUS_BESIDE_LABELS = 0.33;
const DEFAULT_FONT_SIZE = 11;

export function render(chart: Chart, container: HyvContainer, space: HyvRectangle): void {
  renderGroupLabel(chart, container, space);
  const pie = new HyvPieChart(chart.getContext(), chart.getEventManager());
  container.addChild(pie);
  pie.setPieInfo(createInfo(chart));
  placePie(chart, pie, space);
  const slices = createSlices(chart);
  for (const slice of slices) {
    pie.addSliceInfo(slice);
  }
  if (slices.length) {
    pie.render();
  } else {
    renderEmptyText(chart, container, space);
  }
  chart.pieChart = pie;
  _setInitialSelection(chart, pie);
}

/** An empty line of the same height stays below the label. */
function renderGroupLabel(chart: Chart, container: HyvContainer, space: HyvRectangle): void {
  const label = HyvChartDataUtils.getGroupLabel(chart, 0);
  if (label) {
    const text = new HyvText(chart.getContext(), label, 0, 0);
    text.setCSSStyle(new HyvCSSStyle(chart.getOptions().styleDefaults.pieLabelStyle));
    container.addChild(text);
    const size = text.getDimensions();
    space.h -= size?.h ?? 0;
    HyvLayoutUtils.position(space, 'bottom', text, size?.w ?? 0, size?.h ?? 0, 0);
  }
}

function createInfo(chart: Chart): HyvPieInfo {
  const { pieFeelerColor, sliceLabel } = chart.getOptions().styleDefaults;
  const info = new HyvPieInfo();
  info.setFillType(_getSeriesEffect(HyvChartStyleUtils.getSeriesEffect(chart)));
  info.setFeelerColor(pieFeelerColor);
  info.setCSSStyle(new HyvCSSStyle(sliceLabel.style));
  info.setLabelPosition(_getLabelPosition(sliceLabel.position));
  info.setLabelType(_getLabelType(sliceLabel.textType));
  info.setConverter(sliceLabel.converter);
  info.setAnimationDuration(HyvChartStyleUtils.getAnimationDuration(chart));
  info.setInitFx(HyvChartStyleUtils.getAnimationOnDisplay(chart) === 'auto' && chart.__isFirstDrawing());
  return info;
}

export function _getSeriesEffect(effect: string): number {
  return effect === 'gradient' ? HyvFill.GRADIENT : effect === 'pattern' ? HyvFill.PATTERN : HyvFill.COLOR;
}

export function _getLabelPosition(position: string): codes.LabelPosition {
  const positions: Record<string, codes.LabelPosition | undefined> = {
    inside: codes.LABEL_POS_INSIDE,
    outside: codes.LABEL_POS_OUTSIDE_FEELERS,
  };
  return positions[position] ?? codes.LABEL_POS_NONE;
}

export function _getLabelType(type: string): codes.LabelType {
  const types: Record<string, codes.LabelType | undefined> = {
    text: codes.LABEL_TYPE_TEXT,
    value: codes.LABEL_TYPE_VALUE,
    textAndPercent: codes.LABEL_TYPE_TEXT_PERCENT,
  };
  return types[type] ?? codes.LABEL_TYPE_PERCENT;
}

function placePie(chart: Chart, pie: HyvPieChart, space: HyvRectangle): void {
  const { x, y, w, h } = space;
  const hasLabelsBeside = pie.getPieInfo().getLabelPosition() === codes.LABEL_POS_OUTSIDE_FEELERS;
  const center = new HyvPoint(x + Math.floor(w / 2), y + Math.floor(h / 2));
  if (chart.getOptions().styleDefaults.threeDEffect !== 'on') {
    const radius = Math.floor(Math.min(w, h) * (hasLabelsBeside ? RADIUS_BESIDE_LABELS : RADIUS));
    pie.setPosition(center, radius, radius, space);
    return;
  }
  const depth = h * DEPTH;
  pie.set3D(true);
  pie.setDepth(depth);
  center.y -= Math.floor(depth / 2);
  const fontSize = Number.parseFloat(String(pie.getPieInfo().getCSSStyle()?.getStyle('font-size')));
  const radius = hasLabelsBeside
    ? Math.min((h / 2 - (fontSize || DEFAULT_FONT_SIZE)) / 1.125, w * RADIUS_BESIDE_LABELS)
    : Math.min(w, h) / 2 - 5;
  const radiusX = Math.max(radius, 0);
  pie.setPosition(center, radiusX, radiusX * (1 - TILT), space);
}

function createSlices(chart: Chart): HyvSliceInfo[] {
  const slices = getRenderedSeriesIndices(chart)
    .filter(
      (series) =>
        HyvChartStyleUtils.isSeriesRendered(chart, series) &&
        (HyvChartDataUtils.getValue(chart, series, 0) ?? 0) > 0,
    )
    .map((series) => createSlice(chart, series));
  const otherValue = getOtherValue(chart);
  if (otherValue > 0) {
    slices.push(createOtherSlice(chart, otherValue));
  }
  return isLocaleR2L() ? slices.reverse() : slices;
}

function createSlice(chart: Chart, series: number): HyvSliceInfo {
  const slice = new HyvSliceInfo();
  slice.setId(getSliceId(chart, series));
  slice.setText(
    HyvChartDataUtils.getSeriesLabel(chart, series) || String(HyvChartDataUtils.getSeries(chart, series)),
  );
  slice.setValue(HyvChartDataUtils.getValue(chart, series, 0) ?? 0);
  slice.setTooltip(HyvChartTooltipUtils.getDatatip(null, chart, series, 0));
  slice.setExplode(numberOr(HyvChartStyleUtils.getPieSliceExplode(chart, series), 0));
  slice.setAction(HyvChartDataUtils.getItemRecord(chart, series, 0)?.action);
  setColors(
    slice,
    HyvChartStyleUtils.getColor(chart, series),
    HyvChartStyleUtils.getBorderColor(chart, series),
  );
  return slice;
}

function createOtherSlice(chart: Chart, value: number): HyvSliceInfo {
  const { otherColor, borderColor } = chart.getOptions().styleDefaults;
  const slice = new HyvSliceInfo();
  slice.setId(getOtherSliceId(chart));
  slice.setText(HyvChartBundle.LABEL_OTHER);
  slice.setValue(value);
  slice.setTooltip(HyvChartTooltipUtils.getOtherSliceDatatip(chart, value, 0));
  setColors(slice, otherColor, borderColor);
  return slice;
}

function setColors(slice: HyvSliceInfo, color: string, borderColor: string | null): void {
  const { getAlpha, getRGB } = HyvColorUtils;
  slice.setFillColor(getRGB(color));
  slice.setFillAlpha(getAlpha(color));
  if (borderColor) {
    slice.setStrokeColor(getRGB(borderColor));
    slice.setStrokeAlpha(getAlpha(borderColor));
  }
}

export function _setInitialSelection(chart: Chart, pie: HyvPieChart): void {
  const ids = chart.getData().series?.map((_, series) => getSliceId(chart, series).getId());
  // Another slice may have got its name by now.
  const selection = (chart.getData().selection ?? []).map(({ id = null, ...names }) =>
    id !== null && ids?.includes(id as string) ? { id } : { id, ...names },
  );
  const slices = pie.__getSlices();
  const selected = slices
    .map((slice) => slice.getId())
    .filter((id) => id && selection.some((entry) => isSliceNamed(entry, id)));
  if (isOtherSliceSelected(chart, selection)) {
    selected.push(getOtherSliceId(chart));
  }
  chart.getSelectionHandler()?.processInitialSelections(selected, slices);
}
