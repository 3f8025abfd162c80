/*
 * Turns one collection of rows into a data layer and puts it on the layer of the map that it
 * belongs to. Each row becomes an object through createObject, is then given its action, label,
 * tip and popups, and joins the data layer as an area or as a point. Only rows that were drawn
 * count for the initial selection and drilling. The data layer is filled completely before the map
 * layer receives it.
 */
import { HyvSelectionHandler, HyvShowPopupBehavior, runtime } from '../../../toolkit';
import type { HyvXmlNode } from '../../xml/xml-node';
import type { AnimatedLayer } from '../layers/animated-layer';
import { HyvMapAreaLayer } from '../layers/area-layer';
import { HyvMapDataLayer } from '../layers/data-layer';
import { HyvMapLayer } from '../layers/map-layer';
import type { HyvThematicMap } from '../map/thematic-map';
import { HyvMapDataArea } from '../objects/data-area';
import type { LabelPosition } from '../objects/data-object';
import { getStyleElements, type Row, readRows } from './row';
import { createObject, type Surroundings } from './row-objects';
import { createLabel, getTip } from './row-texts';

/**
 * Another word, or none, finds nothing here; the layer then has no selection mode, and its rows
 * are neither selectable nor selected at the start.
 */
const selectionModes = new Map([
  ['single', HyvSelectionHandler.TYPE_SINGLE],
  ['multiple', HyvSelectionHandler.TYPE_MULTIPLE],
]);

/** Puts the rows of one collection on the map. */
export function readDataLayer(around: Surroundings, node: HyvXmlNode, isUpdate: boolean): void {
  const { map } = around;
  const mapLayer = findMapLayer(map, node);
  const clientId = node.getAttribute('clientId') ?? '';
  const layer = new HyvMapDataLayer(map, mapLayer, clientId, map.getEventHandler());
  layer.setSelectionMode(selectionModes.get(node.getAttribute('selectionMode') ?? ''));
  readAnimation(layer, node, 'animationDataChange');
  readObjects(around, node, layer);
  // A collection whose client id the map layer already holds is an update too, so that it isn't
  // added twice.
  if (isUpdate || mapLayer.getDataLayer(clientId)) {
    mapLayer.updateDataLayer(layer);
  } else {
    mapLayer.addDataLayer(layer);
  }
}

export function readAnimation(layer: AnimatedLayer, node: HyvXmlNode, attribute: string): void {
  const animation = node.getAttribute(attribute);
  if (animation) {
    layer.setAnimation(animation);
    // A duration that is missing, 0 or no number becomes 1.
    layer.setAnimationDuration(Number(node.getAttribute('animationDuration')) || 1);
  }
}

/** Points that belong to no layer of the land get one of their own. */
function findMapLayer(map: HyvThematicMap, node: HyvXmlNode): HyvMapLayer {
  const name = node.getAttribute('id') ?? '';
  // The layer's own id goes before the layer that it is shown with.
  const found = map.getLayer(name) ?? map.getLayer(node.getAttribute('showWith') ?? '');
  if (found) {
    return found;
  }
  const layer = new HyvMapLayer(map, map.getMapName(), name, null, map.getEventHandler());
  map.addPointLayer(layer);
  return layer;
}

