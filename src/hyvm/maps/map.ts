import { isDesignTime, type Renderer, type ZuxNode } from '../../runtime';
import { getDescendentChangeAction } from '../change-below';
import type { Kind } from '../component-node';
import { createDomNode, releaseComponent, renderChart } from '../draw/draw';
import { logError } from '../frame/errors';
import { initHyvmComponent, removeResizeCallback } from '../frame/resize';
import { loadCanvasToolkitScript } from '../frame/scripts';
import { toolkit } from '../toolkit';
import { initMapNode, prepareThematicMapDTMode, setThematicMapProperties } from './attributes';
import { createMapCallback } from './events';
import { processThematicMapChildren } from './layers';
import type { MapNode } from './map-node';
import { applyMapStyle, MAP_PROBES } from './styles';

interface MapRenderer extends Renderer<HTMLElement> {
  applyStyle(node: MapNode): void;
}

const kind: Kind = {
  logName: 'thematicMap',
  probes: MAP_PROBES,

  newComponent(context, node: MapNode) {
    const callback = createMapCallback(node);
    const map = toolkit.HyvZuxThematicMap.newInstance(context, callback, null, node._optionsObj);
    map.setChosenView(node._view ?? null);
    return map;
  },
};

/** Whatever changes on the page makes a new map; only a new size is drawn by the one that is there. */
export const thematicMapRenderer: MapRenderer = {
  getDescendentChangeAction,
  applyStyle: applyMapStyle,

  create(source: ZuxNode): HTMLElement {
    const node = source as MapNode;
    node._view = node._componentInstance?.getChosenView();
    const element = createDomNode(node, kind);
    try {
      initMapNode(node);
      loadCanvasToolkitScript();
      if (isDesignTime()) {
        prepareThematicMapDTMode(node);
      } else {
        this.applyStyle(node);
        setThematicMapProperties(node);
        processThematicMapChildren(node);
      }
      node._dataDirty = false;
    } catch (error) {
      logError('hyvm.thematicMap', 'create', error);
    }
    return element;
  },

  init(element, node) {
    initHyvmComponent(element, node, () => renderChart(element, node as MapNode));
  },

  postDisplay(element, node) {
    renderChart(element, node as MapNode);
  },

  destroy(_element, node) {
    removeResizeCallback(node.getId());
    releaseComponent(node as MapNode);
  },
};
