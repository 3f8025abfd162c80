import type { GaugeData } from '../../toolkit/charts/gauges/records';
import type { DrawnNode } from '../component-node';
import { processPercetageAttribute } from '../frame/values';
import { followOptions, sameNames, setOption, takeOptions, toNumberUnlessNull } from '../options';
import { chooseDial } from '../styles/dials';
import { processGaugeChildTags } from './child-tags';

const COLOR = '#33CC33';
const ANIMATION = ['animationOnDisplay', 'animationOnDataChange'] as const;
const LOOK = ['type', 'visualEffects', 'borderColor', 'color'] as const;

export function setCommonGaugeProperties(node: DrawnNode, isNew: boolean): void {
  takeOptions(node, node, { animationDuration: 'animationDuration' }, toNumberUnlessNull);
  takeOptions(node, node, { labelDisplay: 'metricLabel.rendered' }, (value) => value === 'on');
  takeOptions(node, node, { emptyText: 'emptyText' });
  if (isNew) {
    setOption(node, 'borderColor', null);
    setOption(node, 'color', COLOR);
  }
  followOptions(node, sameNames([...ANIMATION, ...LOOK]));
}

export function setStatusMeterGaugeProperties(node: DrawnNode): void {
  takeOptions(node, node, { indicatorSize: 'indicatorSize' }, processPercetageAttribute);
  followOptions(node, { plotArea: 'plotArea.rendered', thresholdDisplay: 'thresholdDisplay' });
  processGaugeChildTags(node);
}

/** The names of its face and its needle, as far as the page gives them. */
export function readDial(node: DrawnNode): [face: string, needle: string] {
  const read = (name: string) => String(node.getAttribute(name) ?? '');
  return [read('background'), read('indicator')];
}

export function setDialGaugeProperties(node: DrawnNode): void {
  const { minValue, maxValue } = node._dataObj as GaugeData;
  const isPercent = minValue === 0 && maxValue === 100;
  const { background, indicator } = chooseDial(...readDial(node), isPercent);
  setOption(node, 'background', background);
  setOption(node, 'indicator', indicator);
  processGaugeChildTags(node);
}
