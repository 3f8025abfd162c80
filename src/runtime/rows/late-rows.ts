import { askAgain, describeError, describeSource } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { hideLoadingIndicator, showLoadingIndicator } from '../indicator/loading-indicator';
import type { ZuxNode } from '../tree/zux-node';
import { ZuxNodeStates } from '../types';
import { runWhenFree } from '../update/critical-section';
import { handleBatchDataChangeListener } from '../update/data-change-listener';
import { stopAwaiting } from '../update/former-rows';
import { markNodeForUpdate } from '../update/mark-node-for-update';
import { ZuxNodeUpdateArguments } from '../update/update-arguments';
import { bulkLoadProviders, PAGE_LEFT } from './bulk-load';
import { cursorOf } from './walk-rows';

interface Load {
  start: number;
  end: number;
  /** What the node is to look at again once the rows are there. */
  attribute: 'value' | 'maxRows';
  /** Who wants them, for the log. */
  method: string;
  onFailure?: () => void;
}

const ALL = Number.POSITIVE_INFINITY;

/** Whether rows before the index are still to be fetched, or it isn't known any more which rows there are. */
export function lacksRows(node: ZuxNode, end = ALL): boolean {
  const cursor = cursorOf(node);
  if (!cursor) {
    return false;
  }
  const { keys } = cursor.getTreeNodeBindings();
  return cursor.getChangeOfKeys() !== undefined || cursor.getCachedRowCount(0) < Math.min(end, keys.length);
}

/**
 * For a node that is being made: whether it must wait for its first rows. They are asked for after the values that the
 * page lacks, since the first answer brings the page to the screen.
 */
export function isWaitingForRows(node: ZuxNode, end = ALL): boolean {
  const isWaiting = lacksRows(node, end);
  if (isWaiting) {
    node.setState(ZuxNodeStates.INITIAL);
    runWhenFree(() => {
      if (cursorOf(node)) {
        loadRows(node, { start: 0, end, attribute: 'value', method: 'createChildrenNodes' });
      }
    });
  }
  return isWaiting;
}

/**
 * For a node whose collection has changed: whether rows must be fetched first. What the user sees stays until then,
 * and also when they can't be fetched; the node hears of its `value` again when they are there.
 */
export function keepsFormerRows(node: ZuxNode, end = ALL): boolean {
  node.isOutdated = lacksRows(node, end);
  if (node.isOutdated) {
    loadRows(node, { start: 0, end, attribute: 'value', method: 'updateChildren' });
  }
  return node.isOutdated;
}

/** Fetches rows of the node's collection. The user waits for those that he has asked for, and goes on meanwhile else. */
export function loadRows(node: ZuxNode, { start, end, attribute, method, onFailure }: Load): void {
  const isGentle = attribute === 'value';
  const cursor = cursorOf(node)!;
  const { id } = cursor;
  showLoadingIndicator(isGentle);
  bulkLoadProviders(
    cursor,
    start,
    Number.isFinite(end) ? end : -1,
    () => {
      // An error in here ends in the other callback.
      requestUpdate(node, attribute);
      hideLoadingIndicator(isGentle);
    },
    (request, error) => {
      if (error !== PAGE_LEFT) {
        const problem = [describeSource(request), describeError(error ?? request)];
        logInfoResource('ZUXInfoBundle', level.SEVERE, method, 'MSG_ITERATOR_FIRST_NEXT_ERROR', ...problem);
        if (isGentle) {
          askAgain(id, () => handleBatchDataChangeListener([`${id}.collectionModel`], {}));
        }
      }
      onFailure?.();
      stopAwaiting(node);
      hideLoadingIndicator(isGentle);
    },
  );
}

export function requestUpdate(node: ZuxNode, attribute: string): void {
  const request = new ZuxNodeUpdateArguments();
  request.setAffectedAttribute(node, attribute);
  markNodeForUpdate(request);
}
