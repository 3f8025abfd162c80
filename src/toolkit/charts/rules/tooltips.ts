import { type HyvDisplayable, numberOr, readConverter, readNumber, writeNumber } from '../../../toolkit';
import { HyvChartBundle } from '../../axis';
import type { HyvChart as Chart } from '../chart';
import type { ReferenceObject, ValueFormat } from '../records';
import { getGroupLabel, getItemRecord, getSeriesLabel, getValue, hasTimeAxis, isAssignedToY2 } from './data';
import { getType, getXAxisObjects } from './reference-objects';
import { getColor } from './styles';
import { getText } from './texts';
import { isBubble, isPie, isScatter } from './types';

export function hasDatatips(chart: Chart): boolean {
  const { seriesTooltipType, groupTooltipType, valueTooltipType } = chart.getOptions().styleDefaults;
  return [seriesTooltipType, groupTooltipType, valueTooltipType].some((type) => type !== 'none');
}

export function getDatatipColor(chart: Chart, series: number, group: number): string {
  return getColor(chart, series, group);
}

/** What an item says of itself, or else its series, group and values, a line each. */
export function getDatatip(
  _target: HyvDisplayable | null,
  chart: Chart,
  series: number,
  group: number,
): string | null {
  if (series < 0 || group < 0) {
    return null;
  }
  const tooltip = getItemRecord(chart, series, group)?.tooltip;
  if (tooltip) {
    return tooltip;
  }
  const lines: string[] = [];
  _addSeriesStrings(lines, chart, series);
  _addGroupStrings(lines, chart, series, group);
  _addValueStrings(lines, chart, series, group);
  return _convertLinesToString(lines);
}

export function _addSeriesStrings(lines: string[], chart: Chart, series: number): void {
  const label = getSeriesLabel(chart, series);
  if (chart.getOptions().styleDefaults.seriesTooltipType !== 'none' && label) {
    lines.push(getText(chart, 'LABEL_SERIES', label));
  }
}

/** Where the series is known. */
export function getBriefTip(chart: Chart, series: number, group: number): string {
  const { tooltip } = getItemRecord(chart, series, group) ?? {};
  const value = formatValue(getValue(chart, series, group), getFormat(chart, series));
  return tooltip ?? `${getGroupText(chart, series, group)}: ${value}`;
}

function getGroupText(chart: Chart, series: number, group: number): string | number {
  const item = getItemRecord(chart, series, group);
  const time = hasTimeAxis(chart) ? readNumber(item?.x) : undefined;
  return (
    (time !== undefined && chart.xAxis?.__formatTime(time)) ||
    (item?.groupLabel ?? getGroupLabel(chart, group))
  );
}

export function _addGroupStrings(lines: string[], chart: Chart, series: number, group: number): void {
  const label = getGroupText(chart, series, group);
  if (chart.getOptions().styleDefaults.groupTooltipType !== 'none' && label) {
    lines.push(getText(chart, 'LABEL_GROUP', label));
  }
}

export function _addValueStrings(lines: string[], chart: Chart, series: number, group: number): void {
  const { valueTooltipType, x1Format, y1Format, zFormat } = chart.getOptions().styleDefaults;
  if (valueTooltipType === 'none') {
    return;
  }
  const value = getValue(chart, series, group);
  if (isScatter(chart) || isBubble(chart)) {
    const item = getItemRecord(chart, series, group);
    lines.push(getText(chart, 'LABEL_X', formatValue(item?.x, x1Format)));
    lines.push(getText(chart, 'LABEL_Y', formatValue(value, y1Format)));
    if (isBubble(chart)) {
      lines.push(getText(chart, 'LABEL_Z', formatValue(item?.z, zFormat)));
    }
  } else {
    lines.push(getText(chart, 'LABEL_VALUE', formatValue(value, getFormat(chart, series))));
  }
}

function getFormat(chart: Chart, series: number): ValueFormat | undefined {
  const { y1Format, y2Format, pieValueFormat } = chart.getOptions().styleDefaults;
  return isPie(chart) ? pieValueFormat : isAssignedToY2(chart, series) ? y2Format : y1Format;
}

export function getRefObjTooltip(chart: Chart, object: ReferenceObject): string {
  if (object.tooltip) {
    return object.tooltip;
  }
  const isTime = hasTimeAxis(chart) && getXAxisObjects(chart).includes(object);
  const write = (value: unknown) =>
    (isTime && chart.xAxis?.__formatTime(numberOr(value, Number.NaN))) || formatValue(value);
  const values =
    getType(chart, object) === 'line'
      ? [getText(chart, 'LABEL_VALUE', write(object.lineValue))]
      : [
          getText(chart, 'LABEL_LOW', write(object.lowValue)),
          getText(chart, 'LABEL_HIGH', write(object.highValue)),
        ];
  return _convertLinesToString(object.text ? [object.text, ...values] : values);
}

/** For the slice that stands for several series. */
export function getOtherSliceDatatip(chart: Chart, value: number, group: number): string | null {
  if (group < 0) {
    return null;
  }
  const { seriesTooltipType, valueTooltipType, pieValueFormat } = chart.getOptions().styleDefaults;
  const lines = seriesTooltipType === 'none' ? [] : [HyvChartBundle.LABEL_OTHER];
  _addGroupStrings(lines, chart, 0, group);
  if (valueTooltipType !== 'none') {
    lines.push(getText(chart, 'LABEL_VALUE', formatValue(value, pieValueFormat)));
  }
  return _convertLinesToString(lines);
}

export function _convertLinesToString(lines: string[]): string {
  return lines.join('\n');
}

function formatValue(value: unknown, format?: ValueFormat): string {
  const converter = readConverter(format?.converter);
  if (converter) {
    return converter.getAsString(value);
  }
  const number = readNumber(value);
  return number === undefined ? '' : writeNumber(number);
}
