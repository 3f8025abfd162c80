import type { HyvChart as Chart } from '../chart';

export function isSpark(chart: Chart): boolean {
  return chart.getOptions().chart.__spark;
}

export function isCombo(chart: Chart): boolean {
  return chart.getType() === 'combo';
}

export function isHorizontal(chart: Chart): boolean {
  return chart.getType() === 'horizontalBar';
}

export function isBar(chart: Chart): boolean {
  return chart.getType() === 'bar' || isHorizontal(chart);
}

export function isLine(chart: Chart): boolean {
  return chart.getType() === 'line';
}

export function isArea(chart: Chart): boolean {
  return chart.getType() === 'area';
}

export function isScatter(chart: Chart): boolean {
  return chart.getType() === 'scatter';
}

export function isBubble(chart: Chart): boolean {
  return chart.getType() === 'bubble';
}

export function isPie(chart: Chart): boolean {
  return chart.getType() === 'pie';
}

export function hasAxes(chart: Chart): boolean {
  return !isPie(chart);
}

export function isDualY(chart: Chart): boolean {
  return hasAxes(chart) && !isScatter(chart) && !isBubble(chart);
}
