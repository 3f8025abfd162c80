import { HyvJSONUtils } from '../../../toolkit';
import type { GaugeOptions } from './records';

export const VERSION_1: GaugeOptions = {
  color: '#313842',
  borderColor: null,
  visualEffects: 'auto',
  emptyText: null,
  animationOnDataChange: 'none',
  animationOnDisplay: 'none',
  animationDuration: 1000,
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
  return HyvJSONUtils.merge(options, HyvJSONUtils.merge(own, VERSION_1) as GaugeOptions & Own);
}
