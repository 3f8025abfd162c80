import { getContextFreeExpression, getTerms, quoteKey, readCache, TreeNodeIterator } from '../../core';
import type { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import type { StampKey, VisitCallback } from '../types';
import { isUnfinished } from './coming-rows';
import type { RowFacets } from './update-rows';
import { walkRows, walkRowsWithKeys } from './walk-rows';

/**
 * Visits the rows that the node has children for; of a walk to certain nodes, only the rows that these stand in. Meanwhile
 * the context tells what the row variable stands for, since the Java side doesn't know it.
 */
export function visitRows(
  node: ZuxNode,
  facets: RowFacets,
  context: VisitContext,
  callback: VisitCallback,
): boolean {
  context._map ??= [];
  const rows = context._map;
  const describeRow = describeRows(node);
  const visitRow = (key: StampKey) => {
    rows[0] = describeRow(key);
    return node.visitStampedChildren(key, facets, null, context, callback);
  };
  rows.unshift(NO_ROW);
  try {
    return context.rows === 'all'
      ? walkRows(node, visitRow)
      : walkRowsWithKeys(node, findKeys(node, context), visitRow, context.rows === 'stale');
  } finally {
    rows.shift();
  }
}

function findKeys(node: ZuxNode, { nodesToWalk, rows }: VisitContext): Iterable<StampKey> {
  if (!nodesToWalk) {
    const keys = node.childNodes.getRowKeys();
    return rows === 'unfinished' ? keys.filter((key) => isUnfinished(node, key)) : keys;
  }
  return new Set([...nodesToWalk].filter(({ parent }) => parent === node).map(({ key }) => key));
}

const NO_ROW = {};

/** What the row variable stands for in the model, row by row. The rows of a collection tell that themselves. */
function describeRows(node: ZuxNode): (key: StampKey) => Record<string, string> {
  const tag = node.getTag();
  const name = tag.getAttribute('var');
  const rows = node.getAttribute('value');
  if (!name || !tag.isAttributeElBound('value') || rows instanceof TreeNodeIterator) {
    return () => NO_ROW;
  }
  // Where a condition chooses the list, it is the one that is shown. Found before the first row is visited: it may stand in
  // one whose variable has the same name.
  const expression = (tag.getAttribute('value') as string).trim();
  const isShown = (term: string) => readCache(`#{${term}}`) === rows;
  const list = getTerms(expression).find(isShown) ?? getContextFreeExpression(expression).slice(2, -1);
  return (key) => ({ [name]: `${list}[${quoteKey(String(key))}]` });
}

/** Whether the node stands in one of the rows that the holder repeats. */
export function isInRowOf(holder: ZuxNode, { parent, key }: ZuxNode): boolean {
  return parent === holder ? key !== null : parent !== null && isInRowOf(holder, parent);
}
