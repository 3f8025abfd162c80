import { type ZuxAttributeChange, type ZuxNode, ZuxNodeChangeResult } from '../../runtime';
import { rowsOf } from './rows';

/**
 * Makes the nodes of changed rows anew when that is all that has happened to the collection, and answers with
 * the given result; anything else takes the whole node.
 */
export function applyRowUpdates(
  node: ZuxNode,
  change: ZuxAttributeChange,
  whenDone: ZuxNodeChangeResult,
): ZuxNodeChangeResult {
  const keys = getUpdatedKeys(change);
  const rows = rowsOf(node);
  const isDone = keys.length > 0 && keys.every((key) => rows.setCurrentRowKey(key) && renewRow(node, key));
  return isDone ? whenDone : ZuxNodeChangeResult.REPLACE;
}

/** None when rows have come, gone or must be fetched again. */
export function getUpdatedKeys(change: ZuxAttributeChange): string[] {
  const rows = change.getCollectionChange('value');
  const others = [rows?.getCreatedKeys(), rows?.getDeletedKeys(), rows?.getDirtiedKeys()];
  return others.every((keys) => keys?.length === 0) ? (rows?.getUpdatedKeys() ?? []) : [];
}

/** The new node reads its values when the update's walk comes to it, with the row's variable set. */
function renewRow(node: ZuxNode, key: string): boolean {
  const [former, ...others] = node.getChildren(null, key);
  if (!former || others.length > 0) {
    return false;
  }
  node.removeChild(former);
  node.createStampedChildren(former.getStampKey(), [null]);
  return node.getChildren(null, key).length === 1;
}
