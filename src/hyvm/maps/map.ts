import { isDesignTime, type Renderer, type ZuxNode, ZuxNodeChangeResult } from '../../runtime';
import { getDescendentChangeAction } from '../change-below';
import type { Kind } from '../component-node';
import { createDomNode, releaseComponent, renderChart } from '../draw/draw';
import { drawInTurn } from '../draw/turns';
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
  read(node: MapNode): void;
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

const { NONE, REFRESH, RERENDER } = ZuxNodeChangeResult;

/** As long as the element stays, one map follows the page, since it knows how to get from one drawing to the next. */
export const thematicMapRenderer: MapRenderer = {
  applyStyle: applyMapStyle,

  updateChildren: (_node, change) => (change.hasChanged('inlineStyle') ? RERENDER : REFRESH),

  getDescendentChangeAction: (node, changes) =>
    getDescendentChangeAction(node, changes) === NONE ? NONE : REFRESH,

  create(source: ZuxNode): HTMLElement {
    const node = source as MapNode;
    node._view = node._componentInstance?.getChosenView();
    const element = createDomNode(node, kind);
    this.read(node);
    return element;
  },

  refresh(source) {
    const node = source as MapNode;
    const element = node.getElement();
    if (element) {
      Object.assign(node, { _dataDirty: true, _optionsDirty: true, _stylesResolved: false });
      this.read(node);
      draw(element, node);
    }
  },

  read(node) {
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
  },

  init(element, node) {
    initHyvmComponent(element, node, () => draw(element, node as MapNode));
  },

  postDisplay(element, node) {
    draw(element, node as MapNode);
  },

  destroy(_element, node) {
    removeResizeCallback(node.getId());
    releaseComponent(node as MapNode);
  },
};

function draw(element: HTMLElement, node: MapNode): void {
  drawInTurn(element, node, () => renderChart(element, node));
}
