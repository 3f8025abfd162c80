import { raiseAction } from '../../components/common';
import { TYPE_PROPERTY } from '../../core';
import { invokeEl, processZuxEvent, SelectionEvent, type ZuxNode } from '../../runtime';
import type { HyvMapActionEvent } from '../../toolkit';
import { findItem } from './find-layer';

type Layer = ZuxNode | null | undefined;

/** The map's listeners hear of every selection, those of a layer only of its own. */
export function raiseSelection(map: ZuxNode, layer: Layer, former: unknown[] | null, keys: unknown[]): void {
  const selection = new SelectionEvent(former, keys);
  processZuxEvent(map, 'selection', undefined, undefined, selection).always(() => {
    const listener = layer?.getTag().getAttribute('selectionListener');
    if (listener) {
      invokeEl(listener, [selection], null, [selection[TYPE_PROPERTY]]);
    }
  });
}

export function raiseItemAction(layer: Layer, tapped: HyvMapActionEvent): void {
  const item = layer && findItem(layer, tapped.getRowKey(), tapped.getClientId());
  if (item) {
    raiseAction(item);
  }
}
