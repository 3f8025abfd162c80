import { isValueFalse, type ZuxNode } from '../../runtime';
import type { LegendSection } from '../../toolkit/charts/records';
import type { LegendNode } from '../component-node';
import { readText } from '../frame/values';
import { getOption, sameNames, setOption, takeOptions } from '../options';
import { getAttributeFromGroup, getCategory } from './attribute-groups';

export function processLegendNode(node: LegendNode, legend: ZuxNode): void {
  setLegendProperties(node, legend);
  const { _dataObj: data } = node;
  data.legend.sections = legend
    .getChildren()
    .filter((child) => child.getTag().getName() === 'legendSection' && !isHidden(child))
    .map((child) => processLegendSection(node, child))
    .filter((section) => !!section);
}

function setLegendProperties(node: LegendNode, legend: ZuxNode): void {
  takeOptions(node, legend, { rendered: 'legend.rendered' });
  const position = legend.getAttribute('position');
  if (position === 'none' && !isHidden(legend)) {
    setOption(node, 'legend.rendered', false);
  } else if (position !== undefined && position !== getOption(node, 'legend.position')) {
    setOption(node, 'legend.position', position);
  }
  takeOptions(node, legend, sameNames(['scrolling', 'titleHalign', 'sectionTitleHalign'], 'legend.'));
  for (const name of ['title', 'referenceObjectTitle'] as const) {
    node._dataObj.legend[name] = readText(legend, name) || undefined;
  }
}

/** Lists the values of an attribute group with the looks that the data items have for them. */
function processLegendSection(node: LegendNode, section: ZuxNode): LegendSection | null {
  const source = section.getAttribute('source');
  const group = source === undefined ? null : node._attributeGroups.find(({ id }) => id === source);
  if (!group) {
    return null;
  }
  const items = group.items.map(({ value, label }, index) => ({
    // A sample without a name is no button.
    id: (label ?? value ?? '') === '' ? undefined : getCategory(value),
    text: (label ?? value) as string,
    color: getAttributeFromGroup(node, 'color', group, index),
    markerShape: getAttributeFromGroup(node, 'shape', group, index),
  }));
  return { title: readText(section, 'title'), items };
}

export function isHidden(node: ZuxNode): boolean {
  return isValueFalse(node.getAttribute('rendered'));
}
