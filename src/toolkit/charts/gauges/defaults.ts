import { HyvJSONUtils, readOptions } from '../../../toolkit';
import type { GaugeOptions } from './records';
import { standardStyle } from './standards.data';

/** Colours and the style of texts are for drawings without a tag; a tag's follow its attributes and the style sheets. */
export const VERSION_1: GaugeOptions = {
  ...standardStyle,
  color: '#313842',
  borderColor: null,
  emptyText: null,
  readOnly: 'true',
  metricLabel: {
    autoPrecision: 'on',
    rendered: false,
    labelStyle: 'font-size: 13px; color: #333333;',
    scaling: 'none',
  },
  __layout: { outerGap: 1, labelGap: 3 },
};

export function getDefaults(): GaugeOptions {
  return HyvJSONUtils.clone(VERSION_1);
}

/** Lays the page's options over those of a kind of gauge, and these over what all gauges have. */
export function mergeOptions<Own extends object>(
  options: object | null | undefined,
  own: Own,
): GaugeOptions & Own {
  return readOptions(options, HyvJSONUtils.merge(own, VERSION_1) as GaugeOptions & Own);
}
