/*
 * Walks the children of a map and turns its data layers into records with one entry for each drawn
 * item. Each layer is first listed among the options, which also loads its outlines, and then its
 * locations are read row by row. readLayer puts the record on the node while its data is still
 * empty, and the caller fills that same array afterwards. The order of the children matters, since
 * legends and layers share the node's attribute groups.
 */
import { perf } from '../../core';
import { followKeys, type StampKey, type ZuxNode } from '../../runtime';
import { isHidden, processLegendNode } from '../charts/legend';
import { getReady } from '../charts/read-data';
import { forEachLocation } from '../layers/locations';
import { addLayer, loadLayer } from './attributes';
import { readItem } from './items';
import type { LayerRecord, MapNode } from './map-node';

/** In page order: a legend lists the attribute groups of the layers before it. */
export function processThematicMapChildren(node: MapNode): void {
  const block = 'hyvm.processThematicMapChildren';
  perf.start(block, node.getTag().getName());
  try {
    for (const child of node.getChildren()) {
      const name = child.getTag().getName();
      if (name === 'legend') {
        processLegendNode(node, child);
      } else if (name === 'areaLayer' && !isHidden(child)) {
        addLayer(node, 'area', child);
        readDataLayers(node, child);
      } else if (name === 'pointDataLayer') {
        for (const layer of getReady([child])) {
          addLayer(node, 'point', layer);
          // A point layer directly below the map belongs to no area layer, so it has no relations.
          readPoints(node, layer, {});
        }
      }
    }
  } finally {
    // Loading a layer throws for a name that isn't plain letters and digits, and the measurement
    // has to end then as well.
    perf.stop(block, node.getTag().getName());
  }
}

function readDataLayers(node: MapNode, areaLayer: ZuxNode): void {
  const associatedLayer = areaLayer.getAttribute('layer');
  const names = ['areaDataLayer', 'pointDataLayer'];
  for (const layer of getReady(
    areaLayer.getChildren().filter((child) => names.includes(child.getTag().getName())),
  )) {
    if (layer.getTag().getName() === 'areaDataLayer') {
      readAreas(node, layer, associatedLayer);
    } else {
      // The first relation is the layer of the surrounding area layer, the second the one that the
      // point layer names itself.
      readPoints(node, layer, { associatedLayer, associatedWith: layer.getAttribute('layer') });
    }
  }
}

function readAreas(node: MapNode, layer: ZuxNode, associatedLayer: unknown): void {
  const record = readLayer(node, layer, {
    associatedLayer,
    disclosedRowKeys: layer.getAttribute('disclosedRowKey'),
    isolatedRowKey: layer.getAttribute('isolatedRowKey'),
  });
  forEachShownLocation(layer, 'areaLocation', (place, key) => {
    for (const item of getReady(place.getChildren())) {
      // A picture is the look of a marker.
      const type = item.getTag().getName() === 'area' ? 'area' : 'marker';
      record.data.push(readItem(node, item, key, { type, location: place.getAttribute('name') }));
    }
  });
}

function readPoints(node: MapNode, layer: ZuxNode, relations: object): void {
  const record = readLayer(node, layer, relations);
  let hasNames = false;
  forEachShownLocation(layer, 'pointLocation', (place, key) => {
    const [location, x, y] = ['pointName', 'pointX', 'pointY'].map((name) => place.getAttribute(name));
    hasNames ||= location !== undefined;
    // The first child is picked before the check, so if it isn't shown the location stays empty;
    // the second child does not step in.
    for (const item of getReady(place.getChildren().slice(0, 1))) {
      // A name goes before coordinates, which are then left out.
      const where = location === undefined ? { x, y } : { location };
      record.data.push(readItem(node, item, key, { type: 'marker', ...where }));
    }
  });
  // Done once after all rows, and only if one of them had a name.
  if (hasNames) {
    loadLayer(node, 'cities');
  }
}

function readLayer(node: MapNode, layer: ZuxNode, relations: object): LayerRecord {
  const id = layer.getId();
  const given = layer.getAttribute('selectedRowKeys');
  // The user's selection counts while the attribute has the same text as when the user selected; a
  // missing attribute compares equal to itself as well. The keys then follow their rows, so key 1
  // becomes 2 when a row is put in front. Otherwise the attribute decides.
  const selection = node._selections?.get(id);
  const record: LayerRecord = {
    ...relations,
    id,
    animationDuration: layer.getAttribute('animationDuration'),
    animationOnDataChange: layer.getAttribute('animationOnDataChange'),
    selectedRowKeys:
      selection?.given === String(given) ? followKeys(selection.keys, selection.rows, layer) : given,
    dataSelection: layer.getAttribute('dataSelection'),
    emptyText: layer.getAttribute('emptyText'),
    data: [],
  };
  node._dataObj.dataLayers.push(record);
  return record;
}

function forEachShownLocation(
  layer: ZuxNode,
  name: string,
  step: (place: ZuxNode, key: StampKey) => void,
): void {
  forEachLocation(layer, name, (place, key) => {
    if (getReady([place]).length > 0) {
      step(place, key);
    }
  });
}
