import {
  HyvAgent,
  HyvContainer,
  HyvMarker,
  HyvSelectableLineMarker,
  HyvSelectionEffectUtils,
} from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { HyvChartObjPeer } from '../interaction/peer';
import { getXAxisValue } from '../rules/axes';
import { sortMarkers } from '../rules/bubbles';
import { getDataItem, getSeriesCount, getSeriesItem } from '../rules/data';
import { getMarkerFill } from '../rules/fills';
import { hasValue } from '../rules/prepare-data';
import { getCumulativeValue } from '../rules/stacking';
import {
  getColor,
  getMarkerColor,
  getMarkerDisplayed,
  getMarkerShape,
  getMarkerSize,
  getSeriesType,
} from '../rules/styles';
import { getBriefTip, hasDatatips } from '../rules/tooltips';
import { isBubble } from '../rules/types';
import { isDataItemRendered, isSeriesRendered } from '../rules/visibility';
import { getRuns } from './points';
import { describe, getValueAxis, invisibleFill, setBorder } from './shapes';

/** What a finger hits without aim. */
const MIN_TOUCH_SIZE = 16;

/** Pixels between points that can be told apart. Those between them are described with the one before. */
const MIN_DISTANCE = 4;
const MIN_DISTANCE_WITH_CURSOR = 12;

/** The texts of a thousand points take time. A drawing doesn't wait for them, nor do its first movements. */
const READING_DELAY = 500;

interface Point {
  series: number;
  group: number;
  x: number;
  y: number;
  isShown: boolean;
}

/** Large markers come first, so that small ones stay in sight. */
export function renderAllMarkers(chart: Chart, container: HyvContainer): void {
  const markers: HyvMarker[] = [];
  for (let series = 0; series < getSeriesCount(chart); series += 1) {
    markers.push(...getMarkersForSeries(chart, series));
  }
  sortMarkers(markers);
  addMarkers(chart, container, markers);
}

export function renderMarkersOfSeries(chart: Chart, container: HyvContainer, series: number): void {
  addMarkers(chart, container, getMarkersForSeries(chart, series));
}

function addMarkers(chart: Chart, container: HyvContainer, markers: HyvMarker[]): void {
  const layer = new HyvContainer(chart.getContext());
  container.addChild(layer);
  for (const marker of markers) {
    layer.addChild(marker);
  }
}

function getMarkersForSeries(chart: Chart, series: number): HyvMarker[] {
  const hasOwn = chart.isSelectionSupported();
  const hasTips = hasDatatips(chart);
  const hasCursor = chart.__isDataCursorEnabled();
  // An unseen target needs a place of its own to be hit. Where the data cursor finds the values, only readers need it.
  const isFar = ({ x, y }: Point, { 0: first, length }: Point[]) =>
    hasCursor
      ? Math.abs(x - first.x) >= (length > 1 ? MIN_TOUCH_SIZE : MIN_DISTANCE_WITH_CURSOR)
      : Math.max(Math.abs(x - first.x), Math.abs(y - first.y)) >= MIN_DISTANCE;
  const clusters: Point[][] = [];
  let last: Point[] | undefined;
  for (const point of getPoints(chart, series)) {
    const { group, x, y, isShown } = point;
    if (hasOwn || isShown || (hasTips && (!last || isFar(point, last)))) {
      last = [point];
      clusters.push(last);
    } else if (hasTips) {
      last?.push(point);
    }
    const size = getMarkerSize(chart, series, group);
    chart._currentMarkers.push({ series, group, x, y, width: size, height: size });
  }
  const markers = clusters.map(([point]) => {
    const marker = createMarker(chart, point);
    describe(marker, chart, series, point.group);
    HyvChartObjPeer.associate(marker, chart, series, point.group);
    return marker;
  });
  if (clusters.some(({ length }) => length > 1)) {
    const { xAxis } = chart;
    setTimeout(() => {
      // New data may have come, or the chart may have left the page.
      if (chart.xAxis === xAxis && chart.getDimensions()) {
        markers.forEach((marker, i) => {
          describeOthers(marker, chart, clusters[i]);
        });
      }
    }, READING_DELAY);
  }
  return markers;
}

/** In brief, the points that have no room for a marker. */
function describeOthers(marker: HyvMarker, chart: Chart, [, ...others]: Point[]): void {
  const tips = others.map(({ series, group }) => getBriefTip(chart, series, group));
  marker.setAriaProperty('label', [marker.getAriaProperty('label'), ...tips].join('\n'));
}

