/*
 * Hands the pictures of a basemap node to layers that the map already has, and registers its
 * points as cities under the map's name. Both the layers and the name must therefore be set
 * before, which the map's properties do. Rows that name a point later find its coordinates through
 * HyvBaseMapManager.
 */
import type { HyvXmlNode } from '../../xml/xml-node';
import type { AreaName, PlaceShape, Table } from '../basemaps/records';
import { HyvBaseMapManager } from '../basemaps/registry';
import { HyvMapCustomAreaLayer } from '../layers/image-layer';
import type { HyvThematicMap } from '../map/thematic-map';

/** A basemap of the page's own: pictures for its layers, and points that rows may name. */
export function readOwnBasemap(map: HyvThematicMap, node: HyvXmlNode): void {
  for (const child of node.getChildNodes()) {
    if (child.getName() === 'layer') {
      const layer = map.getLayer(child.getAttribute('id') ?? '');
      // An unknown id, or a layer that isn't made for pictures, is passed over.
      if (layer instanceof HyvMapCustomAreaLayer) {
        layer.setAreaLayerImage(child.getElementsByTagName('image').map(readImage));
      }
    } else if (child.getName() === 'points') {
      registerPoints(map.getMapName() ?? '', child.getElementsByTagName('point'));
    }
  }
}

function readImage(node: HyvXmlNode) {
  const isRightToLeft = node.getAttribute('bidi') === 'true' || node.getAttribute('dir') === 'rtl';
  return {
    source: node.getAttribute('source') ?? '',
    width: Number(node.getAttribute('width')),
    height: Number(node.getAttribute('height')),
    dir: isRightToLeft ? 'rtl' : 'ltr',
  };
}

/**
 * Both tables share the point's name as key, so a repeated name keeps the last point.
 */
function registerPoints(basemap: string, points: HyvXmlNode[]): void {
  const names: Table<AreaName> = {};
  const places: Table<PlaceShape> = {};
  for (const point of points) {
    const name = point.getAttribute('name') ?? '';
    names[name] = [point.getAttribute('shortLabel'), point.getAttribute('longLabel')];
    places[name] = [Number(point.getAttribute('x')), Number(point.getAttribute('y'))];
  }
  HyvBaseMapManager.registerBaseMapLayer(basemap, 'cities', names, places, null, null, 1);
}
