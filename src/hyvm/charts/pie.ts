import type { StampKey, ZuxNode } from '../../runtime';
import type { ComponentNode } from '../component-node';
import { processPercetageAttribute, readText } from '../frame/values';
import { sameNames, takeOptions, unlessEmpty } from '../options';
import { takeConverter } from './axes';
import { getAction } from './items';

export function setPieProperties(node: ComponentNode): void {
  takeOptions(node, node, {
    threeDEffect: 'styleDefaults.threeDEffect',
    otherColor: 'styleDefaults.otherColor',
    sorting: 'chart.sorting',
  });
  // Without a value each slice stands for itself.
  takeOptions(node, node, { otherThreshold: 'chart.otherThreshold' }, (value) =>
    unlessEmpty(value) ? processPercetageAttribute(value) : 0,
  );
}

export function processSliceLabel(node: ComponentNode, label: ZuxNode): void {
  const names = ['position', 'textType', 'scaling', 'autoPrecision'] as const;
  takeOptions(node, label, sameNames(names, 'styleDefaults.sliceLabel.'), unlessEmpty);
  takeConverter(node, label, 'styleDefaults.sliceLabel.converter');
}

/** Each data item is a series of one value. */
export function addSlice(node: ComponentNode, source: ZuxNode, key: StampKey): void {
  const read = (name: string) => source.getAttribute(name) as string | undefined;
  const id = source.getId();
  const explode = read('explode');
  const color = read('color');
  const value = source.getAttribute('value') ?? null;
  const label = readText(source, 'label');
  node._rowKeyCache.set(id, key);
  node._dataObj.series.push({
    id: read('sliceId') ?? label,
    name: label,
    data: [{ y: value === null ? null : Number(value), action: getAction(source, key), id }],
    ...(explode === undefined ? null : { pieSliceExplode: explode as unknown as number }),
    ...(color === undefined ? null : { color }),
  });
}
