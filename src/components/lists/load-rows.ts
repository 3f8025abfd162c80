import { describeError, describeSource, type TreeNodeIterator } from '../../core';
import { level, logInfoResource } from '../../core/base';
import {
  bulkLoadProviders,
  hideLoadingIndicator,
  markNodeForUpdate,
  showLoadingIndicator,
  type ZuxNode,
  ZuxNodeStates,
  ZuxNodeUpdateArguments,
} from '../../runtime';
import { rowsOf } from './rows';

interface Load {
  start: number;
  end: number;
  /** What the node is to look at again once the rows are there. */
  attribute: 'value' | 'maxRows';
  /** Who wants them, for the log. */
  method: string;
  onFailure?: () => void;
}

/** Whether rows before the index are still to be fetched. */
export function lacksRows(node: ZuxNode, end: number): boolean {
  const rows = rowsOf(node);
  const available = rows.getAvailableCount();
  return rows.getTotalCount() > available && available < end;
}

/** Whether the node must wait for its first rows, which are then asked for. */
export function isWaitingForRows(node: ZuxNode, end: number): boolean {
  const isWaiting = lacksRows(node, end);
  if (isWaiting) {
    node.setState(ZuxNodeStates.INITIAL);
    loadRows(node, { start: 0, end, attribute: 'value', method: 'createChildrenNodes' });
  }
  return isWaiting;
}

/** Fetches rows of the node's collection; the user waits for them. */
export function loadRows(node: ZuxNode, { start, end, attribute, method, onFailure }: Load): void {
  const cursor = node.getAttribute('value') as TreeNodeIterator;
  showLoadingIndicator();
  bulkLoadProviders(
    cursor,
    start,
    Number.isFinite(end) ? end : -1,
    () => {
      // An error in here ends in the other callback.
      requestUpdate(node, attribute);
      hideLoadingIndicator();
    },
    (request, error) => {
      const problem = [describeSource(request), describeError(error ?? request)];
      logInfoResource('ZUXInfoBundle', level.SEVERE, method, 'MSG_ITERATOR_FIRST_NEXT_ERROR', ...problem);
      onFailure?.();
      hideLoadingIndicator();
    },
  );
}

export function requestUpdate(node: ZuxNode, attribute: string): void {
  const request = new ZuxNodeUpdateArguments();
  request.setAffectedAttribute(node, attribute);
  markNodeForUpdate(request);
}
