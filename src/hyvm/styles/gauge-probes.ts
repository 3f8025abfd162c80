import type { Probes } from '../component-node';
import { text } from './style-sheet';

export const GAUGE_PROBES: Probes = {
  'hyvm-gaugeMetricLabel': text('metricLabel.labelStyle', 'metricLabel'),
  'hyvm-gaugeTickLabel': text('tickLabel.labelStyle', 'tickLabel'),
  'hyvm-gaugePlotArea': (probe) => {
    const { backgroundColor, borderBottomColor } = getComputedStyle(probe);
    return { 'plotArea.color': backgroundColor, 'plotArea.borderColor': borderBottomColor };
  },
};

const look =
  (name: 'selected' | 'unselected' | 'hover' | 'changed'): Probes[string] =>
  (probe) => {
    const { color, borderTopColor } = getComputedStyle(probe);
    return { [`${name}.color`]: color, [`${name}.borderColor`]: borderTopColor };
  };

export const RATING_PROBES: Probes = {
  ...GAUGE_PROBES,
  'hyvm-ratingGaugeSelected': look('selected'),
  'hyvm-ratingGaugeUnselected': look('unselected'),
  'hyvm-ratingGaugeHover': look('hover'),
  'hyvm-ratingGaugeChanged': look('changed'),
};
