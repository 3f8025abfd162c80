import { mergeOptions } from '../defaults';
import type { GaugeOptions } from '../records';

export interface LedOptions extends GaugeOptions {
  type: string;
}

/** The label has no colour of its own, so that it can stand out from the lamp. */
export const VERSION_1 = { type: 'circle', metricLabel: { labelStyle: 'font-size: 13px;' } };

export function calcOptions(options?: object | null): LedOptions {
  return mergeOptions(options, VERSION_1);
}
