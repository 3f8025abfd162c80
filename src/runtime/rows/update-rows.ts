import { getRow } from '../../core';
import type { ZuxNode } from '../tree/zux-node';
import type { StampKey } from '../types';
import type { ZuxCollectionChange } from '../update/changes';
import { updateRow } from '../update/update-pass';
import { noteComing } from './coming-rows';
import { lacksRows, requestRows } from './late-rows';
import { followPlainRows, getPlainRows } from './plain-rows';
import { cursorOf, rowsOf, walkRowsWithKeys } from './walk-rows';

/** Which children a component has for each row: those of facets, null among them for the plain ones; null for all. */
export type RowFacets = (string | null)[] | null;

/** By key, what a collection's rows held when their nodes were last brought up to date. */
const recordsOf = new WeakMap<ZuxNode, Map<string, unknown>>();

/**
 * Brings the nodes of the rows before an index in step with the node's collection. A row keeps its nodes as long as it is in
 * there, and what isn't known of it stays as it is until it has come. While it isn't known which rows there are, or what new
 * ones hold, none come, go or move. True when any have. Without a change the collection may be another one; it is undefined
 * when only the end has moved. A drawing would tell something else with a part of its rows: with 'all' for the end, they stay
 * as they are until all are there.
 */
export function updateRows(
  node: ZuxNode,
  facets: RowFacets,
  change: ZuxCollectionChange | null | undefined,
  endOrAll: number | 'all' = Number.POSITIVE_INFINITY,
): boolean {
  const end = endOrAll === 'all' ? Number.POSITIVE_INFINITY : endOrAll;
  const hasMoved = followPlainRows(node);
  const former = node.childNodes.getRowKeys();
  const isFirst = !recordsOf.has(node);
  const records = forgetChanged(node, change);
  if (!isOnlyUpdated(change)) {
    requestRows(node, end, change != null);
  }
  if (endOrAll === 'all' && lacksRows(node)) {
    return false;
  }
  const keys = listKeys(node).slice(0, end);
  const read = readRecords(node);
  const isChanged = findChanges(node, change, records);
  const changed = keys.filter((key) => node.childNodes.hasRow(key) && isChanged(String(key)));
  walkRowsWithKeys(node, changed, (key, row) => {
    updateRow(node, key, facets);
    if (change?.isItemized()) {
      getPlainRows(node)?.notePushed(Number(key), row);
    }
    records.set(String(key), read(key));
  });
  if (isFirst || !lacksNewRows(node, keys)) {
    for (const key of keys) {
      const record = read(key);
      if (record !== undefined && !node.childNodes.hasRow(key)) {
        // They are initialised by the walk that follows.
        node.createStampedChildren(key, facets);
        records.set(String(key), record);
        if (!isFirst) {
          noteComing(node, key);
        }
      }
    }
    node.childNodes.keepRows(keys.map(String));
  }
  const present = node.childNodes.getRowKeys();
  return hasMoved || present.length !== former.length || former.some((key, index) => key !== present[index]);
}

/** The model may have changed a record and sent it again. */
function forgetChanged(node: ZuxNode, change: ZuxCollectionChange | null | undefined): Map<string, unknown> {
  const records = recordsOf.get(node) ?? new Map<string, unknown>();
  recordsOf.set(node, records);
  if (change?.isItemized()) {
    for (const key of [change.getCreatedKeys(), change.getUpdatedKeys(), change.getDirtiedKeys()].flat()) {
      records.delete(key as string);
    }
  } else if (change !== undefined) {
    records.clear();
  }
  return records;
}

/** Then nothing else is to be asked for than before. */
function isOnlyUpdated(change: ZuxCollectionChange | null | undefined): boolean {
  return (
    change?.isItemized() === true &&
    [change.getCreatedKeys(), change.getDeletedKeys(), change.getDirtiedKeys()].every(
      (keys) => keys?.length === 0,
    )
  );
}

/** As the model has them: rows are told apart by the texts of their keys, those of a plain list by their places. */
function listKeys(node: ZuxNode): StampKey[] {
  const bindings = cursorOf(node)?.getTreeNodeBindings();
  return bindings?.keys ?? Array.from({ length: rowsOf(node).getTotalCount() }, (_, index) => index);
}

function readRecords(node: ZuxNode): (key: StampKey) => unknown {
  const bindings = cursorOf(node)?.getTreeNodeBindings();
  return bindings
    ? (key) => getRow(bindings, key)
    : (key) => (node.getAttribute('value') as unknown[])[key as number];
}

/** A record that is being fetched again isn't known on either side: its row stays as it is. */
function findChanges(
  node: ZuxNode,
  change: ZuxCollectionChange | null | undefined,
  records: ReadonlyMap<string, unknown>,
): (key: string) => boolean {
  const bindings = cursorOf(node)?.getTreeNodeBindings();
  const updated = change?.getUpdatedKeys();
  return (key) => (bindings ? records.get(key) !== getRow(bindings, key) : (updated?.includes(key) ?? true));
}

function lacksNewRows(node: ZuxNode, keys: readonly StampKey[]): boolean {
  const cursor = cursorOf(node);
  const bindings = cursor?.getTreeNodeBindings();
  const isNew = (key: StampKey) => !node.childNodes.hasRow(key) && getRow(bindings!, key) === undefined;
  return bindings !== undefined && (cursor?.getChangeOfKeys() !== undefined || keys.some(isNew));
}
