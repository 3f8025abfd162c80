import type { StampKey, ZuxNode } from '../../runtime';
import type { GeoDataLayer, MarkerItem } from '../../toolkit/geographic-map/records';
import { getAction } from '../charts/items';
import { isHidden } from '../charts/legend';
import { getReady } from '../charts/read-data';
import { readText } from '../frame/values';
import { forEachLocation, readImages } from '../layers/locations';
import type { GeoMapNode } from './map-node';

const LAYER = ['animationOnDuration', 'animationOnDataChange', 'selectedRowKeys', 'dataSelection'];

/** Reads the map's layers. Each has an element of its own, by which the runtime knows that it can be refreshed. */
export function processGeographicMapChildTags(element: HTMLElement, node: GeoMapNode): void {
  node.getChildren().forEach((layer, idx) => {
    if (layer.getTag().getName() !== 'pointDataLayer' || getReady([layer]).length === 0) {
      return;
    }
    const former = [...element.children].find(({ id }) => id === layer.getId());
    const [made] = layer.renderNode() ?? [];
    former?.remove();
    if (made) {
      element.append(made);
    }
    node._dataObj.dataLayers.push(readLayer(layer, idx));
  });
}

export function readLayer(layer: ZuxNode, idx: number): GeoDataLayer {
  const record: GeoDataLayer = { idx, id: layer.getId(), data: [] };
  for (const name of [...LAYER, 'emptyText']) {
    const value = layer.getAttribute(name);
    if (value) {
      Object.assign(record, { [name]: value });
    }
  }
  forEachLocation(layer, 'pointLocation', (place, key) => {
    if (!isHidden(place)) {
      record.data.push(readPlace(place, key));
    }
  });
  return record;
}

function readPlace(place: ZuxNode, key: StampKey): MarkerItem {
  const take = (name: string) =>
    place.isAttributeDefined(name) ? { [name]: place.getAttribute(name) } : undefined;
  const hasPosition = place.isAttributeDefined('pointX') && place.isAttributeDefined('pointY');
  const item: MarkerItem = {
    ...take('type'),
    ...take('id'),
    ...(hasPosition ? { x: place.getAttribute('pointX'), y: place.getAttribute('pointY') } : take('address')),
  };
  const marker = place.getChildren().at(0);
  if (marker?.getTag().getName() === 'marker') {
    item._rowKey = key;
    if (!isHidden(marker)) {
      readMarker(item, marker, key);
    }
  }
  return item;
}

function readMarker(item: MarkerItem, marker: ZuxNode, key: StampKey): void {
  Object.assign(item, readImages(marker));
  if (marker.isAttributeDefined('shortDesc')) {
    item.shortDesc = readText(marker, 'shortDesc');
  }
  item.clientId = marker.getId();
  item.action = getAction(marker, key);
}
