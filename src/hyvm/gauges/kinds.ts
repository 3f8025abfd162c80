import { isValueFalse } from '../../runtime';
import { MAX_VALUE } from '../../toolkit/charts/gauges/standards.data';
import type { DrawnNode, Kind } from '../component-node';
import { GAUGE_PROBES } from '../styles/gauge-probes';
import { toolkit } from '../toolkit';
import { setDialGaugeProperties, setStatusMeterGaugeProperties } from './attributes';
import { processGaugeChildTags } from './child-tags';
import { rating } from './rating';
import { createGaugeCallback } from './value-change';

interface GaugeKind extends Kind {
  /** Where the page names none. */
  maxValue: number;
  /** What it shows while its page is being designed. */
  sample: number;
  isReadOnly(attribute: unknown): boolean;
  readOptions(node: DrawnNode): void;
}

const createKind = (
  name: 'HyvDialGauge' | 'HyvLedGauge' | 'HyvRatingGauge' | 'HyvStatusMeterGauge',
  own: Pick<GaugeKind, 'readOptions'> & Partial<GaugeKind>,
): GaugeKind => ({
  maxValue: MAX_VALUE,
  sample: 65,
  isReadOnly: (attribute) => !isValueFalse(attribute),
  probes: GAUGE_PROBES,
  newComponent: (context, node) =>
    toolkit[name].newInstance(context, createGaugeCallback(node), null, node._optionsObj),
  ...own,
});

const kinds: Record<string, GaugeKind> = {
  dialGauge: createKind('HyvDialGauge', { readOptions: setDialGaugeProperties }),
  ledGauge: createKind('HyvLedGauge', { readOptions: processGaugeChildTags }),
  ratingGauge: createKind('HyvRatingGauge', rating),
  statusMeterGauge: createKind('HyvStatusMeterGauge', { readOptions: setStatusMeterGaugeProperties }),
};

/** One renderer serves all gauges. */
export function getGaugeKind(node: DrawnNode): GaugeKind {
  return kinds[node.getTag().getName()];
}
