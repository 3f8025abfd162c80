import type { NavigationResult } from '../../controller';
import { flushAndAsk, invoke, isJavaAvailable, startBatchRequest } from '../../core';
import { Framework, level } from '../../core/base';
import { findPlaceOnPage } from '../display/layers';
import { getCurrentContainer } from '../display/page-container';
import { listIds } from '../drafts/records';
import { storeFocus } from '../gestures/focus-place';
import { keepWaiting } from '../indicator/wait';
import { shownTexts } from '../messages/message-box';
import { storeReadingPlace } from '../render/reading-place';
import { processPreDestroy } from '../render/removal';
import { tellNextPage } from '../update/data-change-listener';
import { findError } from '../util/el-values';
import { getElsFromString, getObjectValue } from '../util/values';

export interface Direction {
  page: string;
  result: NavigationResult;
}

/** Asks where the action leads; null when the page stays. Nothing more is done once nobody waits for it. */
export async function findDirection(
  action: string,
  viewId: string,
  signal: AbortSignal,
): Promise<Direction | null> {
  const outcome = await resolveOutcome(action, signal);
  if (outcome === undefined || signal.aborted) {
    return null;
  }
  keepWaiting();
  // Components save their state before the history moves on.
  storeReadingPlace();
  storeFocus(findPlaceOnPage());
  const left = getCurrentContainer();
  if (left) {
    processPreDestroy(left);
  }
  const result = await askController(viewId, outcome);
  const page = result?.getVdlDocumentPath();
  return result && page ? { page, result } : null;
}

/** Undefined when the model has refused something: the error handlers have told of it, as of every failed call. */
function resolveOutcome(action: string, signal: AbortSignal): Promise<string | null | undefined> {
  return new Promise((resolve) => {
    const fail = () => resolve(undefined);
    const succeed = (_request: unknown, reply: unknown) => resolve(getObjectValue(reply) as string | null);
    const ask = () => {
      if (getElsFromString(action).length === 0) {
        resolve(action);
      } else {
        callAction(action, signal, succeed, fail);
      }
    };
    // A navigation that was given up may still be cleaning up, and the model may be behind.
    qiv.vq.internal.controller.ViewHistory.settle(ask, fail);
  });
}

/** Whatever page comes next: what it shows, and what the user types there, is for whom the method has brought. */
function callAction(
  action: string,
  signal: AbortSignal,
  succeed: (request: unknown, reply: unknown) => void,
  fail: () => void,
): void {
  const isBatched = qiv.vq.environment.profile.useBatchProcessing && isJavaAvailable();
  const ids = isBatched ? listIds() : [];
  if (ids.length === 0) {
    invoke(action, [], 'java.lang.String', [], succeed, fail);
    return;
  }
  startBatchRequest();
  invoke(action, [], 'java.lang.String', []);
  const finish = ([outcome]: unknown[], takeAnswer: () => void) => {
    tellNextPage(takeAnswer);
    (findError(outcome) ? fail : succeed)(null, outcome);
  };
  flushAndAsk(ids, signal, finish, fail);
}

/**
 * Null when there is no way back: the user sees that he is where he was. Also when he has been told of the failure: the
 * error handlers hear of all that the model refuses.
 */
function askController(currentViewId: string, outcome: string | null): Promise<NavigationResult | null> {
  const told = shownTexts().length;
  const isTold = (message: string) =>
    shownTexts().length > told || shownTexts().some((text) => text && message.includes(text));
  return new Promise((resolve, reject) => {
    const fail = (message: string) => {
      if (message === qivc.internal.ControlFlowEngine.NO_WAY_BACK || isTold(message)) {
        Framework.logp(level.WARNING, 'zux', 'doNavigation', `${message}: ${currentViewId}`);
        resolve(null);
      } else {
        reject(new Error(`Navigation failed: ${message}`));
      }
    };
    try {
      qivc.NavigationHandler.handleNavigation(
        { currentViewId, outcome },
        (_request, result) => resolve(result),
        (_request, message) => fail(message),
      );
    } catch (error) {
      // Such as for a way back that isn't there.
      fail((error as Error).message);
    }
  });
}
