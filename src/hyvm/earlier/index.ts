import './publish';
import { type Renderer, registerRenderers } from '../../runtime';
import { CommonChart } from '../charts/chart';
import { geographicMapRenderer } from '../geographic-map/renderer';
import { ThematicMapRenderer } from '../maps/map';
import { applyItemStyle } from '../maps/styles';
import { SparkChart } from '../spark/spark-chart';
import { withFewerAttributes } from './attributes';
import { rowLayerRenderer } from './data-layer';
import { EarlierGauge } from './gauge';
import { sampleChart } from './sample-chart';
import { withOwnSize } from './size';
import { sourceViewer } from './source-viewer';

const adapt = <Kind extends Renderer<HTMLElement>>(renderer: Kind) =>
  withOwnSize(withFewerAttributes(renderer));
const gauge = adapt(new EarlierGauge());

registerRenderers('hyvm', {
  areaChart: adapt(new CommonChart('area')),
  areaDataLayer: rowLayerRenderer,
  barChart: adapt(new CommonChart('bar')),
  bubbleChart: adapt(new CommonChart('bubble')),
  chart: sampleChart,
  comboChart: adapt(new CommonChart('combo')),
  dialGauge: gauge,
  geographicMap: withFewerAttributes(geographicMapRenderer),
  horizontalBarChart: adapt(new CommonChart('horizontalBar')),
  ledGauge: gauge,
  lineChart: adapt(new CommonChart('line')),
  pieChart: adapt(new CommonChart('pie')),
  pointDataLayer: rowLayerRenderer,
  scatterChart: adapt(new CommonChart('scatter')),
  sourceViewer,
  sparkChart: adapt(new SparkChart('chart.')),
  statusMeterGauge: gauge,
  thematicMap: adapt(new ThematicMapRenderer(applyItemStyle)),
});
