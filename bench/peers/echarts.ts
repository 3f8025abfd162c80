/*
 * Draws the measured charts with ECharts as SVG, keeping the current chart for `change`.
 */
import * as echarts from 'echarts';
import { type ChartInput, getPlace, HEIGHT, WIDTH } from './drawing';

let chart: echarts.ECharts | undefined;

/**
 * An area chart has no type of its own here: it is a line series with an `areaStyle`, and the
 * common `stack` name piles the series up.
 */
const getOptions = ({ type, groups, series }: ChartInput): echarts.EChartsOption => ({
  animation: false,
  tooltip: { trigger: 'axis' },
  legend: {},
  xAxis: { type: 'category', data: groups },
  yAxis: {},
  series: series.map(({ name, data }) =>
    type === 'bar'
      ? { type, name, data }
      : { type: 'line', name, data, ...(type === 'area' ? { stack: 'all', areaStyle: {} } : {}) },
  ),
});

window.drawing = {
  draw(input) {
    // An instance belongs to its element, so the old one must go before `init` takes the same
    // place again.
    chart?.dispose();
    chart = echarts.init(getPlace(), null, { renderer: 'svg', width: WIDTH, height: HEIGHT });
    chart.setOption(getOptions(input));
  },
  change: (input) => chart?.setOption(getOptions(input)),
};
