import {
  HyvClipPath,
  HyvColorUtils,
  type HyvContainer,
  HyvLinearGradientFill,
  type HyvRectangle,
  HyvSolidStroke,
} from '../../../../toolkit';
import { getThresholdColor, getValueColor } from '../thresholds';
import { HyvStatusMeterGaugeIndicator } from './indicator';
import type { MeterScale } from './scale';
import type { HyvStatusMeterGauge } from './status-meter-gauge';

export function isPlotAreaShown(gauge: HyvStatusMeterGauge): boolean {
  const { plotArea, thresholdDisplay } = gauge.__getOptions();
  return plotArea.rendered !== 'off' && (plotArea.rendered !== 'auto' || thresholdDisplay !== 'onIndicator');
}

export function getPlotAreaColor(gauge: HyvStatusMeterGauge): string {
  const byThreshold = gauge.colorsValueByThreshold() ? null : getValueColor(gauge);
  return byThreshold || gauge.__getOptions().plotArea.color;
}

/** Draws the whole range, in one colour or in those of the thresholds. */
export function drawPlotArea(
  gauge: HyvStatusMeterGauge,
  container: HyvContainer,
  scale: MeterScale,
  bounds: HyvRectangle,
): void {
  const { thresholds, maxValue } = gauge.__getData();
  if (gauge.__getOptions().thresholdDisplay !== 'all' || !thresholds.length) {
    drawBar(gauge, container, scale, bounds, getPlotAreaColor(gauge));
    return;
  }
  // Each covers the start of the one above it.
  for (let i = thresholds.length - 1; i >= 0; i--) {
    const { maxValue: bound } = thresholds[i];
    const isLast = i === thresholds.length - 1;
    if (isLast || typeof bound === 'number') {
      const bar = drawBar(gauge, container, scale, bounds, getThresholdColor(thresholds[i], i));
      if (!isLast) {
        const edge = scale.getCoordAt(bound ?? maxValue);
        const clipPath = new HyvClipPath(gauge.createClipId(`pacp${i}`));
        clipPath.addRect(Math.min(scale.start, edge), bounds.y, Math.abs(edge - scale.start), bounds.h);
        bar.setClipPath(clipPath);
      }
    }
  }
}

function drawBar(
  gauge: HyvStatusMeterGauge,
  container: HyvContainer,
  { start, end }: MeterScale,
  { y, h }: HyvRectangle,
  color: string,
): HyvStatusMeterGaugeIndicator {
  const bar = new HyvStatusMeterGaugeIndicator(container.getContext(), start, end, y, y + h, true);
  const { getDarker, getBrighter } = HyvColorUtils;
  const colors = [getDarker(color, 0.9), color, getBrighter(color, 0.7)];
  bar.setFill(new HyvLinearGradientFill(270, colors, [1, 1, 1], [0, 0.04, 0.73]));
  const { borderColor } = gauge.__getOptions().plotArea;
  if (borderColor) {
    bar.setStroke(new HyvSolidStroke(borderColor));
  }
  bar.setMouseEnabled(false);
  container.addChild(bar);
  return bar;
}
