import { showDate } from '../../core';
import { warnOnce } from '../../core/base';
import { readModelDate } from '../../platform/formatting';
import { CORE_NAMESPACE, isValueTrue, type StampKey, type ZuxNode } from '../../runtime';
import type { DataItem, Group } from '../../toolkit/charts/records';
import type { ComponentNode } from '../component-node';
import { readText } from '../frame/values';
import { type AttributeGroup, getAttributeFromGroup, getCategory } from './attribute-groups';

/** What a data item's tag says, before it has found its series and its group. */
export interface Marker {
  id: string;
  key: StampKey;
  groupId: string | number | undefined;
  group: string | number | undefined;
  seriesId: string;
  series: string;
  /** What the component takes as it is. */
  item: Exclude<DataItem, string | number | null>;
  /** The item's values in its attribute groups. */
  attrGroups: { attrGroup: AttributeGroup; valueIndex: number }[];
}

const NUMBERS = ['y', 'z', 'markerSize'];
const TEXTS = {
  color: 'color',
  borderColor: 'borderColor',
  markerShape: 'markerShape',
  shortDesc: 'tooltip',
};

export function processMarker(node: ComponentNode, source: ZuxNode, key: StampKey): Marker {
  const read = (name: string) => source.getAttribute(name) ?? undefined;
  const timeAxis = node.getAttribute('timeAxisType');
  const item: Record<string, unknown> = { id: source.getId() };
  const set = (name: string, value: unknown) => {
    if (value !== undefined) {
      item[name] = value;
    }
  };
  const x = read('x');
  set('x', x === undefined ? x : timeAxis === 'mixedFrequency' ? convertDate(x) : Number(x));
  for (const name of NUMBERS) {
    const value = read(name) ?? (name === 'y' ? read('value') : undefined);
    set(name, value === undefined ? value : Number(value));
  }
  for (const [attribute, name] of Object.entries(TEXTS)) {
    set(name, readText(source, attribute) || undefined);
  }
  const markerDisplayed = read('markerDisplayed');
  set('markerDisplayed', markerDisplayed === undefined ? undefined : isValueTrue(markerDisplayed));
  set('action', getAction(source, key));

  const series = readText(source, 'series') ?? undefined;
  const group = timeAxis === 'enabled' ? convertDate(read('group')) : read('group');
  const groupName = showDate(group) as Marker['group'];
  const marker: Marker = {
    id: source.getId(),
    key,
    // Dates of one day are told apart by their times.
    groupId: (read('groupId') || (groupName === group ? undefined : convertDate(group))) as Marker['groupId'],
    group: groupName,
    seriesId: (read('seriesId') as string | undefined) ?? series ?? '_1',
    series: series ?? '',
    item,
    attrGroups: [],
  };
  node._markers.push(marker);
  return marker;
}

/** The component reports taps only on items with an action; which one it is, is read when it happens. */
export function getAction(source: ZuxNode, key: StampKey): string | undefined {
  const tag = source.getTag();
  const action = source.getAttribute('action');
  if (action !== undefined && action !== null) {
    return String(action);
  }
  const isActive =
    tag.isAttributeElBound('action') ||
    source.isAttributeDefined('actionListener') ||
    ['actionListener', 'setPropertyListener', 'showPopupBehavior', 'closePopupBehavior'].some(
      (name) => tag.findTags(CORE_NAMESPACE, name).length > 0,
    );
  // As a text, since the first row of a plain list has the key 0.
  return isActive ? String(key) : undefined;
}

/** The time of a date. Numbers are times already, and a text without a year is none, though browsers read one. */
export function convertDate(value: unknown): unknown {
  const isDate = typeof value !== 'string' || /\d{4}/.test(value);
  return isDate ? (readModelDate(value)?.getTime() ?? value) : value;
}

/** Puts the items into their series: at the place of their group, or one after the other in free charts. */
export function applyMarkersToModel(node: ComponentNode, isFree: boolean): void {
  const { groups, series } = node._dataObj;
  const places = new Map(groups.map((group, index) => [keyOf(group), index]));
  for (const { groupId, group } of node._markers) {
    const entry = groupId === undefined ? group : { id: groupId, name: group as string | undefined };
    if (entry !== undefined && !places.has(keyOf(entry))) {
      places.set(keyOf(entry), groups.push(entry) - 1);
    }
  }
  const known = new Map(series.map((entry) => [entry.id, entry]));
  for (const marker of node._markers) {
    let owner = known.get(marker.seriesId);
    if (!owner) {
      owner = {
        id: marker.seriesId,
        name: marker.series,
        data: isFree ? [] : groups.map(() => null),
        displayInLegend: isFree ? 'off' : 'on',
      };
      known.set(marker.seriesId, owner);
      series.push(owner);
    }
    const data = owner.data as DataItem[];
    const { groupId, group } = marker;
    const place = isFree ? data.length : places.get(keyOf(groupId === undefined ? group : { id: groupId }));
    node._rowKeyCache.set(marker.id, marker.key);
    if (place !== undefined && !(isFree && isPlaceUnknown(node, marker))) {
      data[place] = dressItem(node, marker, isFree);
    } else if (place === undefined) {
      warnOnce(
        'zux',
        'dataItem',
        `<${node.getTag().prefixedName}>: Data items without a "group" aren't shown.`,
      );
    }
  }
}

/** A free item stands at its `x`, or at the date of its group. Without either, any place would be invented. */
function isPlaceUnknown(node: ComponentNode, { item, group }: Marker): boolean {
  if (node.getAttribute('timeAxisType') === 'enabled') {
    item.x ??= group as number | undefined;
  }
  return Number.isNaN(Number(item.x ?? undefined));
}

/** Groups with an id are told apart by it, the others by their text. */
function keyOf(group: Group | undefined): string {
  return group && typeof group === 'object'
    ? `id ${typeof group.id} ${group.id}`
    : `${typeof group} ${group}`;
}

/** Its own look comes before that of its attribute groups. */
function dressItem(
  node: ComponentNode,
  { item, attrGroups, group, groupId }: Marker,
  isFree: boolean,
): DataItem {
  const look: Marker['item'] = isFree ? { groupLabel: group ?? groupId ?? '' } : {};
  for (const { attrGroup, valueIndex } of attrGroups) {
    look.color = getAttributeFromGroup(node, 'color', attrGroup, valueIndex) ?? look.color;
    look.markerShape = getAttributeFromGroup(node, 'shape', attrGroup, valueIndex) ?? look.markerShape;
    if (isFree) {
      look.categories ??= [];
      look.categories.push(getCategory(attrGroup.items[valueIndex].value));
    }
  }
  return { ...look, ...item };
}