function readObjects(around: Surroundings, node: HyvXmlNode, layer: HyvMapDataLayer): void {
  const mapLayer = layer.getMapLayer();
  const rows = readRows(node);
  const isolated = findIsolated(rows, mapLayer, node.getAttribute('isolatedRowKey'));
  const popups = readPopups(node);
  const drawn: Row[] = [];
  const lost = new Set<string>();
  for (const row of rows) {
    // Isolating hides the other areas only; markers and images stay. With two areas under the keys
    // 0 and 1, a marker under 2 and key 1 isolated, rows 1 and 2 are left.
    const isLeftOut = isolated && row.kind === 'area' && row !== isolated;
    const object = isLeftOut ? null : createObject(around, layer, row);
    if (object) {
      const hasAction = row.is('hasAction');
      object.setHasAction(hasAction);
      // An action without hasAction is dropped, so hasAction="false" with action="go" gives null.
      object.setAction(hasAction ? row.get('action') : null);
      object.setDestination(row.getStyled('destination'));
      object.setLabel(createLabel(layer, row));
      object.setLabelPosition(row.getStyled('labelPosition') as LabelPosition | null);
      object.setDatatip(getTip(layer, row));
      object.setShowPopupBehaviors(popups);
      const shape = object.getDisplayable();
      // Not every displayable can be selected, so the method is looked for first.
      if (layer.getSelectionMode() && shape && 'setSelectable' in shape) {
        shape.setSelectable(true);
      }
      // Whatever reacts to a click is announced as a button: selectable items as well as those
      // with an action or a destination.
      if (layer.getSelectionMode() || hasAction || object.getDestination()) {
        shape?.setAriaRole('button');
      }
      if (object instanceof HyvMapDataArea) {
        layer.addAreaObject(object);
      } else {
        layer.addDataObject(object);
      }
      drawn.push(row);
    } else if (!isLeftOut && row.id) {
      // Areas left out on purpose aren't lost, and a row without an id has nothing to report. The
      // set names a repeated id once.
      lost.add(row.id);
    }
  }
  if (lost.size && !around.isAwaited) {
    const ids = [...lost].join(', ');
    runtime.warnOnce?.(
      'hyvm',
      'thematicMap',
      `The layer "${mapLayer.getLayerName()}" has no place with the id ${ids}.`,
    );
  }
  // The data layer is told the key of the row, the map layer the id of the area.
  if (isolated?.id && mapLayer instanceof HyvMapAreaLayer) {
    layer.setIsolatedAreaRowKey(isolated.key);
    mapLayer.setIsolatedArea(isolated.id);
  }
  readState(layer, drawn);
}

/** A key without an area that can be drawn isolates nothing. */
function findIsolated(rows: Row[], mapLayer: HyvMapLayer, key: string | null): Row | undefined {
  // Without a shape in the land, the row couldn't be drawn, and isolating it would leave no area
  // at all.
  const isDrawn = ({ id }: Row) => !!id && mapLayer instanceof HyvMapAreaLayer && !!mapLayer.getAreaShape(id);
  return key ? rows.find((row) => row.kind === 'area' && row.key === key && isDrawn(row)) : undefined;
}

function readPopups(layer: HyvXmlNode): HyvShowPopupBehavior[] {
  // The ids of the style elements are gathered first, because a popup's alignId may name one of
  // them instead of a component.
  const styles = getStyleElements(layer).map((style) => style.getAttribute('id'));
  return layer.getElementsByTagName('spb').map((node) => {
    const popup = HyvShowPopupBehavior.newInstance(node);
    // Aligned to a style means aligned to the item that opens it.
    return styles.includes(popup.getAlignId() ?? null)
      ? new HyvShowPopupBehavior(popup.getPopupId(), popup.getTriggerType(), null, popup.getAlign())
      : popup;
  });
}

/** What the map begins with: items that are selected, and areas that are open. */
function readState(layer: HyvMapDataLayer, rows: Row[]): void {
  const selected = rows.filter((row) => row.is('selected'));
  if (selected.length && layer.getSelectionMode()) {
    layer.setInitialSelections(selected.map((row) => row.key));
  }
  // Every drilled row that was drawn is disclosed by its key, but only those with an id are listed
  // as drilled areas. A marker placed by coordinates has none, and flatMap drops it.
  const drilled = rows.filter((row) => row.is('drilled'));
  for (const { key } of drilled) {
    layer.getMap().addDisclosedRowKey(key);
  }
  const areas = drilled.flatMap((row) => row.id ?? []);
  if (areas.length) {
    layer.getMap().addDrilledLayer(layer.getMapLayer().getLayerName(), [layer.getClientId(), areas]);
  }
}
