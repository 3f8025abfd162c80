import {
  type HyvContainer,
  HyvJSONUtils,
  HyvLayoutUtils,
  type HyvRectangle,
  isLocaleR2L,
  readConverter,
  readNumber,
} from '../../../toolkit';
import { getRoundEnds } from '../../axis';
import type { AxisData } from '../../axis/records';
import type { HyvChart as Chart } from '../chart';
import { HyvChartAxis } from '../chart-axis';
import { getGapSize } from '../defaults';
import type { ChartAxisOptions, ChartOptions } from '../records';
import {
  type AxisName,
  type Extents,
  getGroupAxisOffset,
  getMinMaxValue,
  getXAxisPosition,
  getY2AxisPosition,
  getYAxisPosition,
  hasGroupAxis,
} from '../rules/axes';
import { getBarSpacing } from '../rules/bars';
import { calcBubbleSizes, forgetBubbleSizes } from '../rules/bubbles';
import { getGroupCount, getGroupLabel, hasMixedFrequency, hasTimeAxis } from '../rules/data';
import { hasBarSeries, hasY2Data } from '../rules/stacking';
import { isBar, isBubble, isHorizontal } from '../rules/types';

/** Left free beside the axes for the half of the last label that hangs over. */
const BUFFER = 14;

/** Labels that are closer are read as one. */
const LABEL_GAP = 5;

interface PlacedAxis {
  axis: HyvChartAxis;
  data: AxisData;
  width: number;
  height: number;
  /** The ends that are given for it. */
  ends: Pick<ChartAxisOptions, 'minValue' | 'maxValue'>;
}

/** Where labels may stand beyond the space for the axes: between these places, and so much above it. */
interface Ends {
  left: number;
  right: number;
  above: number;
}

/** In the difference between the smallest bar and the greatest. */
const LEAST_BAR = 0.1;

export const LONGEST_SHORT_NAME = 10;
/** Short names may take this part of the room beside a plot. */
const NAMES_SHARE = 0.65;

/** Both rows of a time axis may take this part of the height. */
const TIMES_SHARE = 0.45;

/** How often the plot gives way to the texts of its axes, which it may make longer by that. */
const MAX_TURNS = 5;

/** Places the axes at the edges of the space, above which some is free; what they leave is the plot area. */
export function render(chart: Chart, container: HyvContainer, space: HyvRectangle, above = space.y): void {
  const outerGap = getGapSize(chart, chart.getOptions().layout.outerGapWidth);
  const ends = { left: space.x - outerGap, right: space.x + space.w + outerGap, above };
  const buffer = Math.min(getGapSize(chart, BUFFER), space.w);
  space.w -= buffer;
  if (isLocaleR2L()) {
    space.x += buffer;
  }
  if (isBubble(chart)) {
    forgetBubbleSizes(chart);
    calcBubbleSizes(chart, space.w, space.h);
  }
  const y = createValueAxis(chart, container, space, 'yAxis');
  const y2 = hasY2Data(chart) ? createValueAxis(chart, container, space, 'y2Axis') : null;
  const valueAxes = y2 ? [y, y2] : [y];
  const { x: left, y: top, w, h } = space;
  const maxWidth = Math.max(chart.getOptions().layout.axisMaxSize, 1 / (valueAxes.length + 1)) * w;
  const widenAll = () => valueAxes.map((placed) => widen(placed, maxWidth)).some(Boolean);
  let x = arrange(chart, container, space, ends, y, y2);
  for (let turn = 1; turn < MAX_TURNS && !isHorizontal(chart) && widenAll(); turn += 1) {
    remove(container, x);
    Object.assign(space, { x: left, y: top, w, h });
    x = arrange(chart, container, space, ends, y, y2);
  }
  chart.xAxis = x;
  chart.yAxis = y.axis;
  chart.y2Axis = y2?.axis ?? null;
}

