import { make } from '../../platform/dom';
import {
  hasCollection,
  isDesignTime,
  isWaitingForAllRows,
  type Renderer,
  type StampKey,
  updateRows,
  visitRows,
  type ZuxNode,
  ZuxNodeChangeResult,
} from '../../runtime';
import type { ZuxAttributeChange, ZuxCollectionChange } from '../../runtime/update/changes';

const { REFRESH, RERENDER } = ZuxNodeChangeResult;

/** A layer's node, with the keys of the rows that its locations were made for. */
export interface DataLayerNode extends ZuxNode {
  _currentRowKeys?: StampKey[];
}

/** A map that has elements for its layers brings each up to date by itself. */
export interface MapRenderer extends Renderer<HTMLElement> {
  refreshDataLayer?(map: ZuxNode, layer: ZuxNode, change: ZuxAttributeChange): void;
}

/** The rows of a map: it draws nothing itself, but makes the locations that the map reads. */
export const dataLayerRenderer: Renderer = {
  create: (node) => make('div', { id: node.getId(), style: 'width: 100%; height: 100%;' }),

  createChildrenNodes(node: DataLayerNode) {
    node._currentRowKeys = [];
    if (!node.isAttributeDefined('value')) {
      node.createStampedChildren(null, [null]);
      node._currentRowKeys = node.getChildren().map((_child, index) => String(index + 1));
    } else if (!isDesignTime() && hasCollection(node) && !isWaitingForAllRows(node)) {
      stampRows(node, null);
    }
    return true;
  },

  visitChildren(node, context, callback) {
    return node.isAttributeDefined('value')
      ? !isDesignTime() && visitRows(node, null, context, callback)
      : node.visitStampedChildren(null, [null], null, context, callback);
  },

  updateChildren(node: DataLayerNode, change) {
    if (change.hasChanged('value')) {
      stampRows(node, change.getCollectionChange('value'));
    }
    return getChangeResult(node);
  },

  getDescendentChangeAction: getChangeResult,

  refresh(node, change) {
    const map = node.getParent();
    (map?.getTypeHandler() as MapRenderer | null)?.refreshDataLayer?.(map as ZuxNode, node, change);
  },
};

function stampRows(node: DataLayerNode, change: ZuxCollectionChange | null): void {
  updateRows(node, null, change, 'all');
  const rows = node.childNodes.getRowKeys().map((key) => node.getChildren(null, key));
  node._currentRowKeys = rows.flatMap(([location]) => location?.getStampKey() ?? []);
}

function getChangeResult(node: ZuxNode): ZuxNodeChangeResult {
  return isDirectChildOfGeographicMap(node) ? REFRESH : RERENDER;
}

function isDirectChildOfGeographicMap(node: ZuxNode): boolean {
  return node.getParent()?.getTag().getName() === 'geographicMap';
}
