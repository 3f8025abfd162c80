import { getPlainRows } from '../../runtime';
import type { HyvMapActionEvent, HyvSelectionEvent } from '../../toolkit';
import type { HostCallback } from '../../toolkit/interaction/events/component-event';
import { raiseItemAction, raiseSelection } from '../layers/events';
import { findDataLayerNodeById, findRowKey } from '../layers/find-layer';
import type { MapNode } from './map-node';

/** Turns what the user does to the map into events of the page. */
export function createMapCallback(node: MapNode): HostCallback {
  return (event) => {
    if (event.getType() === 'selection') {
      select(node, event as HyvSelectionEvent);
    } else if (event.getType() === 'action') {
      const tapped = event as HyvMapActionEvent;
      raiseItemAction(findDataLayerNodeById(node, String(tapped.getParamValue('clientId'))), tapped);
    }
  };
}

function select(node: MapNode, event: HyvSelectionEvent): void {
  const id = String(event.getParamValue('clientId'));
  const layer = findDataLayerNodeById(node, id);
  const keys = event.getSelection().map((key) => (layer && findRowKey(layer, key)) ?? key);
  const record = node._dataObj.dataLayers.find((other) => other.id === id);
  if (record) {
    // The next drawing shows it, be it for a new size or for new rows.
    record.selectedRowKeys = keys;
  }
  node._selections ??= new Map();
  const given = String(layer?.getAttribute('selectedRowKeys'));
  node._selections.set(id, { keys, given, rows: getPlainRows(layer) });
  raiseSelection(node, layer, null, keys);
}
