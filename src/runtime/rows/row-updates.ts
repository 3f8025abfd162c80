import type { ZuxNode } from '../tree/zux-node';
import { ZuxNodeChangeResult } from '../types';
import type { ZuxAttributeChange } from '../update/changes';
import { updateRow } from '../update/update-pass';
import { keepsFormerRows } from './late-rows';
import { forgetChanged, mergeRows } from './merge-rows';
import { getPlainRows } from './plain-rows';
import { noteRecord, type RowFacets } from './stamp-rows';
import { walkRowsWithKeys } from './walk-rows';

/**
 * For a change of a node's `value`: brings the nodes of changed rows up to date when that is all that has happened to
 * the collection, and answers with the given result. Anything else takes a new node, as soon as the rows before the
 * index are there.
 */
export function applyRowUpdates(
  node: ZuxNode,
  facets: RowFacets,
  change: ZuxAttributeChange,
  whenDone: ZuxNodeChangeResult,
  end?: number,
  whenMerged: ZuxNodeChangeResult = ZuxNodeChangeResult.REPLACE,
): ZuxNodeChangeResult {
  const rows = change.getCollectionChange('value');
  // Who asks for an update without a change of the model wants all of it anew.
  const isMerged = whenMerged !== ZuxNodeChangeResult.REPLACE && (rows !== null || node.isOutdated);
  forgetChanged(node, rows);
  const keys = getUpdatedKeys(change);
  let updated = 0;
  walkRowsWithKeys(node, keys, (key, row) => {
    // A row that isn't shown yet has no nodes.
    updateRow(node, key, facets);
    noteRecord(node, key, row);
    getPlainRows(node)?.notePushed(Number(key), row);
    updated++;
  });
  if (updated > 0 && updated === keys.length) {
    return whenDone;
  }
  if (keepsFormerRows(node, end)) {
    return ZuxNodeChangeResult.NONE;
  }
  return isMerged && mergeRows(node, facets, end) ? whenMerged : ZuxNodeChangeResult.REPLACE;
}

/** None when rows have come, gone or must be fetched again. */
function getUpdatedKeys(change: ZuxAttributeChange): string[] {
  const rows = change.getCollectionChange('value');
  const others = [rows?.getCreatedKeys(), rows?.getDeletedKeys(), rows?.getDirtiedKeys()];
  return others.every((keys) => keys?.length === 0) ? (rows?.getUpdatedKeys() ?? []) : [];
}
