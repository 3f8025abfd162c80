import { messageOf, readCache, removeContextInstance, setContextInstance, setLocalValue } from '../../core';
import { getQueryString, getQueryStringParamValue } from '../../core/base';

/** What components keep outside the node tree, by node id. */
export type StateMap = Record<string, unknown>;

/** The navigation controller's record of a view that was shown, as far as it is read here. */
export interface HistoryItem {
  itemId: string | number;
  viewId: string;
  zuxPage: string;
  _nonOrwickClientStateMap?: StateMap;
}

const CLIENT_STATE = '#{bindings.zuxInternalClientState}';

/** Whether client state lives in the binding contexts of the Java side; decided once. */
export function isKeptByJava(): boolean {
  return getQueryStringParamValue(getQueryString(), 'useOrwickWay') === 'true';
}

/** Client state comes back with back navigation: scroll positions, the number of rows shown. */
export function getClientState(nodeId: string): unknown {
  return stateOf('Client', qiv.vq.internal.zux._getClientStateMap(), nodeId)[nodeId];
}

export function setClientState(nodeId: string, value: unknown): void {
  stateOf('Client', qiv.vq.internal.zux._getClientStateMap(), nodeId)[nodeId] = value;
}

/** Volatile state is gone with the next change of the view. */
export function getVolatileState(nodeId: string): unknown {
  return stateOf('Volatile', qiv.vq.internal.zux._getVolatileStateMap(), nodeId)[nodeId];
}

export function setVolatileState(nodeId: string, value: unknown): void {
  stateOf('Volatile', qiv.vq.internal.zux._getVolatileStateMap(), nodeId)[nodeId] = value;
}

function stateOf(kind: 'Client' | 'Volatile', map: StateMap | null, nodeId: string): StateMap {
  if (nodeId === null || nodeId === undefined) {
    throw new Error(`${kind} state access requires an zuxNodeId but was given: ${nodeId}`);
  }
  if (!map) {
    throw new Error(`${kind} state access failed to establish a place for storage: ${map}`);
  }
  return map;
}

export function _getClientStateMap(): StateMap | null {
  const { zux: state } = qiv.vq.internal;
  if (state._useOrwickApproach) {
    return (readCache(CLIENT_STATE) as StateMap | null | undefined) ?? makeBoundMap();
  }
  if (qiv.vq.environment.profile.dtMode) {
    state._nonOrwickClientStateMap ??= makeMap();
  }
  return state._nonOrwickClientStateMap;
}

export function _getVolatileStateMap(): StateMap | null {
  const { zux: state } = qiv.vq.internal;
  if (qiv.vq.environment.profile.dtMode) {
    state._volatileStateMap ??= makeMap();
  }
  return state._volatileStateMap;
}

/** Called by the navigation controller with the view that becomes the current one. */
export function setVqContextInstance(item: HistoryItem, _isNew?: boolean): void {
  const { zux: state } = qiv.vq.internal;
  if (state._useOrwickApproach) {
    setContextInstance(item.zuxPage, String(item.itemId), false, false, () => {}, failWith('vqContext set'));
  }
  item._nonOrwickClientStateMap ??= makeMap();
  state._nonOrwickClientStateMap = item._nonOrwickClientStateMap;
  state._volatileStateMap = makeMap();
}

/** Called by the navigation controller for a view that leaves the history. */
export function removeVqContextInstance(item: HistoryItem): void {
  if (qiv.vq.internal.zux._useOrwickApproach) {
    removeContextInstance(item.zuxPage, String(item.itemId), () => {}, failWith('vqContext removal'));
  }
  qiv.vq.internal.zux._nonOrwickClientStateMap = null;
}

/** Node ids are data: the map has no inherited members. */
function makeMap(): StateMap {
  return Object.create(null);
}

/** Each page that is shown begins with new `bindings`, also when the user comes back to it. */
function makeBoundMap(): StateMap {
  const map = qiv.vq.internal.zux._nonOrwickClientStateMap ?? makeMap();
  const fail = (_pairs: unknown, error: unknown) => {
    throw new Error(`Client state access failed: ${messageOf(error)}`);
  };
  setLocalValue({ name: CLIENT_STATE, value: map }, () => {}, fail);
  return map;
}

function failWith(step: string): (request: unknown, error: unknown) => void {
  return (_request, error) => {
    throw new Error(`Navigation failed: (${step}) ${messageOf(error)}`);
  };
}
