import type { NavigationResult } from '../../controller';
import { invoke } from '../../core';
import { Framework, level } from '../../core/base';
import { getCurrentContainer } from '../display/page-container';
import { processPreDestroy } from '../render/removal';
import { getElsFromString, getObjectValue } from '../util/values';

export interface Direction {
  /** The view that is left. */
  from: { viewId: string; zuxPage: string };
  page: string;
  result: NavigationResult;
}

/** Asks where the action leads; null when the page stays. Nothing more is done once it isn't wanted any more. */
export async function findDirection(action: string, isWanted: () => boolean): Promise<Direction | null> {
  const outcome = await resolveOutcome(action);
  if (outcome === undefined || !isWanted()) {
    return null;
  }
  const from = qiv.vq.internal.controller.ViewHistory.peek()!;
  // Components save their state before the history moves on.
  processPreDestroy(getCurrentContainer()!);
  const result = await askController(from.viewId, outcome);
  const page = result?.getVdlDocumentPath();
  return result && page ? { from, page, result } : null;
}

/** Undefined when the method has failed: the error handlers have told of it, as of every failed call. */
async function resolveOutcome(action: string): Promise<string | null | undefined> {
  if (getElsFromString(action).length === 0) {
    return action;
  }
  return new Promise((resolve) => {
    const succeed = (_request: unknown, reply: unknown) => resolve(getObjectValue(reply) as string | null);
    invoke(action, [], 'java.lang.String', [], succeed, () => resolve(undefined));
  });
}

/** Null when there is no way back: the user sees that he is where he was. */
function askController(currentViewId: string, outcome: string | null): Promise<NavigationResult | null> {
  return new Promise((resolve, reject) => {
    const fail = (message: string) => {
      if (message === qivc.internal.ControlFlowEngine.NO_WAY_BACK) {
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
