// The feature's own look for its charts, gauges and maps.
const line = { lineColor: '#d9dde2' };
window.CustomChartStyle = {
  styleDefaults: {
    colors: ['#0b5fae', '#f2a33a', '#3aa387', '#9db4cc'],
    borderColor: '#ffffff',
    seriesEffect: 'color',
  },
  layout: { gapRatio: 1, outerGapWidth: 0, outerGapHeight: 0, titlePlotAreaGap: 16 },
  xAxis: { axisLine: line },
  yAxis: { axisLine: { rendered: false }, majorTick: line },
};
window.CustomGaugeStyle = { visualEffects: 'none' };
window.CustomThematicMapStyle = {
  areaSelected: { borderColor: '#0a3d73' },
  styleDefaults: { colors: ['#5b9bd5', '#9cc3e6', '#cfe2f3'] },
};
