import { make } from '../../platform/dom';
import { isDesignTime, type Renderer, type ZuxNode } from '../../runtime';
import { getDescendentChangeAction } from '../change-below';
import { releaseComponent, renderChart } from '../draw/draw';
import { logError } from '../frame/errors';
import { initHyvmComponent, removeResizeCallback } from '../frame/resize';
import { loadCanvasToolkitScript } from '../frame/scripts';
import { initMapNode, prepareThematicMapDTMode, setThematicMapProperties } from './attributes';
import { processThematicMapChildren } from './layers';
import type { MapNode } from './map-node';
import { applyMapStyle, createMapProbes } from './styles';

interface MapRenderer extends Renderer<HTMLElement> {
  applyStyle(node: MapNode): void;
}

/** Whatever changes on the page makes a new map; only a new size is drawn by the one that is there. */
export const thematicMapRenderer: MapRenderer = {
  getDescendentChangeAction,
  applyStyle: applyMapStyle,

  create(source: ZuxNode): HTMLElement {
    const node = source as MapNode;
    node._view = node._componentInstance?.getChosenView();
    releaseComponent(node);
    node._stylesResolved = false;
    node._dataDirty = true;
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
    return make('div', { style: 'width: 100%; height: 100%;' }, ...createMapProbes());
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
