import { type HyvContainer, HyvPolygon } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { HyvChartObjPeer } from '../interaction/peer';
import { getAreaFill } from '../rules/fills';
import { getRenderedSeries, isStacked } from '../rules/stacking';
import type { Clip } from './clip';
import { renderMarkersOfSeries } from './markers';
import { getPointsForSeries } from './points';
import { getValueAxis, setBorder } from './shapes';

/** In a stack, each area is painted over the one above it. */
export function renderAreas(chart: Chart, container: HyvContainer, clip: Clip): void {
  const areaSeries = getRenderedSeries(chart, 'area');
  if (!isStacked(chart)) {
    for (const series of areaSeries) {
      renderArea(chart, container, clip, series);
      renderMarkersOfSeries(chart, container, series);
    }
    return;
  }
  areaSeries.reverse();
  for (const series of areaSeries) {
    renderArea(chart, container, clip, series);
  }
  for (const series of areaSeries) {
    renderMarkersOfSeries(chart, container, series);
  }
}

function renderArea(chart: Chart, container: HyvContainer, clip: Clip, series: number): void {
  const baseline = getValueAxis(chart, series)?.getBaselineCoord() ?? 0;
  const fill = getAreaFill(chart, series);
  for (const points of getPointsForSeries(chart, series)) {
    if (points.length > 2) {
      const outline = [...points, points[points.length - 2], baseline, points[0], baseline];
      const area = new HyvPolygon(chart.getContext(), outline);
      area.setFill(fill);
      setBorder(area, chart, series);
      clip.createGroup(container).addChild(area);
      HyvChartObjPeer.associate(area, chart, series);
      chart._currentAreas.push(area);
    }
  }
}
