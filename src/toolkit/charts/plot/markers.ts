import {
  HyvAgent,
  HyvContainer,
  HyvMarker,
  HyvSelectableLineMarker,
  HyvSelectionEffectUtils,
} from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HyvChart as Chart } from '../chart';
import { HyvChartObjPeer } from '../interaction/peer';
import { sortMarkers } from '../rules/bubbles';
import { getSeriesCount } from '../rules/data';
import { getMarkerFill } from '../rules/fills';
import { getColor, getMarkerColor, getMarkerShape } from '../rules/styles';
import { getBriefTip, hasDatatips } from '../rules/tooltips';
import { getPoints, type Point } from './points';
import { describe, invisibleFill, setBorder } from './shapes';

/** What a finger hits without aim. */
const MIN_TOUCH_SIZE = 16;

/** Pixels between points that can be told apart. Those between them are described with the one before. */
const MIN_DISTANCE = 4;
const MIN_DISTANCE_WITH_CURSOR = 12;

/** Large markers come first, so that small ones stay in sight. */
export function renderAllMarkers(chart: Chart, container: HyvContainer): void {
  const markers: HyvMarker[] = [];
  for (let series = 0; series < getSeriesCount(chart); series += 1) {
    markers.push(...createMarkers(chart, getPoints(chart, series)));
  }
  sortMarkers(markers);
  addMarkers(chart, container, markers);
}

/** Those of a series. */
export function renderMarkers(chart: Chart, container: HyvContainer, points: (Point | null)[]): void {
  addMarkers(chart, container, createMarkers(chart, points));
}

function addMarkers(chart: Chart, container: HyvContainer, markers: HyvMarker[]): void {
  const layer = new HyvContainer(chart.getContext());
  container.addChild(layer);
  for (const marker of markers) {
    layer.addChild(marker);
  }
}

function createMarkers(chart: Chart, points: (Point | null)[]): HyvMarker[] {
  const hasOwn = chart.isSelectionSupported();
  const hasTips = hasDatatips(chart);
  const hasCursor = chart.__isDataCursorEnabled();
  // An unseen target needs a place of its own to be hit. Where the data cursor finds the values, only readers need it.
  const isFar = ({ x, y }: Point, last: Point, isNext: boolean) =>
    hasCursor
      ? Math.abs(x - last.x) >= (isNext ? MIN_DISTANCE_WITH_CURSOR : MIN_TOUCH_SIZE)
      : Math.max(Math.abs(x - last.x), Math.abs(y - last.y)) >= MIN_DISTANCE;
  /** Each point that gets one, with those after it that have no room for theirs. */
  const crowds: Point[][] = [];
  for (const point of points) {
    if (point?.canHaveMarker) {
      const crowd = crowds[crowds.length - 1];
      if (hasOwn || point.isShown || (hasTips && (!crowd || isFar(point, crowd[0], crowd.length === 1)))) {
        crowds.push([point]);
      } else if (hasTips) {
        crowd.push(point);
      }
      chart._currentMarkers.push(point);
    }
  }
  return crowds.map(([point, ...others]) => {
    const { series, group } = point;
    const marker = createMarker(chart, point);
    point.shape = marker;
    const tips = others.map((other) => getBriefTip(chart, series, other.group));
    describe(marker, chart, series, group, tips);
    HyvChartObjPeer.associate(marker, chart, series, group);
    return marker;
  });
}

function createMarker(chart: Chart, point: Point): HyvMarker {
  if (point.isShown) {
    return createShownMarker(chart, point);
  }
  return chart.isSelectionSupported()
    ? createTarget(chart, point)
    : createTipTarget(chart.getContext(), point);
}

function createShownMarker(chart: Chart, point: Point): HyvMarker {
  const { series, group } = point;
  const shape = HyvMarker.convertShapeString(getMarkerShape(chart, series, group));
  const marker = new HyvMarker(chart.getContext(), shape, ...getBox(point, point.width));
  marker.setFill(getMarkerFill(chart, series, group));
  setBorder(marker, chart, series, group);
  if (chart.isSelectionSupported()) {
    marker.setCursor(HyvSelectionEffectUtils.getSelectingCursor());
    marker.setDataColor(getMarkerColor(chart, series, group));
  }
  addTouchTarget(marker, point);
  return marker;
}

/** Shows itself once it is touched or selected. */
function createTarget(chart: Chart, point: Point): HyvMarker {
  const box = getBox(point, point.width);
  const marker = new HyvSelectableLineMarker(chart.getContext(), HyvMarker.SQUARE, ...box);
  marker.setFill(invisibleFill);
  marker.setDataColor(getColor(chart, point.series, point.group));
  marker.setCursor(HyvSelectionEffectUtils.getSelectingCursor());
  marker.setZOrderManager(chart);
  addTouchTarget(marker, point);
  return marker;
}

function addTouchTarget(marker: HyvMarker, point: Point): void {
  if (point.width < getLeastSize()) {
    marker.addChild(createTipTarget(marker.getContext(), point));
  }
}

/** Has nothing to show of its own, so that it can be as large as a finger needs it. */
function createTipTarget(context: HyvContext, point: Point): HyvMarker {
  const box = getBox(point, Math.max(point.width, getLeastSize()));
  const marker = new HyvMarker(context, HyvMarker.SQUARE, ...box);
  marker.setFill(invisibleFill);
  return marker;
}

function getLeastSize(): number {
  return HyvAgent.getAgent().isTouchDevice() ? MIN_TOUCH_SIZE : 0;
}

function getBox({ x, y }: Point, size: number): [x: number, y: number, width: number, height: number] {
  return [x - size / 2, y - size / 2, size, size];
}
