import type { TreeNode } from '../../core';
import { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import type { ZuxCollectionChange } from '../update/changes';
import { awaitInnerRows } from '../update/former-rows';
import { updateRow } from '../update/update-pass';
import { createRow, type RowFacets } from './stamp-rows';
import { cursorOf, walkRows } from './walk-rows';

/** By key, the records for which the nodes of rows were last brought up to date, as far as these are known to be the same. */
function recordsOf(node: ZuxNode): Map<string, unknown> | undefined {
  return node.attr.get('_records') as Map<string, unknown> | undefined;
}

/** The model may have changed a record and sent it again. */
export function forgetChanged(node: ZuxNode, rows: ZuxCollectionChange | null): void {
  const records = recordsOf(node);
  if (rows?.isItemized()) {
    for (const key of [rows.getCreatedKeys(), rows.getUpdatedKeys(), rows.getDirtiedKeys()].flat()) {
      records?.delete(key as string);
    }
  } else if (rows) {
    records?.clear();
  }
}

/**
 * For a collection in which rows have come, gone or moved: those that stay keep their nodes, and only new ones get any.
 * False when none of them stays, or nobody can tell, as in a plain list, which has no keys.
 */
export function mergeRows(node: ZuxNode, facets: RowFacets, end?: number): boolean {
  const former = node.childNodes.getRowKeys();
  const present = cursorOf(node)?.getTreeNodeBindings().keys.slice(0, end).map(String) ?? [];
  const keys = new Set(present);
  if (keys.size < present.length || !present.some((key) => former.has(key))) {
    return false;
  }
  const shown = recordsOf(node);
  const records = new Map<string, unknown>();
  const context = new VisitContext();
  context._allNodesReadyToRender = node.getAttribute('_areRowsReady') === true;
  walkRows(
    node,
    (key, row, index) => {
      const name = String(key);
      const { provider } = row as TreeNode;
      records.set(name, provider);
      if (!former.has(name)) {
        createRow(node, facets, context, key, index);
        for (const child of node.childNodes.ofRow(key)) {
          awaitInnerRows(child, child.getId());
        }
      } else if (shown?.get(name) !== provider) {
        updateRow(node, key, facets);
      }
    },
    0,
    end,
  );
  node.childNodes.keepRows(keys);
  node.setAttributeResolvedValue('_records', records);
  node.setAttributeResolvedValue('_oldMaxRows', keys.size);
  node.setAttributeResolvedValue('_areRowsReady', context._allNodesReadyToRender);
  return true;
}
