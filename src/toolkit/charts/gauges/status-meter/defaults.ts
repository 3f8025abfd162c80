import { mergeOptions } from '../defaults';
import type { GaugeOptions } from '../records';

export interface StatusMeterOptions extends GaugeOptions {
  plotArea: { color: string; borderColor?: string | null; rendered?: string | boolean | null };
  /** On the bar, as bands of the plot area ("all"), or as the plot area's colour. */
  thresholdDisplay: string;
  /** The bar's share of the height. */
  indicatorSize: number;
}

/** The colours are for drawings without a tag; a tag's follow the style sheets. */
export const VERSION_1 = {
  plotArea: { color: '#AAAAAA', borderColor: '#C6C6C6', rendered: 'auto' },
  thresholdDisplay: 'onIndicator',
  indicatorSize: 1,
};

export function calcOptions(options?: object | null): StatusMeterOptions {
  return mergeOptions(options, VERSION_1);
}
