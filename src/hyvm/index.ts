import './publish';
import { Framework, inWww, level } from '../core/base';
import { registerRenderers } from '../runtime';
import { CommonChart } from './charts/chart';
import { CommonGauge } from './gauges/gauge';
import { geographicMapRenderer } from './geographic-map/renderer';
import { dataLayerRenderer } from './layers/data-layer';
import { thematicMapRenderer } from './maps/map';
import { sparkChartRenderer } from './spark/spark-chart';

if (Framework.isLoggable(level.WARNING)) {
  // Only who writes pages has them checked.
  zux.includeScript(inWww('js/page-language.js'));
  zux.includeScript(inWww('js/hyvm/page-language.js'));
}

const gauge = new CommonGauge();

registerRenderers('hyvm', {
  areaChart: new CommonChart('area'),
  areaDataLayer: dataLayerRenderer,
  barChart: new CommonChart('bar'),
  bubbleChart: new CommonChart('bubble'),
  comboChart: new CommonChart('combo'),
  dialGauge: gauge,
  geographicMap: geographicMapRenderer,
  horizontalBarChart: new CommonChart('horizontalBar'),
  ledGauge: gauge,
  lineChart: new CommonChart('line'),
  pieChart: new CommonChart('pie'),
  pointDataLayer: dataLayerRenderer,
  ratingGauge: gauge,
  scatterChart: new CommonChart('scatter'),
  sparkChart: sparkChartRenderer,
  statusMeterGauge: gauge,
  thematicMap: thematicMapRenderer,
});
