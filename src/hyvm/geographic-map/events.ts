import type { HyvMapActionEvent, HyvSelectionEvent } from '../../toolkit';
import type { PlacedMarker } from '../../toolkit/geographic-map/records';
import type { HostCallback } from '../../toolkit/interaction/events/component-event';
import { raiseItemAction, raiseSelection } from '../layers/events';
import { findDataLayerIdByIndex, findDataLayerNodeById, findRowKey } from '../layers/find-layer';
import type { GeoMapNode } from './map-node';

/** Turns what the user does to the markers into events of the page. */
export function createGeographicMapCallback(node: GeoMapNode): HostCallback {
  return (event) => {
    const id = findDataLayerIdByIndex(node, event.getParamValue('dataLayerIdx'));
    const layer = findDataLayerNodeById(node, id);
    if (event.getType() === 'selection') {
      const markers = (event as HyvSelectionEvent).getSelection() as PlacedMarker[];
      const keys = markers
        .map(({ rowKey }) => (layer && findRowKey(layer, rowKey)) ?? rowKey)
        .filter((key) => key !== undefined && key !== null);
      raiseSelection(node, layer, keys, keys);
    } else if (event.getType() === 'action') {
      raiseItemAction(layer, event as HyvMapActionEvent);
    }
  };
}
