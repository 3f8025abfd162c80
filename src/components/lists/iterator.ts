import {
  hasCollection,
  hasOwnRows,
  isWaitingForRows,
  type Renderer,
  updateRows,
  visitRows,
  ZuxNodeChangeResult,
  ZuxNodeStates,
} from '../../runtime';

const { NONE, REFRESH, REPLACE } = ZuxNodeChangeResult;
/** The plain children are what is repeated. */
const ROW = [null];

/** Repeats its children for each row. It has no element of its own: they stand in its place. */
export const iterator: Renderer = {
  createChildrenNodes(node) {
    if (!node.isAttributeDefined('value')) {
      return false;
    }
    if (hasCollection(node) && !isWaitingForRows(node)) {
      updateRows(node, ROW, null);
      node.setState(ZuxNodeStates.ABLE_TO_RENDER);
    }
    return true;
  },

  visitChildren(node, context, callback) {
    if (!node.isAttributeDefined('value')) {
      return node.visitStampedChildren(null, null, null, context, callback);
    }
    return visitRows(node, ROW, context, callback);
  },

  isFlattenable: () => true,

  updateChildren(node, change) {
    if (!change.hasChanged('value')) {
      return REFRESH;
    }
    if (hasOwnRows(node, iterator)) {
      return REPLACE;
    }
    return updateRows(node, ROW, change.getCollectionChange('value')) ? REFRESH : NONE;
  },
};