/** Takes the room of all axes from the space and draws them; answers the x axis, which is new each time. */
function arrange(
  chart: Chart,
  container: HyvContainer,
  space: HyvRectangle,
  ends: Ends,
  y: PlacedAxis,
  y2: PlacedAxis | null,
): HyvChartAxis {
  const { layout } = chart.getOptions();
  const besides = getGapSize(chart, layout.tickLabelGapWidth);
  const below = getGapSize(chart, layout.tickLabelGapHeight);
  const [xGap, valueGap] = isHorizontal(chart) ? [besides, below] : [below, besides];
  const valueAxes = y2 ? [y, y2] : [y];
  for (const placed of valueAxes) {
    place(space, placed, valueGap);
  }
  lower(space, Math.max(...valueAxes.map(({ axis }) => axis.__getOverhang())) - ends.above);
  if (isBubble(chart)) {
    calcBubbleSizes(chart, space.w, space.h);
  }
  if (isBar(chart) && getBarSpacing(chart) === 'pixel') {
    fitWholePixels(space, getGroupCount(chart));
  }
  const x = createXAxis(chart, container, space);
  // The numbers of a second axis stand above bars that lie.
  lower(space, x.axis.__getOverhang() - (y2 ? valueGap : ends.above));
  x.height = Math.min(x.height, space.h);
  if (isHorizontal(chart) && hasShortNames(chart, x.axis)) {
    x.width = Math.max(x.width, x.axis.__getPreferredWidth(space.w * NAMES_SHARE));
  }
  setEndRoom(x, ends, space);
  x.axis.render(x.data, x.width, x.height);
  place(space, x, xGap);
  for (const placed of valueAxes) {
    setEndRoom(placed, ends, space);
  }
  fitToPlot(chart, y, space);
  if (y2) {
    // What it shared with the other axis belonged to another length.
    Object.assign(y2.axis.__getOptions(), y2.ends);
    fitToPlot(chart, y2, space);
    if (_alignYAxes(y.axis, y2.axis, chart.getOptions())) {
      fitToPlot(chart, y2, space);
    }
  }
  return x.axis;
}

/** The labels of an axis below the plot may also stand below the axes beside it. */
function setEndRoom({ axis }: PlacedAxis, { left, right }: Ends, plot: HyvRectangle): void {
  axis.__getOptions().layout = {
    ...axis.__getOptions().layout,
    endRoom: { left: plot.x - left, right: right - plot.x - plot.w },
  };
}

/** Dates and names as short as those of months are worth some of the plot, where longer ones are shortened. */
function hasShortNames(chart: Chart, axis: HyvChartAxis): boolean {
  const info = axis.__getInfo();
  const names = (chart.getData().groups ?? []).map((_, group) => getGroupLabel(chart, group));
  return !names.some((name) => name.length > LONGEST_SHORT_NAME && info?.__canShorten(name));
}

/**
 * Answers whether its numbers, of which no part may be left out, get more room than they had. They come before its
 * title, and are written as thousands or millions rather than not at all. Where nothing helps, the plot takes the room.
 */
function widen(placed: PlacedAxis, maxWidth: number): boolean {
  const { axis, data, width } = placed;
  const { tickLabel } = axis.__getOptions();
  const converter = readConverter(tickLabel?.converter);
  if (axis.__depth <= width) {
    return false;
  }
  if (axis.__depth <= maxWidth) {
    placed.width = axis.__getPreferredWidth(maxWidth);
  } else if (converter && axis.getNumChildren() > 2) {
    // Only the words behind its numbers are cut.
    return false;
  } else if (data.title) {
    data.title = null;
  } else if (tickLabel && !tickLabel.scaling && !converter) {
    tickLabel.scaling = 'auto';
  } else if (width && axis.getNumChildren() < 2) {
    // One number alone tells nothing of the others.
    placed.width = 0;
  } else {
    return false;
  }
  return true;
}