function getPoints(chart: Chart, series: number): Point[] {
  const length = isSeriesRendered(chart, series) ? (getSeriesItem(chart, series)?.data?.length ?? 0) : 0;
  const points = Array.from({ length }, (_, group) => getPoint(chart, series, group));
  const isJoined = ['line', 'area'].includes(getSeriesType(chart, series));
  if (isJoined && points.some((point, i) => point && !points[i - 1] && !points[i + 1])) {
    // No line and no area shows a value between two gaps.
    for (const { groups } of getRuns(chart, series)) {
      const point = points[groups[0]];
      if (point && groups.length === 1) {
        point.isShown = true;
      }
    }
  }
  return points.filter((point) => point !== null);
}

/** Bubbles may reach over the edge of the plot area, the middle of other markers may not. */
function getPoint(chart: Chart, series: number, group: number): Point | null {
  if (!hasValue(chart, series, group) || !isDataItemRendered(chart, series, group)) {
    return null;
  }
  const find = isBubble(chart) ? 'getUnboundedCoordAt' : 'getCoordAt';
  const x = chart.xAxis?.[find](getXAxisValue(getDataItem(chart, series, group), group)) ?? null;
  const y = getValueAxis(chart, series)?.[find](getCumulativeValue(chart, series, group) ?? 0) ?? null;
  return x === null || y === null
    ? null
    : { series, group, x, y, isShown: getMarkerDisplayed(chart, series, group) };
}

function createMarker(chart: Chart, point: Point): HyvMarker {
  if (point.isShown) {
    return createShownMarker(chart, point);
  }
  return chart.isSelectionSupported() ? createTarget(chart, point) : createTipTarget(chart, point);
}

function createShownMarker(chart: Chart, point: Point): HyvMarker {
  const { series, group, x, y } = point;
  const size = getMarkerSize(chart, series, group);
  const type = HyvMarker.convertShapeString(getMarkerShape(chart, series, group));
  const marker = new HyvMarker(chart.getContext(), type, x - size / 2, y - size / 2, size, size);
  marker.setFill(getMarkerFill(chart, series, group));
  setBorder(marker, chart, series, group);
  if (chart.isSelectionSupported()) {
    marker.setCursor(HyvSelectionEffectUtils.getSelectingCursor());
    marker.setDataColor(getMarkerColor(chart, series, group));
  }
  addTouchTarget(marker, point, size);
  return marker;
}

/** Shows itself once it is touched or selected. */
function createTarget(chart: Chart, point: Point): HyvMarker {
  const { series, group, x, y } = point;
  const size = getMarkerSize(chart, series, group);
  const marker = new HyvSelectableLineMarker(
    chart.getContext(),
    HyvMarker.SQUARE,
    x - size / 2,
    y - size / 2,
    size,
    size,
  );
  marker.setFill(invisibleFill);
  marker.setDataColor(getColor(chart, series, group));
  marker.setCursor(HyvSelectionEffectUtils.getSelectingCursor());
  marker.setZOrderManager(chart);
  addTouchTarget(marker, point, size);
  return marker;
}

/** Has nothing to show of its own, so that it can be as large as a finger needs it. */
function createTipTarget(chart: Chart, { series, group, x, y }: Point): HyvMarker {
  const size = getTipTargetSize(chart, series, group);
  const context = chart.getContext();
  const marker = new HyvMarker(context, HyvMarker.SQUARE, x - size / 2, y - size / 2, size, size);
  marker.setFill(invisibleFill);
  return marker;
}

function getTipTargetSize(chart: Chart, series: number, group: number): number {
  const least = HyvAgent.getAgent().isTouchDevice() ? MIN_TOUCH_SIZE : 0;
  return Math.max(getMarkerSize(chart, series, group), least);
}

function addTouchTarget(marker: HyvMarker, { x, y }: Point, size: number): void {
  if (size < MIN_TOUCH_SIZE && HyvAgent.getAgent().isTouchDevice()) {
    const [left, top] = [x - MIN_TOUCH_SIZE / 2, y - MIN_TOUCH_SIZE / 2];
    const context = marker.getContext();
    const target = new HyvMarker(context, HyvMarker.SQUARE, left, top, MIN_TOUCH_SIZE, MIN_TOUCH_SIZE);
    target.setFill(invisibleFill);
    marker.addChild(target);
  }
}
