import { raiseAction } from '../../components/common';
import { TYPE_PROPERTY } from '../../core';
import { invokeEl, processZuxEvent, SelectionEvent } from '../../runtime';
import type { HyvMapActionEvent, HyvSelectionEvent } from '../../toolkit';
import type { PlacedMarker } from '../../toolkit/geographic-map/records';
import type { HostCallback } from '../../toolkit/interaction/events/component-event';
import { findItem, findRowKey } from '../layers/find-layer';
import type { GeoMapNode } from './map-node';

/** Turns what the user does to the markers into events of the page. */
export function createGeographicMapCallback(node: GeoMapNode): HostCallback {
  return (event) => {
    const layer = node.getChildren().at(Number(event.getParamValue('dataLayerIdx')));
    if (event.getType() === 'selection') {
      const markers = (event as HyvSelectionEvent).getSelection() as PlacedMarker[];
      const keys = markers
        .map(({ rowKey }) => (layer && findRowKey(layer, rowKey)) ?? rowKey)
        .filter((key) => key !== undefined && key !== null);
      const selection = new SelectionEvent(keys, keys);
      processZuxEvent(node, 'selection', undefined, undefined, selection).always(() => {
        const listener = layer?.getTag().getAttribute('selectionListener');
        if (listener) {
          invokeEl(listener, [selection], null, [selection[TYPE_PROPERTY]]);
        }
      });
    } else if (event.getType() === 'action') {
      const tapped = event as HyvMapActionEvent;
      const item = layer && findItem(layer, tapped.getRowKey(), tapped.getClientId());
      if (item) {
        raiseAction(item);
      }
    }
  };
}
