import { processTickLabel, readReferenceObject, takeConverter } from '../charts/axes';
import { isHidden } from '../charts/legend';
import type { DrawnNode } from '../component-node';
import { readGiven, takeOptions, unlessEmpty } from '../options';

const THRESHOLD = ['borderColor', 'color', 'maxValue'];

export function processGaugeChildTags(node: DrawnNode): void {
  const children = node.getChildren();
  const find = (name: string) => children.filter((child) => child.getTag().getName() === name);
  const findShown = (name: string) => find(name).filter((child) => !isHidden(child));
  Object.assign(node._dataObj, {
    referenceObjects: findShown('referenceLine').map(readReferenceObject),
    thresholds: findShown('threshold').map((threshold) => readGiven(threshold, THRESHOLD)),
  });
  for (const name of ['tickLabel', 'metricLabel'] as const) {
    for (const label of find(name)) {
      processTickLabel(node, label, name);
    }
  }
  const [format] = find('gaugeLabelFormat');
  if (format) {
    takeConverter(node, format, 'metricLabel.converter');
    takeOptions(node, format, { scaling: 'metricLabel.scaling' }, unlessEmpty);
  }
}
