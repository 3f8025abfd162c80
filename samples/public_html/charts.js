// The feature's own look for its charts, gauges and maps, in the skin's colours.
const line = { lineColor: 'var(--zux-hairline)' };
window.CustomChartStyle = {
  styleDefaults: {
    colors: ['var(--zux-accent)', '#f2a33a', '#3aa387', '#9db4cc'],
    borderColor: 'var(--zux-surface)',
    seriesEffect: 'color',
  },
  layout: { gapRatio: 1, outerGapWidth: 0, outerGapHeight: 0, titlePlotAreaGap: 16 },
  xAxis: { axisLine: line },
  yAxis: { axisLine: { rendered: false }, majorTick: line },
};
window.CustomGaugeStyle = { visualEffects: 'none' };
window.CustomThematicMapStyle = {
  areaSelected: { borderColor: 'var(--zux-accent-pressed)' },
  styleDefaults: { colors: ['#5b9bd5', '#9cc3e6', '#cfe2f3'] },
};
