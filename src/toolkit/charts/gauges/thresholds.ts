import type { HyvGauge } from './gauge';
import type { ReferenceObject, Threshold } from './records';

/** Red, yellow and green, for thresholds without a colour of their own. */
export const _THRESHOLD_COLOR_RAMP = ['#D62800', '#FFCF21', '#84AE31'];

export function hasData(gauge: HyvGauge): boolean {
  return gauge.__getData().value !== null;
}

/** The first threshold that reaches up to the value; -1 without thresholds. */
export function getValueThresholdIndex(gauge: HyvGauge): number {
  const { value, thresholds } = gauge.__getData();
  const index = thresholds.findIndex(({ maxValue }) => (maxValue ?? Number.NaN) >= (value ?? 0));
  return index < 0 ? thresholds.length - 1 : index;
}

export function getThreshold(gauge: HyvGauge, index: number): Threshold | null {
  return gauge.__getData().thresholds[index] ?? null;
}

export function getReferenceObject(gauge: HyvGauge, index: number): ReferenceObject | null {
  return gauge.__getData().referenceObjects[index] ?? null;
}

export function getThresholdColor({ color }: Threshold, index: number): string {
  return color || _THRESHOLD_COLOR_RAMP[Math.min(index, _THRESHOLD_COLOR_RAMP.length - 1)];
}

export function getColor(gauge: HyvGauge): string {
  return (gauge.__colorsValueByThreshold() && getValueColor(gauge)) || gauge.__getOptions().color;
}

export function getBorderColor(gauge: HyvGauge): string | null | undefined {
  const threshold = getThreshold(gauge, getValueThresholdIndex(gauge));
  return (gauge.__colorsValueByThreshold() && threshold?.borderColor) || gauge.__getOptions().borderColor;
}

/** The colour of the threshold that the value is in; null without thresholds. */
export function getValueColor(gauge: HyvGauge): string | null {
  const index = getValueThresholdIndex(gauge);
  const threshold = getThreshold(gauge, index);
  return threshold && getThresholdColor(threshold, index);
}
