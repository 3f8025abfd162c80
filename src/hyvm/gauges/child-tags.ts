import type { ZuxNode } from '../../runtime';
import { processTickLabel, readReferenceObject, takeConverter } from '../charts/axes';
import { isHidden } from '../charts/legend';
import type { DrawnNode } from '../component-node';
import { takeOptions, unlessEmpty } from '../options';

export function processGaugeChildTags(node: DrawnNode): void {
  const children = node.getChildren();
  const find = (name: string) => children.filter((child) => child.getTag().getName() === name);
  const findShown = (name: string) => find(name).filter((child) => !isHidden(child));
  Object.assign(node._dataObj, {
    referenceObjects: findShown('referenceLine').map(readReferenceObject),
    thresholds: findShown('threshold').map(readThreshold),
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

/** What the tag leaves empty is left to the component. */
function readThreshold(source: ZuxNode): Record<string, unknown> {
  const given = ['borderColor', 'color', 'maxValue']
    .map((name) => [name, source.getAttribute(name)])
    .filter(([, value]) => value || value === 0);
  return Object.fromEntries(given);
}