function remove(container: HyvContainer, axis: HyvChartAxis): void {
  axis.__release();
  container.removeChild(axis);
}

/** Makes room above the plot for what stands out of it. */
function lower(space: HyvRectangle, missing: number): void {
  const taken = Math.min(Math.max(missing, 0), space.h);
  space.y += taken;
  space.h -= taken;
}

function place(space: HyvRectangle, { axis, width, height }: PlacedAxis, gap: number): void {
  HyvLayoutUtils.position(space, axis.getPosition(), axis, width, height, gap);
  space.w = Math.max(space.w, 0);
  space.h = Math.max(space.h, 0);
}

/** Groups of equal width, as small bars need them. */
function fitWholePixels(space: HyvRectangle, groups: number): void {
  if (space.w > groups && groups > 0) {
    const width = groups * Math.floor(space.w / groups);
    space.x += (space.w - width) / 2;
    space.w = width;
  }
}

/** Its scale belongs to the length that the other axes have left. */
function fitToPlot(chart: Chart, { axis, data, width, height }: PlacedAxis, plot: HyvRectangle): void {
  if (isHorizontal(chart)) {
    axis.setTranslateX(plot.x);
    axis.render(data, plot.w, height);
  } else {
    axis.setTranslateY(plot.y);
    axis.render(data, width, plot.h);
  }
}

function createValueAxis(
  chart: Chart,
  container: HyvContainer,
  space: HyvRectangle,
  name: 'yAxis' | 'y2Axis',
): PlacedAxis {
  const isFirst = name === 'yAxis';
  const options = copyOptions(chart, name, isFirst ? getYAxisPosition(chart) : getY2AxisPosition(chart));
  const [own, other]: AxisName[] = isFirst ? ['y', 'y2'] : ['y2', 'y'];
  const found = getMinMaxValue(chart, own);
  const isUnused = found.minValue > found.maxValue && hasY2Data(chart);
  if (isUnused) {
    // Its texts would belong to nothing that is seen.
    options.tickLabel = { ...options.tickLabel, rendered: false };
    // Its ticks are those of the other axis.
    const { minValue, maxValue, majorIncrement, minorIncrement, scaledFromBaseline } =
      chart.getOptions()[isFirst ? 'y2Axis' : 'yAxis'];
    Object.assign(options, { minValue, maxValue, majorIncrement, minorIncrement, scaledFromBaseline });
  }
  const extents = getDataExtents(isUnused ? getMinMaxValue(chart, other) : found);
  if (hasBarSeries(chart) && extents.minDataValue > 0) {
    // The smallest bar needs some height where its axis begins with the data.
    const height = (extents.maxDataValue - extents.minDataValue) * LEAST_BAR;
    extents.minDataValue = Math.max(extents.minDataValue - height, 0);
  }
  return measure(chart, container, space, options, {
    title: isUnused ? null : chart.getData()[name]?.title,
    timeAxisType: 'disabled',
    ...extents,
  });
}

function createXAxis(chart: Chart, container: HyvContainer, space: HyvRectangle): PlacedAxis {
  const options = copyOptions(chart, 'xAxis', getXAxisPosition(chart));
  const { groups, timeAxisType, xAxis } = chart.getData();
  const data: AxisData = {
    title: xAxis?.title ?? null,
    groups: hasMixedFrequency(chart) ? listTimes(chart) : (groups ?? []),
    timeAxisType: timeAxisType ?? 'disabled',
  };
  if (!hasGroupAxis(chart) || hasTimeAxis(chart)) {
    Object.assign(data, getDataExtents(getMinMaxValue(chart, 'x')));
  }
  options.startGroupOffset = getGroupAxisOffset(chart);
  options.endGroupOffset = getGroupAxisOffset(chart);
  const placed = measure(chart, container, space, options, data);
  if (!hasTimeAxis(chart) || !hasBarSeries(chart)) {
    return placed;
  }
  // Only a scale tells how wide bars are that stand at times, and these need room at its ends.
  const offset = getOffsetForBarChart(chart, placed.axis, options);
  options.startGroupOffset += offset;
  options.endGroupOffset += offset;
  remove(container, placed.axis);
  return measure(chart, container, space, options, data);
}

