/*
 * Reads the chart's data by the indexes of series and group, and bridges what is missing in it, so
 * that callers get null, undefined or a count of 0 instead of an error. Items are reached through
 * their series, and values, records and labels through the item or the group entry. Functions that
 * take a DataOwner need nothing but getData, so they also work on data that was drawn before.
 * Nothing here changes the data.
 */
import { HyvArrayUtils, readFlag, readNumber } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type { DataItem, Group, ItemRecord, Series, SeriesId } from '../records';
import { isDualY } from './types';

type Index = number | null | undefined;
/** A chart, or what it has drawn before. */
export type DataOwner = Pick<Chart, 'getData'>;

export function getSeriesCount(chart: Chart): number {
  return chart.getData().series?.length ?? 0;
}

export function getSeriesItem(chart: DataOwner, series: Index): Series | null {
  // A missing index becomes -1, which no array has an entry for, so it ends in null like an index
  // out of range.
  return chart.getData().series?.[series ?? -1] ?? null;
}

/** What names a series across renderings and in events. */
export function getSeries(chart: Chart, series: Index): SeriesId {
  const item = getSeriesItem(chart, series);
  if (!item) {
    return null;
  }
  // The check for 0 keeps it as an id. A series with neither id nor name at index 2 is called "2",
  // a name that changes if the series moves.
  return item.id || item.id === 0 ? item.id : (item.name ?? String(series));
}

export function getSeriesLabel(chart: Chart, series: Index): string | null {
  return getSeriesItem(chart, series)?.name ?? null;
}

export function getSeriesIndex(chart: Chart, id: unknown): number {
  const wanted = String(id ?? '');
  // Compares as texts, so that 5 finds "5". Of several series with the same id the first one wins,
  // and -1 means none.
  return (chart.getData().series ?? []).findIndex((_, index) => String(getSeries(chart, index)) === wanted);
}

/** Stays the same when series come and go, and with it the look of a series. */
export function getSeriesStyleIndex(chart: Chart, id?: SeriesId): number {
  // A given id, 0 included, is looked up in the chart's own style array, not among the current
  // series.
  return id || id === 0 ? HyvArrayUtils.indexOf(chart.getSeriesStyleArray(), id) : getSeriesIndex(chart, id);
}

export function getDataItem(chart: DataOwner, series: Index, group: Index): DataItem | undefined {
  return getSeriesItem(chart, series)?.data?.[group ?? -1];
}

/** What an item tells beyond its value. */
export function getItemRecord(chart: DataOwner, series: Index, group: Index): ItemRecord | undefined {
  const item = getDataItem(chart, series, group);
  // The second check is needed because typeof calls null an object too.
  return typeof item === 'object' && item ? item : undefined;
}

export function getGroupCount(chart: Chart): number {
  return chart.getData().groups?.length ?? 0;
}

function getGroupEntry(chart: DataOwner, group: Index): Group | null {
  return chart.getData().groups?.[group ?? -1] ?? null;
}

export function getGroup(chart: DataOwner, group: Index): string | number | null {
  const entry = getGroupEntry(chart, group);
  // A missing entry is null and takes the object branch as well, where it ends in null.
  return typeof entry === 'object' ? (entry?.id ?? entry?.name ?? null) : entry;
}

export function getGroupLabel(chart: Chart, group: Index): string {
  const entry = getGroupEntry(chart, group);
  // The name goes first here: an entry with id 7 and name "May" is "May" as a label but 7 in
  // getGroup.
  return String((typeof entry === 'object' ? (entry?.name ?? entry?.id) : entry) ?? '');
}

export function getGroups(chart: Chart): (string | number | null)[] {
  return (chart.getData().groups ?? []).map((_, group) => getGroup(chart, group));
}

/** Nothing for an item that isn't there or whose value is no number. */
export function getValue(chart: DataOwner, series: Index, group: Index): number | null | undefined {
  const item = getDataItem(chart, series, group);
  const value = typeof item === 'object' && item ? item.y : item;
  // Null is passed on as it is, so that callers can tell an empty value from an item that isn't
  // there, which gives undefined.
  return value === null ? null : readNumber(value);
}

export function isAssignedToY2(chart: Chart, series: number): boolean {
  // The flag may come as a text, and it has no effect in a chart without a second value axis.
  return readFlag(getSeriesItem(chart, series)?.assignedToY2) && isDualY(chart);
}

/** Whether the series bring dates of their own. */
export function hasMixedFrequency(chart: Chart): boolean {
  return chart.getData().timeAxisType === 'mixedFrequency';
}

export function hasTimeAxis(chart: Chart): boolean {
  const type = chart.getData().timeAxisType;
  return !!type && type !== 'disabled';
}
