import { isValueFalse, isValueTrue } from '../../runtime';
import type { DrawnNode, Kind } from '../component-node';
import { GAUGE_PROBES, RATING_PROBES } from '../styles/gauge-probes';
import { toolkit } from '../toolkit';
import { setDialGaugeProperties, setStatusMeterGaugeProperties } from './attributes';
import { processGaugeChildTags } from './child-tags';
import { setRatingGaugeProperties } from './rating';
import { createGaugeCallback } from './value-change';

interface GaugeKind extends Kind {
  /** Where the page names none. */
  maxValue: number;
  /** What it shows while its page is being designed. */
  sample: number;
  isReadOnly(attribute: unknown): boolean;
  readOptions(node: DrawnNode): void;
}

type GaugeName = 'HyvDialGauge' | 'HyvLedGauge' | 'HyvRatingGauge' | 'HyvStatusMeterGauge';

const creates =
  (name: GaugeName): Kind['newComponent'] =>
  (context, node) =>
    toolkit[name].newInstance(context, createGaugeCallback(node), null, node._optionsObj);

const measures = {
  maxValue: 100,
  sample: 65,
  isReadOnly: (attribute: unknown) => !isValueFalse(attribute),
  probes: GAUGE_PROBES,
};

const kinds: Record<string, GaugeKind> = {
  dialGauge: {
    ...measures,
    newComponent: creates('HyvDialGauge'),
    readOptions: setDialGaugeProperties,
  },
  ledGauge: { ...measures, newComponent: creates('HyvLedGauge'), readOptions: processGaugeChildTags },
  ratingGauge: {
    maxValue: 5,
    sample: 3,
    isReadOnly: isValueTrue,
    probes: RATING_PROBES,
    newComponent: creates('HyvRatingGauge'),
    readOptions: setRatingGaugeProperties,
  },
  statusMeterGauge: {
    ...measures,
    newComponent: creates('HyvStatusMeterGauge'),
    readOptions: setStatusMeterGaugeProperties,
  },
};

/** One renderer serves all gauges. */
export function getGaugeKind(node: DrawnNode): GaugeKind {
  return kinds[node.getTag().getName()];
}
