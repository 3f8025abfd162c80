import {
  type StampKey,
  updateRow,
  type ZuxAttributeChange,
  type ZuxNode,
  ZuxNodeChangeResult,
} from '../../runtime';
import { withRow } from './rows';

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
  const update = (key: StampKey) => {
    // A row that isn't shown yet has no nodes.
    node.getChildren(null, key).forEach(updateRow);
    return true;
  };
  const isDone = keys.length > 0 && keys.every((key) => withRow(node, key, update));
  return isDone ? whenDone : ZuxNodeChangeResult.REPLACE;
}

/** None when rows have come, gone or must be fetched again. */
function getUpdatedKeys(change: ZuxAttributeChange): string[] {
  const rows = change.getCollectionChange('value');
  const others = [rows?.getCreatedKeys(), rows?.getDeletedKeys(), rows?.getDirtiedKeys()];
  return others.every((keys) => keys?.length === 0) ? (rows?.getUpdatedKeys() ?? []) : [];
}
