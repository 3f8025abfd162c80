/*
 * Builds the record from which the map draws one item at a place. Looks come from several sources,
 * and later ones win: the map's marker style, the item's attribute groups and images, then the
 * attributes on the tag itself. The groups go through the same code as those of charts, with the
 * map's node as the place they share.
 */
import type { StampKey, ZuxNode } from '../../runtime';
import type { MapRow } from '../../toolkit/maps/description/records';
import { getAttributeFromGroup, processAttributeGroup } from '../charts/attribute-groups';
import { getAction, type Marker } from '../charts/items';
import { getReady } from '../charts/read-data';
import type { Tree } from '../component-node';
import { readText } from '../frame/values';
import { readImages } from '../layers/locations';
import { getOption } from '../options';
import type { MapNode } from './map-node';

/** Each attribute with the name that the component has for it. */
const ATTRIBUTES = {
  fillColor: 'color',
  fillPattern: 'fillPattern',
  gradientEffect: 'gradientEffects',
  opacity: 'opacity',
  labelDisplay: 'labelDisplay',
  labelStyle: 'labelStyle',
  shortDesc: 'shortDesc',
  value: 'label',
  labelPosition: 'labelPosition',
  width: 'width',
  height: 'height',
  scaleX: 'scaleX',
  scaleY: 'scaleY',
};

/** What is drawn for a row at one place: an area, a marker or a picture. */
export function readItem(node: MapNode, source: ZuxNode, key: StampKey, place: MapRow): MapRow {
  const style = place.type === 'marker' ? getOption(node, 'markerStyle') : null;
  const { type: shape, scaleX, scaleY } = (style ?? {}) as Tree;
  const looks = readGroups(node, source);
  const item: Record<string, unknown> = { scaleX, scaleY, color: looks.color, ...readImages(source) };
  for (const [attribute, name] of Object.entries(ATTRIBUTES)) {
    // A missing attribute leaves what is there. With a fillColor of #0000ff, though, the colour
    // from the groups is replaced.
    item[name] = readText(source, attribute) ?? item[name];
  }
  return {
    ...place,
    ...item,
    _rowKey: key,
    shape: looks.shape ?? source.getAttribute('shape') ?? shape,
    clientId: source.getId(),
    action: getAction(source, key),
  };
}

/** The last group that shows its values by colours gives the colour; shapes alike. */
function readGroups(node: MapNode, source: ZuxNode): { color?: string; shape?: string } {
  const marker: Pick<Marker, 'attrGroups'> = { attrGroups: [] };
  getReady(source.getChildren()).forEach((group, position) => {
    processAttributeGroup(node, marker, group, position);
  });
  const looks: { color?: string; shape?: string } = {};
  for (const { attrGroup, valueIndex } of marker.attrGroups) {
    // A group that has no colour for its value leaves the colour found so far.
    looks.color = getAttributeFromGroup(node, 'color', attrGroup, valueIndex) ?? looks.color;
    looks.shape = getAttributeFromGroup(node, 'shape', attrGroup, valueIndex) ?? looks.shape;
  }
  return looks;
}
