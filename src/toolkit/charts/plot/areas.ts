import { type HyvContainer, HyvPolygon } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { HyvChartObjPeer } from '../interaction/peer';
import { getAreaFill } from '../rules/fills';
import { getRenderedSeries, isStacked } from '../rules/stacking';
import type { Clip } from './clip';
import { renderMarkers } from './markers';
import { getCorners, getPoints, getRuns, type Point, pieces } from './points';
import { getValueAxis, setBorder } from './shapes';

/** In a stack, each area is painted over the one above it. */
export function renderAreas(chart: Chart, container: HyvContainer, clip: Clip): void {
  const areaSeries = getRenderedSeries(chart, 'area');
  if (!isStacked(chart)) {
    for (const series of areaSeries) {
      renderMarkers(chart, container, renderArea(chart, container, clip, series));
    }
    return;
  }
  const points = areaSeries.reverse().map((series) => renderArea(chart, container, clip, series));
  for (const ofSeries of points) {
    renderMarkers(chart, container, ofSeries);
  }
}

/** Answers with the points, where the markers come. */
function renderArea(chart: Chart, container: HyvContainer, clip: Clip, series: number): (Point | null)[] {
  const baseline = getValueAxis(chart, series)?.getBaselineCoord() ?? 0;
  const fill = getAreaFill(chart, series);
  const points = getPoints(chart, series);
  const runs = getRuns(chart, series, points).filter(({ length }) => length > 1);
  for (const [index, run] of runs.entries()) {
    const corners = getCorners(run);
    const outline = [...corners, corners[corners.length - 2], baseline, corners[0], baseline];
    const area = new HyvPolygon(chart.getContext(), outline);
    pieces.set(area, { index, points: run });
    area.setFill(fill);
    setBorder(area, chart, series);
    clip.createGroup(container).addChild(area);
    HyvChartObjPeer.associate(area, chart, series);
    chart._currentAreas.push(area);
  }
  return points;
}
