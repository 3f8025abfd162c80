import {
  HyvAnimator,
  HyvAnimFadeIn,
  HyvAnimMoveBy,
  HyvCustomAnimation,
  HyvEasing,
  HyvMarker,
  HyvParallelPlayable,
  type HyvPlayable,
  HyvPoint,
  HyvPolygon,
  HyvPolyline,
} from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { HyvChartObjPeer } from '../interaction/peer';
import { type BarBox, getBarBox, getOutline } from '../plot/bar-box';
import { getValueAxis, invisibleFill } from '../plot/shapes';
import { isStacked } from '../rules/stacking';
import { getAnimationDuration } from '../rules/styles';
import { isBubble, isScatter } from '../rules/types';
import { movePoints, moveShape } from './move-shape';

/** Markers wait until the lines have almost found their places. */
const MARKER_DELAY = 0.8;
const OVERSHOOT = 2.5;
/** Not 0, which would flatten the marker for good. */
const SMALLEST = 0.01;

/** Lets the first drawing grow into place; null when nothing moves. */
export function createAnimation(chart: Chart): HyvPlayable | null {
  const animations = chart.getObjects().map((peer) => animateItem(chart, peer));
  const moving = animations.filter((animation) => animation !== null);
  return moving.length ? new HyvParallelPlayable(chart.getContext(), moving) : null;
}

function animateItem(chart: Chart, peer: HyvChartObjPeer): HyvPlayable | null {
  const [shape] = peer.getDisplayables();
  const duration = getAnimationDuration(chart);
  if (shape instanceof HyvPolyline) {
    const points = shape.getPoints();
    return movePoints(shape, _getMeanPoints(points), points, duration);
  }
  if (shape instanceof HyvPolygon) {
    if (peer.getSeriesType() === 'bar') {
      const box = getBarBox(chart, shape);
      return moveShape(shape, layBar(chart, peer, box), box, duration, (moved) =>
        shape.setPoints(getOutline(chart, moved)),
      );
    }
    const points = shape.getPoints();
    return movePoints(shape, layArea(points), points, duration);
  }
  if (!(shape instanceof HyvMarker)) {
    return null;
  }
  if (isBubble(chart)) {
    return slideIn(shape, duration);
  }
  if (isScatter(chart)) {
    return popIn(shape, duration);
  }
  return shape.getFill() !== invisibleFill && duration >= MARKER_DELAY
    ? new HyvAnimFadeIn(chart.getContext(), shape, duration - MARKER_DELAY, MARKER_DELAY)
    : null;
}

/** The line at its mean height, without the highest and the lowest point; one of two points starts as a dot. */
export function _getMeanPoints(points: number[]): number[] {
  const heights = points.filter((_, index) => index % 2 === 1);
  const sum = heights.reduce((total, y) => total + y, 0);
  const [count, first] = [heights.length, heights[0]];
  const inner = sum - Math.min(...heights) - Math.max(...heights);
  const level = Math.round(count > 2 ? inner / (count - 2) : first);
  return points.map((value, index) => (index % 2 === 1 ? level : count === 2 ? points[0] : value));
}

/** A stacked bar starts on the baseline too, and not on the bar below it. */
function layBar(chart: Chart, peer: HyvChartObjPeer, [left, right, foot]: BarBox): BarBox {
  const baseline = getValueAxis(chart, peer.getSeriesIndex())?.getBaselineCoord() ?? foot;
  return [left, right, isStacked(chart) ? baseline : foot, baseline];
}

/** The last two points stand on the baseline. */
function layArea(points: number[]): number[] {
  return points.map((value, index) => (index % 2 === 1 ? points[points.length - 1] : value));
}

function slideIn(marker: HyvMarker, duration: number): HyvPlayable {
  const context = marker.getContext();
  const way = marker.getSize() / 2;
  marker.setTranslateX(way);
  marker.setTranslateY(way);
  return new HyvParallelPlayable(context, [
    new HyvAnimFadeIn(context, marker, duration),
    new HyvAnimMoveBy(context, marker, new HyvPoint(-way, -way), duration),
  ]);
}

/** Scaling alone would move the marker too: it keeps its middle in place. */
function popIn(marker: HyvMarker, duration: number): HyvPlayable {
  const animation = new HyvCustomAnimation(marker.getContext(), marker, duration);
  const [x, y] = [marker.getX() + marker.getScaledWidth() / 2, marker.getY() + marker.getScaledHeight() / 2];
  const scale = (size: number): void => {
    marker.setScaleX(size);
    marker.setScaleY(size);
    marker.setTranslateX(x * (1 - size));
    marker.setTranslateY(y * (1 - size));
  };
  scale(SMALLEST);
  animation.getAnimator().setEasing((progress) => HyvEasing.backOut(progress, OVERSHOOT));
  animation.getAnimator().addProp(HyvAnimator.TYPE_NUMBER, marker, marker.getScaleX, scale, 1);
  return animation;
}
