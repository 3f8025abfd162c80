import type { StampKey, ZuxNode } from '../../runtime';
import type { GeoMapNode } from '../geographic-map/map-node';
import type { DataLayerNode } from './data-layer';

/** A child with this id comes before those further down. */
export function findDataLayerNodeById(node: ZuxNode, id: string | null): ZuxNode | null {
  const children = node.getChildren();
  const found = children.find((child) => child.getId() === id);
  if (found) {
    return found;
  }
  for (const child of children) {
    const below = findDataLayerNodeById(child, id);
    if (below) {
      return below;
    }
  }
  return null;
}

/** Only the layers of street maps have an index. */
export function findDataLayerIdByIndex(node: ZuxNode | null, index: unknown): string | null {
  const layers = (node as Partial<GeoMapNode> | null)?._dataObj?.dataLayers;
  return layers?.find(({ idx }) => String(idx) === String(index ?? null))?.id ?? null;
}

/** The layer's own key for one that has become a text on its way through the map. */
export function findRowKey(layer: DataLayerNode, key: unknown): StampKey | undefined {
  return layer._currentRowKeys?.find((own) => String(own) === String(key));
}

/** A row may have several locations, each with items of its own. */
export function findItem(layer: DataLayerNode, key: unknown, id: unknown): ZuxNode | undefined {
  const row = findRowKey(layer, key);
  if (row === undefined) {
    return undefined;
  }
  const locations = layer.isAttributeDefined('value')
    ? layer.getChildren(null, row)
    : layer.getChildren().slice(Number(row) - 1, Number(row));
  return locations.flatMap((location) => location.getChildren()).find((item) => item.getId() === id);
}
