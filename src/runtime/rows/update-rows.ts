import { getRow, type TreeNodeIterator } from '../../core';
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
  const cursor = cursorOf(node);
  const { keys: all, read } = openRows(node, cursor);
  const keys = all.slice(0, end);
  const updated = change?.getUpdatedKeys();
  // A record that is being fetched again isn't known on either side: its row stays as it is.
  const isChanged = (key: string, record: unknown) =>
    cursor ? records.get(key) !== record : (updated?.includes(key) ?? true);
  const isThere = (key: StampKey) => node.childNodes.hasRow(key);
  const changed = keys.filter((key) => isThere(key) && isChanged(String(key), read(key)));
  walkRowsWithKeys(node, changed, (key, row) => {
    updateRow(node, key, facets);
    if (updated) {
      getPlainRows(node)?.notePushed(Number(key), row);
    }
    records.set(String(key), read(key));
  });
  const lacksNew = () =>
    cursor?.getChangeOfKeys() !== undefined || keys.some((key) => !isThere(key) && read(key) === undefined);
  if (isFirst || !cursor || !lacksNew()) {
    for (const key of keys) {
      const record = read(key);
      if (record !== undefined && !isThere(key)) {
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
  const others = [change?.getCreatedKeys(), change?.getDeletedKeys(), change?.getDirtiedKeys()];
  return others.every((keys) => keys?.length === 0);
}

/** As the model has them: rows are told apart by the texts of their keys, those of a plain list by their places. */
function openRows(
  node: ZuxNode,
  cursor: TreeNodeIterator | null,
): { keys: StampKey[]; read: (key: StampKey) => unknown } {
  if (cursor) {
    const bindings = cursor.getTreeNodeBindings();
    return { keys: bindings.keys, read: (key) => getRow(bindings, key) };
  }
  const keys = Array.from({ length: rowsOf(node).getTotalCount() }, (_, index) => index);
  return { keys, read: (key) => (node.getAttribute('value') as unknown[])[key as number] };
}
