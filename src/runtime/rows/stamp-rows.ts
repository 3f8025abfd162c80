import { quoteKey, TreeNode, TreeNodeIterator } from '../../core';
import { buildVisitCallback } from '../tree/build-visit';
import { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import type { StampKey, VisitCallback } from '../types';
import { noteDroppedRows, notePlainRows } from './plain-rows';
import { walkFormerRows, walkRows, walkRowsWithKeys } from './walk-rows';

/** Which children a component has for each row: those of facets, null among them for the plain ones; null for all. */
export type RowFacets = (string | null)[] | null;

/**
 * Makes the nodes of the rows from one index up to another, and reads their values while their row is current. From
 * the first row on they take the place of those that the node had.
 */
export function createRows(node: ZuxNode, facets: RowFacets, start = 0, end?: number): void {
  const context = new VisitContext();
  context._allNodesReadyToRender = start === 0 || node.getAttribute('_areRowsReady') === true;
  if (start === 0) {
    noteDroppedRows(node);
    node.childNodes.keepRows(new Set());
    node.isOutdated = false;
    notePlainRows(node);
    getRecords(node).clear();
  }
  node.setAttributeResolvedValue('_oldMaxRows', start);
  walkRows(node, (key, row, index) => createRow(node, facets, context, key, row, index), start, end);
  node.setAttributeResolvedValue('_areRowsReady', context._allNodesReadyToRender);
}

export function createRow(
  node: ZuxNode,
  facets: RowFacets,
  context: VisitContext,
  key: StampKey,
  row: unknown,
  index: number,
): void {
  node.createStampedChildren(key, facets);
  node.visitStampedChildren(key, facets, null, context, buildVisitCallback);
  node.setAttributeResolvedValue('_oldMaxRows', index + 1);
  noteRecord(node, key, row);
}

/** By key, what a collection's rows held when their nodes were last brought up to date. */
export function getRecords({ attr }: ZuxNode): Map<string, unknown> {
  const records = (attr.get('_records') ?? new Map()) as Map<string, unknown>;
  attr.set('_records', records);
  return records;
}

export function noteRecord(node: ZuxNode, key: StampKey, row: unknown): void {
  if (row instanceof TreeNode) {
    getRecords(node).set(String(key), row.provider);
  }
}

/**
 * Visits the rows; of a walk to certain nodes, only the rows that these stand in. Meanwhile the context tells what
 * the row variable stands for, since the Java side doesn't know it.
 */
export function visitRows(
  node: ZuxNode,
  facets: RowFacets,
  context: VisitContext,
  callback: VisitCallback,
): boolean {
  if (callback === buildVisitCallback && node.getAttribute('_areRowsReady') === true) {
    return false;
  }
  context._map ??= [];
  const rows = context._map;
  const visitRow = (key: StampKey) => {
    rows.unshift(describeRow(node, key));
    try {
      return node.visitStampedChildren(key, facets, null, context, callback);
    } finally {
      rows.shift();
    }
  };
  if (!context.nodesToWalk) {
    return node.isOutdated ? walkFormerRows(node, visitRow) : walkRows(node, visitRow);
  }
  const keys = new Set<StampKey>();
  for (const { parent, key } of context.nodesToWalk) {
    if (parent === node) {
      keys.add(key);
    }
  }
  return walkRowsWithKeys(node, keys, visitRow, context.visitsStaleRows);
}

/** What the row variable stands for in the model. The rows of a collection tell that themselves. */
function describeRow(node: ZuxNode, key: StampKey): Record<string, string> {
  const tag = node.getTag();
  const name = tag.getAttribute('var');
  if (!name || node.getAttribute('value') instanceof TreeNodeIterator) {
    return {};
  }
  const list = (tag.getAttribute('value') as string).trim().slice(2, -1);
  return { [name]: `${list}[${quoteKey(String(key))}]` };
}
