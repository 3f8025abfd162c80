import type { HyvChart as Chart } from '../chart';
import type { HyvChartObjPeer } from '../interaction/peer';
import type { HyvPieChart } from '../pie/pie-chart';
import { getRuns } from '../plot/points';
import type { ChartData, ChartType } from '../records';
import { findSeries } from '../rules/stacking';
import { getSeriesType } from '../rules/styles';

/** What a chart shows, as the next drawing may want to start from it. */
export interface Drawing {
  type: ChartType;
  peers: HyvChartObjPeer[];
  pieChart: HyvPieChart | null;
  /** Series -> the groups of the points of each of its lines or areas. */
  lineGroups: number[][][];
  getData(): ChartData;
}

export function recordDrawing(chart: Chart): Drawing {
  const data = chart.getData();
  return {
    type: chart.getType(),
    peers: chart.getObjects(),
    pieChart: chart.pieChart,
    lineGroups: findSeries(chart, () => true).map((series) => getLineGroups(chart, series)),
    getData: () => data,
  };
}

function getLineGroups(chart: Chart, series: number): number[][] {
  const type = getSeriesType(chart, series);
  if (type !== 'line' && type !== 'area') {
    return [];
  }
  return getRuns(chart, series)
    .filter((run) => type === 'line' || run.length > 1)
    .map((run) => run.map(({ group }) => group));
}
