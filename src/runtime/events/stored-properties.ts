import {
  getLocalValue,
  getTerms,
  isJavaAvailable,
  type NameValuePair,
  readAgain,
  removeCacheVariable,
} from '../../core';
import type { Result } from '../../platform/dom';
import { noteWritten } from '../drafts/records';
import { getNodesDependentOn, getTermsBehind, toExpression } from '../tree/data-change-index';
import { setElValue } from '../util/el-values';

/**
 * Stores what a listener has read elsewhere. Plain beans raise no event for that, so that the cache would go on with what
 * it had; where Java does raise one, it brings the value back.
 */
export function storeProperty(pair: NameValuePair): Result<unknown, [unknown?]> {
  const stored = setElValue(pair);
  noteWritten(pair.name);
  if (isJavaAvailable()) {
    try {
      removeCacheVariable(pair.name);
    } catch {
      // Nothing of it was known.
    }
  }
  return stored;
}

/** Has the page show what is stored there now. */
export function showStored(targets: string[]): void {
  for (const term of new Set(targets.flatMap(getTerms).flatMap(getTermsBehind))) {
    const isUnread = getNodesDependentOn(term).length > 0 && getLocalValue(toExpression(term)) === undefined;
    // Cursors are the page's own.
    if (isUnread && !term.endsWith('.iterator')) {
      readAgain(toExpression(term));
    }
  }
}
