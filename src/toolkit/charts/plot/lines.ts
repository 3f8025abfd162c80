import { type HyvContainer, HyvPolyline, HyvSolidStroke, HyvStroke } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { HyvChartObjPeer } from '../interaction/peer';
import { getRenderedSeries } from '../rules/stacking';
import { getColor, getLineStyle, getLineWidth } from '../rules/styles';
import type { Clip } from './clip';
import { renderMarkers } from './markers';
import { getCorners, getPoints, getRuns, pieces } from './points';

export function renderLines(chart: Chart, container: HyvContainer, clip: Clip): void {
  const lineSeries = getRenderedSeries(chart, 'line');
  const group = clip.createGroup(container);
  const points = lineSeries.map((series) => getPoints(chart, series));
  for (const [i, series] of lineSeries.entries()) {
    const stroke = createStroke(chart, series);
    for (const [index, run] of getRuns(chart, series, points[i]).entries()) {
      // A single value between gaps shows as a dot.
      const drawn = run.length > 1 ? run : [...run, ...run];
      const line = new HyvPolyline(chart.getContext(), getCorners(drawn));
      pieces.set(line, { index, points: drawn });
      line.setFill(null);
      line.setStroke(stroke);
      group.addChild(line);
      HyvChartObjPeer.associate(line, chart, series);
    }
  }
  for (const ofSeries of points) {
    renderMarkers(chart, container, ofSeries);
  }
}

function createStroke(chart: Chart, series: number): HyvStroke {
  const stroke = new HyvSolidStroke(getColor(chart, series), 1, getLineWidth(chart, series));
  const type = HyvStroke.convertTypeString(getLineStyle(chart, series));
  // Round ends would close the gaps between dots.
  const end = type === HyvStroke.SOLID ? HyvStroke.ROUND : HyvStroke.BUTT;
  stroke.setStyle(type, null, HyvStroke.ROUND, end);
  return stroke;
}
