import { isValueFalse, isValueTrue } from '../../runtime';
import { MAX_RATING, MAX_VALUE } from '../../toolkit/charts/gauges/standards.data';
import type { DrawnNode, Kind } from '../component-node';
import { GAUGE_PROBES, RATING_PROBES } from '../styles/gauge-probes';
import { toolkit } from '../toolkit';
import {
  setDialGaugeProperties,
  setRatingGaugeProperties,
  setStatusMeterGaugeProperties,
} from './attributes';
import { processGaugeChildTags } from './child-tags';
import { createGaugeCallback } from './value-change';

interface GaugeKind extends Kind {
  /** Where the page names none. */
  maxValue: number;
  /** What it shows while its page is being designed. */
  sample: number;
  isReadOnly(attribute: unknown): boolean;
  readOptions(node: DrawnNode): void;
}

/** One that measures; a rating differs from that. */
const createKind = (
  name: 'HyvDialGauge' | 'HyvLedGauge' | 'HyvRatingGauge' | 'HyvStatusMeterGauge',
  readOptions: GaugeKind['readOptions'],
): GaugeKind => ({
  maxValue: MAX_VALUE,
  sample: 65,
  isReadOnly: (attribute) => !isValueFalse(attribute),
  readOptions,
  probes: GAUGE_PROBES,
  newComponent: (context, node) =>
    toolkit[name].newInstance(context, createGaugeCallback(node), null, node._optionsObj),
});

const kinds: Record<string, GaugeKind> = {
  dialGauge: createKind('HyvDialGauge', setDialGaugeProperties),
  ledGauge: createKind('HyvLedGauge', processGaugeChildTags),
  ratingGauge: {
    ...createKind('HyvRatingGauge', setRatingGaugeProperties),
    maxValue: MAX_RATING,
    sample: 3,
    isReadOnly: isValueTrue,
    probes: RATING_PROBES,
  },
  statusMeterGauge: createKind('HyvStatusMeterGauge', setStatusMeterGaugeProperties),
};

/** One renderer serves all gauges. */
export function getGaugeKind(node: DrawnNode): GaugeKind {
  return kinds[node.getTag().getName()];
}
