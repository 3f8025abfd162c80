import { updateRow, type ZuxAttributeChange, type ZuxNode, ZuxNodeChangeResult } from '../../runtime';
import { walkRowsWithKeys } from './rows';

/**
 * Brings the nodes of changed rows up to date when that is all that has happened to the collection, and answers
 * with the given result; anything else takes the whole node.
 */
export function applyRowUpdates(
  node: ZuxNode,
  change: ZuxAttributeChange,
  whenDone: ZuxNodeChangeResult,
): ZuxNodeChangeResult {
  const keys = getUpdatedKeys(change);
  let updated = 0;
  walkRowsWithKeys(node, keys, (key) => {
    // A row that isn't shown yet has no nodes.
    node.getChildren(null, key).forEach(updateRow);
    updated++;
  });
  return updated > 0 && updated === keys.length ? whenDone : ZuxNodeChangeResult.REPLACE;
}

/** None when rows have come, gone or must be fetched again. */
function getUpdatedKeys(change: ZuxAttributeChange): string[] {
  const rows = change.getCollectionChange('value');
  const others = [rows?.getCreatedKeys(), rows?.getDeletedKeys(), rows?.getDirtiedKeys()];
  return others.every((keys) => keys?.length === 0) ? (rows?.getUpdatedKeys() ?? []) : [];
}
