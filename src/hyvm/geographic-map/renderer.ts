import { make } from '../../platform/dom';
import {
  ActionEvent,
  acceptEvent,
  followKeys,
  getPlainRows,
  getTextValue,
  onDrag,
  onTap,
  processZuxEvent,
  type ZuxNode,
} from '../../runtime';
import type { HyvGeographicMap } from '../../toolkit/geographic-map';
import { placeOf } from '../component-node';
import { readDataObject } from '../frame/data-object';
import { logError } from '../frame/errors';
import { getMapId } from '../frame/node';
import { initHyvmComponent, removeResizeCallback } from '../frame/resize';
import { getComponentHeight, getComponentWidth } from '../frame/size';
import type { MapRenderer } from '../layers/data-layer';
import { toolkit } from '../toolkit';
import { createGeographicMapCallback } from './events';
import { processGeographicMapChildTags, readLayer } from './layers';
import { drawWhenLoaded, stopWaiting } from './load-service';
import type { GeoMapNode } from './map-node';
import { applySettings, readSettings } from './settings';

const OPTIONS = 'mapType centerX centerY zoomLevel initialZooming animationOnDisplay shortDesc'.split(' ');
/** The markers hear a click, which comes after the tap; an action of the map covers the page against it. */
const CLICK_DELAY = 50;
const STYLE = 'width: 100%; height: 100%;';

interface MapContext {
  zuxNode: ZuxNode | null;
  mapCanvas: HTMLElement | null;
  width: number;
  height: number;
}

/** The map that was drawn last. */
export const geoMapContext: MapContext = { zuxNode: null, mapCanvas: null, width: 0, height: 0 };

/** The libraries of the components that know their service already. */
const libraries = new WeakMap<HyvGeographicMap, ReturnType<typeof applySettings>>();

export const geographicMapRenderer: MapRenderer = {
  create(source) {
    const node = source as GeoMapNode;
    const id = getMapId(node);
    const root = make('div', { id, style: STYLE }, make('div', { id: `${id}_canvas`, style: STYLE }));
    node._place = root;
    node._formerInstance = node._componentInstance ?? node._formerInstance;
    node._componentInstance = null;
    node._optionsObj = { mapOptions: {} };
    node._readyToRender = false;
    try {
      const data = readDataObject<GeoMapNode['_dataObj']>(node);
      node._dataObj = { ...data, dataLayers: data.dataLayers ?? [] };
      readOptions(root, node);
      processGeographicMapChildTags(root, node);
      node._readyToRender = true;
    } catch (error) {
      logError('hyvm.geographicMap', 'create', error);
    }
    return root;
  },

  init(_made, source) {
    const node = source as GeoMapNode;
    const root = node._place;
    initHyvmComponent(root, node, () => renderGeographicMap(root, node));
    onTap(root, () => {
      if (acceptEvent()) {
        setTimeout(() => {
          if (root.isConnected) {
            processZuxEvent(node, 'action', undefined, undefined, new ActionEvent());
          }
        }, CLICK_DELAY);
      }
    });
    // Whoever moves the map doesn't tap it: a drag drops the taps that are under way.
    onDrag(root, {});
    const color = getComputedStyle(root).backgroundColor;
    if (color) {
      node._optionsObj['background-color'] = { 'background-color': color };
    }
  },

  postDisplay(_made, source) {
    const node = source as GeoMapNode;
    try {
      renderGeographicMap(node._place, node);
    } catch (error) {
      logError('hyvm.geographicMap', 'postDisplay', error);
    }
  },

  refresh(source) {
    const node = source as GeoMapNode;
    const root = placeOf(node);
    if (!root) {
      return;
    }
    node._dataObj = { dataLayers: [] };
    try {
      readOptions(root, node);
      processGeographicMapChildTags(root, node);
      renderGeographicMap(root, node);
    } catch (error) {
      logError('hyvm.geographicMap', 'refresh', error);
    }
  },

  refreshDataLayer(source, layer) {
    const node = source as GeoMapNode;
    const { dataLayers } = node._dataObj;
    const idx = node.getChildren().indexOf(layer);
    const place = dataLayers.findIndex((record) => record.idx === idx);
    const root = placeOf(node);
    if (place < 0 || !root) {
      return;
    }
    dataLayers[place] = readLayer(layer, idx);
    renderGeographicMap(root, node);
  },

  destroy(_root, node) {
    removeResizeCallback(node.getId());
    stopWaiting(node);
  },
};

function readOptions(root: HTMLElement, node: GeoMapNode): void {
  const name = getTextValue(node.getAttribute('shortDesc'));
  if (name) {
    // The service draws the map, but can't know what it is for.
    root.setAttribute('role', 'group');
    root.setAttribute('aria-label', name);
  }
  for (const name of OPTIONS) {
    const value = node.getAttribute(name);
    if (value) {
      node._optionsObj.mapOptions[name] = value;
    }
  }
}

/** Draws the map now, or once its service's library has come. */
export function renderGeographicMap(root: HTMLElement, node: GeoMapNode): void {
  if (!node._readyToRender) {
    return;
  }
  // The map's place has its final size from the start.
  getComponentWidth(root, node);
  getComponentHeight(root, node);
  const map = node._componentInstance ?? createComponent(node);
  const reload = () => {
    libraries.delete(map);
    renderGeographicMap(root, node);
  };
  const draw = () => {
    const library = libraries.get(map);
    if (library && map === node._componentInstance) {
      drawWhenLoaded(node, { ...library, root, draw: () => drawMap(root, node, map), reload });
    }
  };
  if (libraries.has(map)) {
    draw();
  } else {
    readSettings((settings) => {
      libraries.set(map, applySettings(map, settings));
      draw();
    });
  }
}

function createComponent(node: GeoMapNode): HyvGeographicMap {
  const callback = createGeographicMapCallback(node);
  const map = toolkit.HyvGeographicMap.newInstance(callback, null, node._optionsObj);
  if (node._formerInstance) {
    map.__continueFrom(node._formerInstance);
    node._formerInstance = null;
  }
  node._componentInstance = map;
  return map;
}

function drawMap(root: HTMLElement, node: GeoMapNode, map: HyvGeographicMap): void {
  const mapCanvas = root.firstElementChild as HTMLElement;
  const [width, height] = [getComponentWidth(root, node), getComponentHeight(root, node)];
  Object.assign(geoMapContext, { zuxNode: node, mapCanvas, width, height });
  followSelection(node, map);
  map.render(mapCanvas, node._dataObj, width, height);
}

/** The map knows the selected rows by the keys that they had in the last drawing. */
function followSelection(node: GeoMapNode, { selection }: HyvGeographicMap): void {
  const former = node._drawnRows ?? [];
  node._drawnRows = node.getChildren().map((layer, idx) => {
    selection[idx] = (selection[idx] ?? []).flatMap((marker) =>
      followKeys([marker.rowKey], former[idx], layer).map((rowKey) => Object.assign(marker, { rowKey })),
    );
    return getPlainRows(layer);
  });
}
