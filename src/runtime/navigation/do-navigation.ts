import type { NavigationResult } from '../../controller';
import { invoke, perf } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { getCurrentContainer } from '../display/page-container';
import { loadPage } from '../display/page-files';
import { blurFocused } from '../gestures/focus';
import { hideLoadingIndicator, showLoadingIndicator } from '../indicator/loading-indicator';
import { processPreDestroy } from '../render/removal';
import { getElsFromString, getObjectValue } from '../util/values';
import { enterPage, leavePage } from './change-page';

let isUnderWay = false;

/**
 * Goes where a component's action leads: an outcome, or a method expression that gives one. When the next page
 * can't be shown the user stays where he was and is told why.
 */
export function doNavigation(action: string): void {
  // One at a time: a long wait uncovers the old page, whose buttons no longer count.
  if (isUnderWay) {
    return;
  }
  isUnderWay = true;
  showLoadingIndicator();
  // What is being typed belongs to this page; where to go may depend on it.
  blurFocused();
  perf.start('zux.doNavigation', String(action));
  navigate(action)
    .catch(report)
    .then(() => {
      isUnderWay = zux.transitioning = false;
      perf.stop('zux.doNavigation');
      hideLoadingIndicator();
    });
}

/** The older name. */
export function deprecatedDoNavigation(action: string): void {
  const names = ['zux.doNavigation', 'qiv.vq.api.zux.doNavigation'];
  logInfoResource('ZUXInfoBundle', level.WARNING, 'doNavigation', 'MSG_DEPRECATED', ...names);
  doNavigation(action);
}

async function navigate(action: string): Promise<void> {
  const outcome = await resolveOutcome(action);
  if (outcome === undefined) {
    return;
  }
  const { ViewHistory } = qiv.vq.internal.controller;
  const shown = ViewHistory.peek()!;
  // Components save their state before the history moves on.
  processPreDestroy(getCurrentContainer()!);
  const result = await askController(shown.viewId, outcome);
  const path = result.getVdlDocumentPath();
  if (path === null) {
    return;
  }

  let isLeft = false;
  try {
    await loadPage(path);
    isLeft = true;
    leavePage();
    await enterPage(path, result.getTransitionType(), result.isBackNavigation());
  } catch (error) {
    report(error);
    if (result.isNewViewId()) {
      await new Promise<void>(ViewHistory.takeBack);
    }
    const current = ViewHistory.peek();
    if (current && (isLeft || current !== shown)) {
      await enterPage(current.zuxPage, '', true);
    }
  }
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

function askController(currentViewId: string, outcome: string | null): Promise<NavigationResult> {
  return new Promise((resolve, reject) => {
    const fail = (message: string) => reject(new Error(`Navigation failed: ${message}`));
    try {
      qivc.NavigationHandler.handleNavigation(
        { currentViewId, outcome },
        (_request, result) => resolve(result),
        (_request, message) => fail(message),
      );
    } catch (error) {
      // A way back that isn't there.
      fail((error as Error).message);
    }
  });
}

function report(error: unknown): void {
  qiv.vq.internal.zux.errorHandlerImpl(null, error);
}
