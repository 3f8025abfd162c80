import { isValueFalse, isValueTrue, type ZuxNode } from '../../runtime';
import type { AxisRecord, ReferenceObject } from '../../toolkit/charts/records';
import type { ComponentNode, DrawnNode } from '../component-node';
import { readText } from '../frame/values';
import {
  getOption,
  type LabelPath,
  type OptionPath,
  readGiven,
  sameNames,
  setOption,
  takeOptions,
  toNumber,
  unlessEmpty,
} from '../options';
import { convertDate } from './items';
import { isHidden } from './legend';

export type AxisName = 'xAxis' | 'yAxis' | 'y2Axis';

/** The options of the axis, and anew its title and its reference objects. */
export function processAxisNode(node: ComponentNode, source: ZuxNode, axis: AxisName): void {
  const range = { axisMinValue: `${axis}.minValue`, axisMaxValue: `${axis}.maxValue` } as const;
  const increments = sameNames(['majorIncrement', 'minorIncrement'], `${axis}.`);
  takeOptions(node, source, { ...range, ...increments }, toNumber);
  takeOptions(node, source, { scaledFromBaseline: `${axis}.scaledFromBaseline` });
  if (axis === 'xAxis') {
    takeOptions(node, source, { timeRangeMode: 'xAxis.timeRangeMode' });
  } else if (axis === 'y2Axis') {
    takeOptions(node, source, { alignTickMarks: 'y2Axis.alignTickMarks' }, (value) => !isValueFalse(value));
  }

  const children = source.getChildren();
  const find = (name: string) => children.find((child) => child.getTag().getName() === name);
  const label = find('tickLabel');
  if (label) {
    processTickLabel(node, label, `${axis}.tickLabel`);
  }
  for (const name of ['axisLine', 'majorTick', 'minorTick'] as const) {
    const line = find(name);
    if (line) {
      const path = `${axis}.${name}` as const;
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
  const title = readText(source, 'title') ?? undefined;
  node._dataObj[axis] = title === undefined ? record : { ...record, title: String(title) };
}

/** A label tag that doesn't say whether it is rendered shows the labels. */
export function processTickLabel(node: DrawnNode, label: ZuxNode, path: LabelPath): void {
  takeOptions(node, label, { autoPrecision: `${path}.autoPrecision` });
  setOption(node, `${path}.rendered`, isValueTrue(label.getAttribute('rendered') ?? true));
  takeOptions(node, label, { scaling: `${path}.scaling` }, unlessEmpty);
  const style = label.getAttribute('labelStyle') || undefined;
  if (style !== getOption(node, `${path}._labelStyle`)) {
    setOption(node, `${path}._labelStyle`, style);
    node._stylesResolved = false;
  }
  if (path === 'xAxis.tickLabel') {
    takeOptions(node, label, { rotation: `${path}.rotation` });
  }
  takeConverter(node, label, `${path}.converter`);
}

export function takeConverter(node: DrawnNode, source: ZuxNode, path: OptionPath): void {
  const converter = source.getConverter();
  if (converter) {
    setOption(node, path, converter);
  }
}

const TEXTS = ['text', 'type', 'location', 'color', 'lineStyle', 'displayInLegend'];
const NUMBERS = ['lineWidth', 'lineValue', 'value', 'lowValue', 'highValue'];

export function readReferenceObject(source: ZuxNode): ReferenceObject {
  const { shortDesc, ...record } = readGiven(source, [...TEXTS, ...NUMBERS, 'shortDesc']);
  for (const name of NUMBERS) {
    if (name in record) {
      const number = Number(record[name]);
      // On a time axis it is a date.
      record[name] = Number.isNaN(number) ? convertDate(record[name]) : number;
    }
  }
  record.text &&= readText(source, 'text');
  return shortDesc ? { ...record, tooltip: readText(source, 'shortDesc') } : record;
}
