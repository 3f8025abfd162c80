import { HyvClipPath, type HyvContainer, HyvSolidStroke } from '../../../../toolkit';
import type { HyvGauge } from '../gauge';
import { createShades } from '../led/gloss';
import { getThresholdColor, getValueColor } from '../thresholds';
import type { StatusMeterOptions } from './defaults';
import { HyvStatusMeterGaugeIndicator } from './indicator';
import type { MeterScale } from './scale';
import type { HyvStatusMeterGauge } from './status-meter-gauge';

export function isPlotAreaShown(gauge: HyvStatusMeterGauge): boolean {
  const { plotArea, thresholdDisplay } = gauge.__getOptions();
  return plotArea.rendered !== 'off' && (plotArea.rendered !== 'auto' || thresholdDisplay !== 'onIndicator');
}

/** Other gauges have no plot area, but may be asked for its colour. */
export function getPlotAreaColor(gauge: HyvGauge): string {
  const { plotArea, thresholdDisplay }: Partial<StatusMeterOptions> = gauge.__getOptions();
  const byThreshold = thresholdDisplay === 'onIndicator' ? null : getValueColor(gauge);
  return byThreshold || plotArea?.color || '';
}

/** Draws the whole range, in one colour or in those of the thresholds. */
export function drawPlotArea(gauge: HyvStatusMeterGauge, container: HyvContainer, scale: MeterScale): void {
  const { thresholds, maxValue } = gauge.__getData();
  if (gauge.__getOptions().thresholdDisplay !== 'all' || !thresholds.length) {
    drawBar(gauge, container, scale, getPlotAreaColor(gauge));
    return;
  }
  // Each covers the start of the one above it.
  for (let i = thresholds.length - 1; i >= 0; i--) {
    const { maxValue: bound } = thresholds[i];
    const isLast = i === thresholds.length - 1;
    if (isLast || typeof bound === 'number') {
      const bar = drawBar(gauge, container, scale, getThresholdColor(thresholds[i], i));
      if (!isLast) {
        const edge = scale.getCoordAt(bound ?? maxValue);
        const clipPath = new HyvClipPath(gauge.__createClipId(`pacp${i}`));
        const { y, h } = scale.bounds;
        clipPath.addRect(Math.min(scale.start, edge), y, Math.abs(edge - scale.start), h);
        bar.setClipPath(clipPath);
      }
    }
  }
}

function drawBar(
  gauge: HyvStatusMeterGauge,
  container: HyvContainer,
  { start, end, bounds: { y, h } }: MeterScale,
  color: string,
): HyvStatusMeterGaugeIndicator {
  const bar = new HyvStatusMeterGaugeIndicator(container.getContext(), start, end, y, y + h, true);
  bar.setFill(createShades(color, [0, 0.04, 0.73]));
  const { borderColor } = gauge.__getOptions().plotArea;
  if (borderColor) {
    bar.setStroke(new HyvSolidStroke(borderColor));
  }
  bar.setMouseEnabled(false);
  container.addChild(bar);
  return bar;
}
