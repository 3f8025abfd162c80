import { type Renderer, ZuxNodeChangeResult, ZuxNodeStates } from '../../runtime';
import { isWaitingForRows } from './load-rows';
import { applyRowUpdates } from './row-updates';
import { createRows, hasCollection, visitRows } from './rows';

/** Repeats its children for each row. It has no element of its own: they stand in its place. */
export const iterator: Renderer = {
  createChildrenNodes(node) {
    if (!node.isAttributeDefined('value')) {
      return false;
    }
    if (hasCollection(node) && !isWaitingForRows(node, Number.POSITIVE_INFINITY)) {
      createRows(node);
      node.setState(ZuxNodeStates.ABLE_TO_RENDER);
    }
    return true;
  },

  visitChildren(node, context, callback) {
    if (!node.isAttributeDefined('value')) {
      return node.visitStampedChildren(null, null, null, context, callback);
    }
    return visitRows(node, context, callback);
  },

  isFlattenable: () => true,

  updateChildren(node, change) {
    return change.hasChanged('value')
      ? applyRowUpdates(node, change, ZuxNodeChangeResult.NONE)
      : ZuxNodeChangeResult.REFRESH;
  },
};
