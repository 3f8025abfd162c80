import {
  addVariable,
  getLocalValue,
  isType,
  quoteKey,
  removeVariable,
  type TreeNodeIterator,
} from '../../core';
import {
  buildVisitCallback,
  createIterator,
  isDesignTime,
  type RowIterator,
  type StampKey,
  type VisitCallback,
  VisitContext,
  type ZuxNode,
  ZuxNodeStates,
} from '../../runtime';

/** Whether the collection is there. A node whose collection isn't known yet waits for it; null has no rows. */
export function hasCollection(node: ZuxNode): boolean {
  if (isDesignTime()) {
    node.setAttributeResolvedValue('value', [{}, {}, {}]);
  }
  const value = node.getAttribute('value');
  if (value === undefined) {
    node.setState(ZuxNodeStates.INITIAL);
  }
  return value !== undefined && value !== null;
}

export function rowsOf(node: ZuxNode): RowIterator {
  const value = node.getAttribute('value') ?? [];
  return createIterator(isType(value, 'TreeNodeIterator') ? renewCursor(value as TreeNodeIterator) : value);
}

/** After any change of the model the node's cursor looks its collection up for each step. */
function renewCursor(cursor: TreeNodeIterator): TreeNodeIterator {
  const isOld = cursor.modid !== qiv.vq.internal.context.getModId();
  const current = isOld && getLocalValue(`#{${cursor.id}.collectionModel.iterator}`);
  return (current || cursor) as TreeNodeIterator;
}

/** What is done for a row; true ends the walk. */
export type RowStep = (key: StampKey, row: unknown, index: number) => boolean | void;

/** Runs the step for the rows from one index up to another, each while the row variable stands for it. */
export function walkRows(node: ZuxNode, step: RowStep, start = 0, end = Number.POSITIVE_INFINITY): boolean {
  const rows = rowsOf(node);
  return withVariable(node, (show) => {
    for (let index = start; index < end; index++) {
      // Set each time: all iterators over a collection move the same cursor, and a step may walk it too.
      rows.setCurrentIndex(index - 1);
      if (!rows.hasNext()) {
        return false;
      }
      const row = rows.next();
      show(row);
      if (step(rows.getRowKey(), row, index)) {
        return true;
      }
    }
    return false;
  });
}

/** The same for the rows with these keys, as far as they are there. */
export function walkRowsWithKeys(
  node: ZuxNode,
  keys: Iterable<StampKey>,
  step: (key: StampKey) => boolean | void,
): boolean {
  const rows = rowsOf(node);
  return withVariable(node, (show) => {
    for (const key of keys) {
      if (key !== null && rows.setCurrentRowKey(key)) {
        show(rows.getCurrentRow());
        if (step(key)) {
          return true;
        }
      }
    }
    return false;
  });
}

/** Makes the nodes of the rows from one index up to another, and reads their values while their row is current. */
export function createRows(node: ZuxNode, start = 0, end?: number): void {
  const context = new VisitContext();
  context._allNodesReadyToRender = start === 0 || node.getAttribute('_areRowsReady') === true;
  const create: RowStep = (key, _row, index) => {
    node.createStampedChildren(key, [null]);
    node.visitStampedChildren(key, [null], null, context, buildVisitCallback);
    node.setAttributeResolvedValue('_oldMaxRows', index + 1);
  };
  node.setAttributeResolvedValue('_oldMaxRows', start);
  walkRows(node, create, start, end);
  node.setAttributeResolvedValue('_areRowsReady', context._allNodesReadyToRender);
}

/**
 * Visits the rows; of a walk to certain nodes, only the rows that these stand in. Meanwhile the context tells what
 * the row variable stands for, since the Java side doesn't know it.
 */
export function visitRows(node: ZuxNode, context: VisitContext, callback: VisitCallback): boolean {
  if (callback === buildVisitCallback && node.getAttribute('_areRowsReady') === true) {
    return false;
  }
  context._map ??= [];
  const rows = context._map;
  const visitRow = (key: StampKey) => {
    rows.unshift(describeRow(node, key));
    try {
      return node.visitStampedChildren(key, [null], null, context, callback);
    } finally {
      rows.shift();
    }
  };
  if (!context.nodesToWalk) {
    return walkRows(node, visitRow);
  }
  const keys = new Set<StampKey>();
  for (const { parent, key } of context.nodesToWalk) {
    if (parent === node) {
      keys.add(key);
    }
  }
  return walkRowsWithKeys(node, keys, visitRow);
}

/** What the row variable stands for in the model. The rows of a collection tell that themselves. */
function describeRow(node: ZuxNode, key: StampKey): Record<string, string> {
  const tag = node.getTag();
  const name = tag.getAttribute('var');
  if (!name || isType(node.getAttribute('value'), 'TreeNodeIterator')) {
    return {};
  }
  const list = (tag.getAttribute('value') as string).trim().slice(2, -1);
  return { [name]: `${list}[${quoteKey(String(key))}]` };
}

/** The variable may belong to a row around this one, or to the page: it gets its former value back. */
function withVariable(node: ZuxNode, walk: (show: (row: unknown) => void) => boolean): boolean {
  const name = node.getTag().getAttribute('var');
  if (!name) {
    return walk(() => {});
  }
  const former = qiv.vq.internal.context.getVariableMapper().resolveVariable(name);
  try {
    return walk((row) => addVariable(name, row));
  } finally {
    if (former === undefined) {
      removeVariable(name);
    } else {
      addVariable(name, former);
    }
  }
}
