import './publish';
import { registerRenderers } from '../runtime';
import { CommonChart } from './charts/chart';
import { CommonGauge } from './gauges/gauge';
import { SparkChart } from './spark/spark-chart';

const gauge = new CommonGauge();

registerRenderers('hyvm', {
  areaChart: new CommonChart('area'),
  barChart: new CommonChart('bar'),
  bubbleChart: new CommonChart('bubble'),
  comboChart: new CommonChart('combo'),
  dialGauge: gauge,
  horizontalBarChart: new CommonChart('horizontalBar'),
  ledGauge: gauge,
  lineChart: new CommonChart('line'),
  pieChart: new CommonChart('pie'),
  ratingGauge: gauge,
  scatterChart: new CommonChart('scatter'),
  sparkChart: new SparkChart(),
  statusMeterGauge: gauge,
});
