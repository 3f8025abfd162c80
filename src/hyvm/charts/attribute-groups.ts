import type { ZuxNode } from '../../runtime';
import type { LegendNode } from '../component-node';
import { readText } from '../frame/values';
import { getOption } from '../options';
import type { Marker } from './items';

/** A way to tell data items apart, as by region: its values in the order in which the items bring them. */
export interface AttributeGroup {
  id: unknown;
  /** What shows the value: names "color", "shape" or both. */
  type: unknown;
  items: { value: unknown; label: unknown }[];
}

/** Notes the value that a data item has; groups without an id of their own are told apart by their position. */
export function processAttributeGroup(
  node: LegendNode,
  marker: Pick<Marker, 'attrGroups'>,
  source: ZuxNode,
  position: number,
): void {
  const id = source.getTag().hasOwnId ? source.getAttribute('id') : `__${position}`;
  let group = node._attributeGroups.find((other) => other.id === id);
  if (!group) {
    group = { id, type: source.getAttribute('type'), items: [] };
    node._attributeGroups.push(group);
  }
  const text = readText(source, 'value');
  const label = readText(source, 'label');
  const isDate = text !== source.getAttribute('value');
  // The labels of dates may tell apart what one day holds, as by the hour.
  const value = isDate && label ? `${text} ${label}` : text;
  let valueIndex = group.items.findIndex((item) => item.value === value);
  if (valueIndex < 0) {
    valueIndex = group.items.push({ value, label }) - 1;
  }
  marker.attrGroups.push({ attrGroup: group, valueIndex });
}

/** The text by which the user hides and shows the items with a value in the legend, also those with none or "false". */
export function getCategory(value: unknown): string {
  return String(value) || ' ';
}

export const looks = {
  /** The look of a group's value, by its index. With more values than looks these start over. */
  pick(node: LegendNode, name: 'color' | 'shape', index: number): string | undefined {
    const list = getOption(node, `styleDefaults.${name}s`) as string[] | undefined;
    return list?.[index % list.length];
  },
};

export function getAttributeFromGroup(
  node: LegendNode,
  name: 'color' | 'shape',
  group: AttributeGroup,
  valueIndex: number,
): string | undefined {
  return String(group.type ?? '').includes(name) ? looks.pick(node, name, valueIndex) : undefined;
}
