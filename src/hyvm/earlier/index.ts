import './publish';
import { registerRenderers } from '../../runtime';
import { CommonGauge } from '../gauges/gauge';
import { geographicMapRenderer } from '../geographic-map/renderer';
import { dataLayerRenderer } from '../layers/data-layer';
import { thematicMapRenderer } from '../maps/map';
import { SparkChart } from '../spark/spark-chart';
import { EarlierChart } from './chart';
import { sampleChart } from './sample-chart';
import { withOwnSize } from './size';
import { sourceViewer } from './source-viewer';

const gauge = withOwnSize(new CommonGauge());

registerRenderers('hyvm', {
  areaChart: withOwnSize(new EarlierChart('area')),
  areaDataLayer: dataLayerRenderer,
  barChart: withOwnSize(new EarlierChart('bar')),
  bubbleChart: withOwnSize(new EarlierChart('bubble')),
  chart: sampleChart,
  comboChart: withOwnSize(new EarlierChart('combo')),
  dialGauge: gauge,
  geographicMap: geographicMapRenderer,
  horizontalBarChart: withOwnSize(new EarlierChart('horizontalBar')),
  ledGauge: gauge,
  lineChart: withOwnSize(new EarlierChart('line')),
  pieChart: withOwnSize(new EarlierChart('pie')),
  pointDataLayer: dataLayerRenderer,
  scatterChart: withOwnSize(new EarlierChart('scatter')),
  sourceViewer,
  sparkChart: withOwnSize(new SparkChart()),
  statusMeterGauge: gauge,
  thematicMap: withOwnSize(thematicMapRenderer),
});