/** Series with dates of their own have no groups that tell them. */
function listTimes(chart: Chart): number[] {
  const items = (chart.getData().series ?? []).flatMap((series) => series?.data ?? []);
  const times = items.map((item) => (typeof item === 'object' ? readNumber(item?.x) : undefined));
  return [...new Set(times)].filter((time) => time !== undefined).sort((a, b) => a - b);
}

/** Without any value there is still a scale to read. */
function getDataExtents({ minValue, maxValue }: Extents): { minDataValue: number; maxDataValue: number } {
  const isEmpty = minValue > maxValue;
  return { minDataValue: isEmpty ? 0 : minValue, maxDataValue: isEmpty ? 0 : maxValue };
}

/** Half of the room that one time has once there is room at both ends. */
function getOffsetForBarChart(chart: Chart, axis: HyvChartAxis, { layout }: ChartAxisOptions): number {
  const gap = isHorizontal(chart) ? layout.tickLabelGapWidth : layout.tickLabelGapHeight;
  const length = isHorizontal(chart) ? axis.Height : axis.Width;
  const width = axis.getGroupWidth();
  return getGapSize(chart, Number(gap) || 0) + width / (1 + width / length) / 2;
}

/** The increments that the alignment writes count for one drawing only. */
function copyOptions(chart: Chart, name: 'xAxis' | 'yAxis' | 'y2Axis', position: string): ChartAxisOptions {
  const options = HyvJSONUtils.merge(null, chart.getOptions()[name]);
  options.layout = { horizontalAxisGap: LABEL_GAP, ...options.layout, gapRatio: chart.getGapRatio() };
  options.position = position;
  return options;
}

function measure(
  chart: Chart,
  container: HyvContainer,
  space: HyvRectangle,
  options: ChartAxisOptions,
  data: AxisData,
): PlacedAxis {
  const axis = new HyvChartAxis(chart.getContext(), null, null, options);
  container.addChild(axis);
  const { axisMaxSize } = chart.getOptions().layout;
  // Days alone don't tell their month.
  const mostHeight = hasTimeAxis(chart) ? Math.max(axisMaxSize, TIMES_SHARE) : axisMaxSize;
  const size = axis.isHorizontal()
    ? axis.getPreferredSize(data, space.w, mostHeight * space.h)
    : axis.getPreferredSize(data, axisMaxSize * space.w, space.h);
  const { minValue, maxValue } = options;
  return { axis, data, ends: { minValue, maxValue }, ...size };
}

/** Lets the ticks of both value axes share their grid lines; answers whether it did. */
export function _alignYAxes(
  yAxis: HyvChartAxis,
  y2Axis: HyvChartAxis,
  { y2Axis: options }: ChartOptions,
): boolean {
  const majorCount = yAxis.getMajorTickCount();
  const minorCount = yAxis.getMinorTickCount();
  if (options.alignTickMarks !== true || (options.majorIncrement ?? null) !== null || !majorCount) {
    return false;
  }
  const own = y2Axis.__getOptions();
  const ends = [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY].map(
    (coord) => y2Axis.getBoundedValueAt(coord) ?? 0,
  );
  let [min, max] = [Math.min(...ends), Math.max(...ends)];
  if (Number.isInteger(majorCount) && (options.minValue ?? options.maxValue ?? null) === null) {
    ({ min, max } = getRoundEnds(min, max, majorCount));
    Object.assign(own, { minValue: min, maxValue: max });
  }
  own.majorIncrement = (max - min) / majorCount;
  own.minorIncrement = own.majorIncrement / (minorCount || 1);
  own.hasSharedTicks = true;
  return true;
}
