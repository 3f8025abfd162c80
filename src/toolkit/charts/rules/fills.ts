import {
  HyvColorUtils,
  type HyvFill,
  HyvLinearGradientFill,
  HyvRadialGradientFill,
  HyvSolidFill,
} from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { getColor, getMarkerColor, getMarkerShape, getSeriesEffect } from './styles';
import { isBubble, isSpark } from './types';

const { getDarker, getPastel } = HyvColorUtils;

function hasGradients(chart: Chart): boolean {
  return getSeriesEffect(chart) === 'gradient';
}

export function getBarFill(chart: Chart, series: number, group: number, horizontal: boolean): HyvFill {
  const color = getColor(chart, series, group);
  if (!hasGradients(chart)) {
    return new HyvSolidFill(color);
  }
  const colors = [
    getPastel(color, 0.15),
    getPastel(color, 0.45),
    getPastel(color, 0.25),
    color,
    getPastel(color, 0.15),
    getDarker(color, 0.9),
  ];
  return new HyvLinearGradientFill(horizontal ? 270 : 0, colors, null, [0, 0.15, 0.3, 0.65, 0.85, 1]);
}

export function getAreaFill(chart: Chart, series: number, group?: number): HyvFill {
  const color = getColor(chart, series, group);
  if (!hasGradients(chart)) {
    return new HyvSolidFill(color);
  }
  const colors = isSpark(chart)
    ? [getDarker(color, 0.5), color, getPastel(color, 0.5)]
    : [getPastel(color, 0.5), color, getDarker(color, 0.7)];
  return new HyvLinearGradientFill(270, colors, null, [0, 0.5, 1]);
}

export function getMarkerFill(chart: Chart, series: number, group: number): HyvFill {
  const color = getMarkerColor(chart, series, group);
  if (!isBubble(chart) || !hasGradients(chart)) {
    return new HyvSolidFill(color);
  }
  if (getMarkerShape(chart, series, group) === 'human') {
    const colors = [getPastel(color, 0.2), getPastel(color, 0.1), color, getDarker(color, 0.8)];
    return new HyvLinearGradientFill(315, colors, null, [0, 0.3, 0.7, 1]);
  }
  const colors = [getPastel(color, 0.15), color, getDarker(color, 0.9), getDarker(color, 0.8)];
  return new HyvRadialGradientFill(colors, null, [0, 0.5, 0.75, 1]);
}
