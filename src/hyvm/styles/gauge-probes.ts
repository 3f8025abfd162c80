/*
 * Maps the class names of hidden gauge probes to readers whose results setCssBasedProperties
 * writes into the options at their dotted paths.
 */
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
