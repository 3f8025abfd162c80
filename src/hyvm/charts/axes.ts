import { isValueFalse, isValueTrue, type ZuxNode } from '../../runtime';
import type { AxisRecord, ReferenceObject } from '../../toolkit/charts/records';
import {
  type ComponentNode,
  type DrawnNode,
  getOption,
  setOption,
  takeOptions,
  toNumber,
  unlessEmpty,
} from '../component-node';
import { isHidden } from './legend';

export type AxisName = 'xAxis' | 'yAxis' | 'y2Axis';

/** The options of the axis, and anew its title and its reference objects. */
export function processAxisNode(node: ComponentNode, source: ZuxNode, axis: AxisName): void {
  const under = (names: string[]) => Object.fromEntries(names.map((name) => [name, `${axis}.${name}`]));
  const numbers = { axisMinValue: `${axis}.minValue`, axisMaxValue: `${axis}.maxValue` };
  takeOptions(node, source, { ...numbers, ...under(['majorIncrement', 'minorIncrement']) }, toNumber);
  takeOptions(node, source, under(['scaledFromBaseline', ...(axis === 'xAxis' ? ['timeRangeMode'] : [])]));
  if (axis === 'y2Axis') {
    takeOptions(node, source, under(['alignTickMarks']), (value) => !isValueFalse(value));
  }

  const children = source.getChildren();
  const find = (name: string) => children.find((child) => child.getTag().getName() === name);
  const label = find('tickLabel');
  if (label) {
    processTickLabel(node, label, `${axis}.tickLabel`, axis === 'xAxis');
  }
  for (const name of ['axisLine', 'majorTick', 'minorTick']) {
    const line = find(name);
    if (line) {
      const path = `${axis}.${name}`;
      takeOptions(node, line, { lineColor: `${path}.lineColor` });
      takeOptions(node, line, { lineWidth: `${path}.lineWidth` }, toNumber);
      takeOptions(node, line, { rendered: `${path}.rendered` }, isValueTrue);
    }
  }
  const record: AxisRecord = {
    referenceObjects: children
      .filter((child) => child.getTag().getName() === 'referenceObject' && !isHidden(child))
      .map(readReferenceObject),
  };
  const title = source.getAttribute('title') ?? undefined;
  node._dataObj[axis] = title === undefined ? record : { ...record, title: String(title) };
}

/** A label tag that doesn't say whether it is rendered shows the labels. */
export function processTickLabel(node: DrawnNode, label: ZuxNode, path: string, isRotatable: boolean): void {
  takeOptions(node, label, { autoPrecision: `${path}.autoPrecision` });
  setOption(node, `${path}.rendered`, isValueTrue(label.getAttribute('rendered') ?? true));
  takeOptions(node, label, { scaling: `${path}.scaling` }, unlessEmpty);
  const style = label.getAttribute('labelStyle') || undefined;
  if (style !== getOption(node, `${path}._labelStyle`)) {
    setOption(node, `${path}._labelStyle`, style);
    node._stylesResolved = false;
  }
  if (isRotatable) {
    takeOptions(node, label, { rotation: `${path}.rotation` });
  }
  takeConverter(node, label, path);
}

export function takeConverter(node: DrawnNode, source: ZuxNode, path: string): void {
  const converter = source.getConverter();
  if (converter) {
    setOption(node, `${path}.converter`, converter);
  }
}

const TEXTS = ['text', 'type', 'location', 'color', 'lineStyle', 'displayInLegend'];
const NUMBERS = ['lineWidth', 'lineValue', 'value', 'lowValue', 'highValue'];

/** What the tag leaves empty is left to the component. */
export function readReferenceObject(source: ZuxNode): ReferenceObject {
  const record: Record<string, unknown> = {};
  for (const name of [...TEXTS, ...NUMBERS, 'shortDesc']) {
    const value = source.getAttribute(name);
    if (value || value === 0) {
      record[name === 'shortDesc' ? 'tooltip' : name] = NUMBERS.includes(name) ? Number(value) : value;
    }
  }
  return record;
}
