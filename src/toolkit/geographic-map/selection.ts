import { HyvMapActionEvent, HyvSelectionEvent, splitKeys } from '../../toolkit';
import type { HyvGeographicMap } from './map';
import { CLICK, getSelMode, type MarkerParams, MOUSE_OUT, MOUSE_OVER, SEL_NONE, SEL_SINGLE } from './markers';
import type { GeoDataLayer, PlacedMarker } from './records';

/** A service's marker, with what both services can do to one. */
export interface MarkerControl {
  marker: PlacedMarker;
  listen(kind: typeof MOUSE_OVER | typeof MOUSE_OUT | typeof CLICK, hear: () => void): void;
  show(image: string): void;
  /** What a marker shows that the user has just deselected. */
  imageAfterDeselect: 'source' | 'sourceHover';
}

/** Gives each marker on a map its own normal image back. */
const deselect = new WeakMap<PlacedMarker, () => void>();

type RowName = Pick<PlacedMarker, 'rowKey' | '__place'>;

/** A row without a key is known by its place. */
const isRow = (row: RowName) => (entry: RowName) =>
  String(entry.rowKey ?? entry.__place) === String(row.rowKey ?? row.__place);

/** Stands in for the selected rows until their new markers are placed: some wait for their addresses. */
export function holdSelection(component: HyvGeographicMap, layers: GeoDataLayer[]): void {
  for (const layer of layers) {
    const { idx, selectedRowKeys, data } = layer;
    if (getSelMode(layer) === SEL_NONE) {
      continue;
    }
    const keys = typeof selectedRowKeys === 'string' ? splitKeys(selectedRowKeys, data) : selectedRowKeys;
    // As it was given: what a text names also depends on the rows.
    const given = String(selectedRowKeys ?? '');
    const isNew = !component.initialSelectionApplied || (component.__givenKeys[idx] ?? '') !== given;
    // Until the first rows have come they are still to be selected.
    if (data.length > 0) {
      component.__givenKeys[idx] = given;
    }
    const rows: RowName[] = (isNew ? keys?.map((rowKey) => ({ rowKey })) : component.selection[idx]) ?? [];
    component.selection[idx] = rows.map(({ rowKey, __place }) => ({
      selected: true,
      rowKey,
      dataLayerIdx: idx,
      __place,
    }));
  }
  component.initialSelectionApplied = true;
}

/** Forgets the selected rows that have got no marker. */
export function endHold(component: HyvGeographicMap, layers: GeoDataLayer[]): void {
  for (const { idx } of layers) {
    component.selection[idx] = (component.selection[idx] ?? []).filter((entry) => deselect.has(entry));
  }
}

export function isSelected(component: HyvGeographicMap, params: MarkerParams): boolean {
  const { selMode, dataLayerIdx } = params;
  return selMode !== SEL_NONE && !!component.selection[dataLayerIdx]?.some(isRow(params));
}

/** Makes a new marker react to the user, and lists it when its row is selected. */
export function attachEventListener(
  component: HyvGeographicMap,
  params: MarkerParams,
  control: MarkerControl,
): void {
  const { marker } = control;
  const { selMode, dataLayerIdx, rowKey, __place, action } = params;
  if (selMode === SEL_NONE) {
    if (action !== undefined && action !== null && action !== '') {
      control.listen(CLICK, () => {
        const event = new HyvMapActionEvent(params.clientId ?? null, rowKey, String(action));
        event.addParam('dataLayerIdx', dataLayerIdx);
        component.__dispatchEvent(event);
      });
    }
    return;
  }
  const getList = () => component.selection[dataLayerIdx] ?? [];
  const select = (others: PlacedMarker[]) => {
    Object.assign(marker, { selected: true, rowKey, dataLayerIdx, __place });
    component.selection[dataLayerIdx] = [...others, marker];
  };
  deselect.set(marker, () => {
    marker.selected = false;
    control.show(params.source);
  });
  if (isSelected(component, params)) {
    const isStandIn = (entry: PlacedMarker) => isRow(params)(entry) && !deselect.has(entry);
    select(getList().filter((entry) => !isStandIn(entry)));
  }
  control.listen(MOUSE_OVER, () =>
    control.show(marker.selected ? params.sourceHoverSelected : params.sourceHover),
  );
  control.listen(MOUSE_OUT, () => {
    if (!marker.selected) {
      control.show(params.source);
    }
  });
  control.listen(CLICK, () => {
    if (marker.selected) {
      marker.selected = false;
      control.show(params[control.imageAfterDeselect]);
      const others = getList().filter((entry) => entry !== marker);
      component.selection[dataLayerIdx] = selMode === SEL_SINGLE ? [] : others;
    } else {
      if (selMode === SEL_SINGLE) {
        for (const entry of getList()) {
          deselect.get(entry)?.();
        }
      }
      control.show(params.sourceSelected);
      select(selMode === SEL_SINGLE ? [] : getList());
    }
    const event = new HyvSelectionEvent(getList());
    event.addParam('dataLayerIdx', dataLayerIdx);
    component.__dispatchEvent(event);
  });
}
