import type { Renderer } from '../../runtime';
import { dataLayerRenderer } from '../layers/data-layer';

/** Has the locations of its rows only, and none that are written out in the page. */
export const rowLayerRenderer: Renderer = {
  ...dataLayerRenderer,
  createChildrenNodes: (node) =>
    !node.isAttributeDefined('value') || dataLayerRenderer.createChildrenNodes?.(node),
};
