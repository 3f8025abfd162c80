import type { HyvChart as Chart } from '../chart';
import type { HyvChartObjPeer } from '../interaction/peer';
import type { HyvPieChart } from '../pie/pie-chart';
import type { ChartData, ChartType } from '../records';

/** What a chart shows, as the next drawing may want to start from it. */
export interface Drawing {
  type: ChartType;
  peers: HyvChartObjPeer[];
  pieChart: HyvPieChart | null;
  getData(): ChartData;
}

export function recordDrawing(chart: Chart): Drawing {
  const data = chart.getData();
  return {
    type: chart.getType(),
    peers: chart.getObjects(),
    pieChart: chart.pieChart,
    getData: () => data,
  };
}
