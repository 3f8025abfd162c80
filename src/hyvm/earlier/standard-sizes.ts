import { DEFAULT_COMPONENT_SIZES } from '../frame/size';

export { DEFAULT_CHART_HEIGHT, DEFAULT_CHART_WIDTH } from '../frame/size';

const { sparkChart, ledGauge, dialGauge, statusMeterGauge } = DEFAULT_COMPONENT_SIZES;
export const { width: DEFAULT_SPARK_CHART_WIDTH, height: DEFAULT_SPARK_CHART_HEIGHT } = sparkChart;
export const { width: DEFAULT_LED_GAUGE_WIDTH, height: DEFAULT_LED_GAUGE_HEIGHT } = ledGauge;
export const { width: DEFAULT_DIAL_GAUGE_WIDTH, height: DEFAULT_DIAL_GAUGE_HEIGHT } = dialGauge;
export const { width: DEFAULT_STATUS_METER_GAUGE_WIDTH, height: DEFAULT_STATUS_METER_GAUGE_HEIGHT } =
  statusMeterGauge;
