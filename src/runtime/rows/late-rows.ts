import { askAgain, describeError, describeSource, type Refusal } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { hideLoadingIndicator, showLoadingIndicator } from '../indicator/loading-indicator';
import type { ZuxNode } from '../tree/zux-node';
import { ZuxNodeStates } from '../types';
import { runWhenFree } from '../update/critical-section';
import { handleBatchDataChangeListener } from '../update/data-change-listener';
import { requestUpdate } from '../update/mark-node-for-update';
import { bulkLoadProviders, COME_ANEW, PAGE_LEFT } from './bulk-load';
import { cursorOf } from './walk-rows';

interface Load {
  end: number;
  /** What the node is to look at again once the rows are there. */
  attribute: 'value' | 'maxRows';
  /** Who wants them, for the log. */
  method: string;
  onFailure?: () => void;
}

const ALL = Number.POSITIVE_INFINITY;

/** Of components whose rows were refused: they show those that there are, until all who lack some ask again. */
const refusals = new WeakMap<ZuxNode, Refusal>();
const isRefused = (node: ZuxNode) => Boolean(refusals.get(node)?.ask);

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
  const isWaiting = !isRefused(node) && lacksRows(node, end);
  if (isWaiting) {
    node.setState(ZuxNodeStates.INITIAL);
    runWhenFree(() => {
      if (cursorOf(node)) {
        loadRows(node, { end, attribute: 'value', method: 'createChildrenNodes' });
      }
    });
  }
  return isWaiting;
}

/** For a drawing, which would tell something else with a part of its rows: it also waits for those that were refused. */
export function isWaitingForAllRows(node: ZuxNode): boolean {
  const isWaiting = isWaitingForRows(node) || lacksRows(node);
  if (isWaiting) {
    node.setState(ZuxNodeStates.INITIAL);
  }
  return isWaiting;
}

/**
 * Asks for the rows before the index that aren't known. The node hears of its `value` again when they are there. Those that
 * were refused are asked for again when there is news of them, or after a pause.
 */
export function requestRows(node: ZuxNode, end: number, isNews: boolean): void {
  if (isNews) {
    refusals.delete(node);
  }
  if (!isRefused(node) && lacksRows(node, end)) {
    loadRows(node, { end, attribute: 'value', method: 'updateChildren' });
  }
}

/**
 * Fetches the rows before the index that aren't there. The user waits for those that he has asked for, and goes on
 * meanwhile else.
 */
export function loadRows(node: ZuxNode, { end, attribute, method, onFailure }: Load): void {
  const isGentle = attribute === 'value';
  const cursor = cursorOf(node)!;
  const { id } = cursor;
  showLoadingIndicator(isGentle);
  bulkLoadProviders(
    cursor,
    0,
    Number.isFinite(end) ? end : -1,
    () => {
      // An error in here ends in the other callback.
      requestUpdate(node, attribute);
      hideLoadingIndicator(isGentle);
    },
    (request, error) => {
      if (error === COME_ANEW) {
        requestUpdate(node, 'value');
      } else if (error !== PAGE_LEFT) {
        const problem = [describeSource(request), describeError(error ?? request)];
        logInfoResource('ZUXInfoBundle', level.SEVERE, method, 'MSG_ITERATOR_FIRST_NEXT_ERROR', ...problem);
        if (isGentle) {
          // As if the model had told of it.
          const tellAll = () => handleBatchDataChangeListener([`${id}.collectionModel`], {});
          refusals.set(node, askAgain(id, tellAll));
          requestUpdate(node, attribute);
        }
      }
      onFailure?.();
      hideLoadingIndicator(isGentle);
    },
  );
}
