import { getRow } from '../../core';
import type { ZuxTag } from '../tags/zux-tag';
import { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import type { ZuxCollectionChange } from '../update/changes';
import { awaitInnerRows } from '../update/former-rows';
import { updateRow } from '../update/update-pass';
import { createRow, getRecords, noteRecord, type RowFacets } from './stamp-rows';
import { cursorOf, walkRows } from './walk-rows';

/** The model may have changed a record and sent it again. */
export function forgetChanged(node: ZuxNode, rows: ZuxCollectionChange | null): void {
  const records = getRecords(node);
  if (rows?.isItemized()) {
    for (const key of [rows.getCreatedKeys(), rows.getUpdatedKeys(), rows.getDirtiedKeys()].flat()) {
      records.delete(key as string);
    }
  } else if (rows) {
    records.clear();
  }
}

/**
 * For a collection in which rows have come, gone or moved: those that stay keep their nodes, and only new ones get any.
 * False when that can't be: when none of them stays, when they have no keys, as in a plain list, or when rows within them
 * are to be fetched again.
 */
export function mergeRows(node: ZuxNode, facets: RowFacets, end?: number): boolean {
  const bindings = cursorOf(node)?.getTreeNodeBindings();
  const present = bindings?.keys.slice(0, end).map(String) ?? [];
  const keys = new Set(present);
  const former = node.childNodes.getRowKeys();
  const records = getRecords(node);
  const isChanged = (key: string) => bindings !== undefined && records.get(key) !== getRow(bindings, key);
  const stayed = present.filter((key) => former.has(key));
  const isIncomplete = holdsRows(node.tag) && (node.isFlattenable() || stayed.some(isChanged));
  if (keys.size < present.length || stayed.length === 0 || isIncomplete) {
    return false;
  }
  const context = new VisitContext();
  context._allNodesReadyToRender = node.getAttribute('_areRowsReady') === true;
  walkRows(
    node,
    (key, row, index) => {
      if (!former.has(String(key))) {
        createRow(node, facets, context, key, row, index);
        for (const child of node.childNodes.ofRow(key)) {
          awaitInnerRows(child, child.getId());
        }
      } else if (isChanged(String(key))) {
        updateRow(node, key, facets);
        noteRecord(node, key, row);
      }
    },
    0,
    end,
  );
  node.childNodes.keepRows(keys);
  for (const key of former) {
    if (!keys.has(key)) {
      records.delete(key);
    }
  }
  node.setAttributeResolvedValue('_oldMaxRows', keys.size);
  node.setAttributeResolvedValue('_areRowsReady', context._allNodesReadyToRender);
  return true;
}

function holdsRows(tag: ZuxTag): boolean {
  return tag.children.some((child) => child.isCollection('value') || holdsRows(child));
}
