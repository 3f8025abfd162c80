/*
 * Collects the names, outlines and child ids of self-drawn regions in tables with the same keys,
 * ready for the setters of an area layer. Regions without a groupID are dropped.
 */
import type { HyvXmlNode } from '../../xml/xml-node';
import type { AreaName, Table } from '../basemaps/records';

/** Areas that the description draws itself, in place of those of a basemap. */
export function readOwnRegions(node: HyvXmlNode) {
  const names: Table<AreaName> = {};
  const paths: Table<string> = {};
  const children: Table<string> = {};
  let labelStyle: string | null = null;
  for (const region of node.getChildNodes()) {
    const shape = region.getElementsByTagName('p')[0];
    const id = shape?.getAttribute('groupID');
    if (id) {
      names[id] = [shape.getAttribute('shortName'), shape.getAttribute('longName')];
      paths[id] = shape.getAttribute('d') ?? '';
      children[id] = region.getAttribute('subRegions') ?? '';
      // One style serves all regions, so the last one with an id decides.
      labelStyle = shape.getAttribute('labelStyle');
    }
  }
  return { names, paths, children, labelStyle };
}
