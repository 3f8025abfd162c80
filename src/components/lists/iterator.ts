import { quoteKey } from '../../core';
import {
  type Renderer,
  type StampKey,
  type ZuxNode,
  ZuxNodeChangeResult,
  ZuxNodeStates,
} from '../../runtime';
import { lacksRows, loadRows } from './load-rows';
import { applyRowUpdates } from './row-updates';
import { hasCollection, rowsOf, visitRows, walkRows } from './rows';

/** Repeats its children for each row. It has no element of its own: they stand in its place. */
export const iterator: Renderer = {
  createChildrenNodes(node) {
    if (!node.isAttributeDefined('value')) {
      return false;
    }
    if (!hasCollection(node)) {
      return true;
    }
    const all = Number.POSITIVE_INFINITY;
    if (lacksRows(node, all)) {
      node.setState(ZuxNodeStates.INITIAL);
      loadRows(node, { start: 0, end: all, attribute: 'value', method: 'createChildrenNodes' });
      return true;
    }
    walkRows(node, (key) => node.createStampedChildren(key, [null]));
    node.setState(ZuxNodeStates.ABLE_TO_RENDER);
    return true;
  },

  visitChildren(node, context, callback) {
    if (!node.isAttributeDefined('value')) {
      return node.visitStampedChildren(null, null, null, context, callback);
    }
    context._map ??= [];
    const rows = context._map;
    return visitRows(node, context, (key) => {
      rows.unshift(describeRow(node, key));
      try {
        return node.visitStampedChildren(key, [null], null, context, callback);
      } finally {
        rows.shift();
      }
    });
  },

  isFlattenable: () => true,

  updateChildren(node, change) {
    return change.hasChanged('value')
      ? applyRowUpdates(node, change, ZuxNodeChangeResult.RERENDER)
      : ZuxNodeChangeResult.REFRESH;
  },
};

/** What the row variable stands for in the model. The rows of a collection tell that themselves. */
function describeRow(node: ZuxNode, key: StampKey): Record<string, string> {
  const tag = node.getTag();
  const name = tag.getAttribute('var');
  if (!name || rowsOf(node).isTreeNodeIterator()) {
    return {};
  }
  const list = (tag.getAttribute('value') as string).trim().slice(2, -1);
  return { [name]: `${list}[${quoteKey(String(key))}]` };
}
