import { raiseAction } from '../../components/common';
import { TYPE_PROPERTY } from '../../core';
import { invokeEl, processZuxEvent, SelectionEvent } from '../../runtime';
import type { HyvMapActionEvent, HyvSelectionEvent } from '../../toolkit';
import type { HostCallback } from '../../toolkit/interaction/events/component-event';
import { findDataLayerNodeById, findItem, findRowKey } from '../layers/find-layer';
import type { MapNode } from './map-node';

/** Turns what the user does to the map into events of the page. */
export function createMapCallback(node: MapNode): HostCallback {
  return (event) => {
    if (event.getType() === 'selection') {
      select(node, event as HyvSelectionEvent);
    } else if (event.getType() === 'action') {
      const tapped = event as HyvMapActionEvent;
      const layer = findDataLayerNodeById(node, String(tapped.getParamValue('clientId')));
      const item = layer && findItem(layer, tapped.getRowKey(), tapped.getClientId());
      if (item) {
        raiseAction(item);
      }
    }
  };
}

/** The map's listeners hear of every selection, those of a layer only of its own. */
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
  node._selections.set(id, { keys, given: String(layer?.getAttribute('selectedRowKeys')) });
  const selection = new SelectionEvent(null, keys);
  processZuxEvent(node, 'selection', undefined, undefined, selection).always(() => {
    const listener = layer?.getTag().getAttribute('selectionListener');
    if (listener) {
      invokeEl(listener, [selection], null, [selection[TYPE_PROPERTY]]);
    }
  });
}
