import { warnOnce } from '../core/base';
import { logicalViewIdToActivityId } from './flows/activity-id';
import type { NavigationResult } from './navigation-result';
import { doRouting } from './routing/control-flow-engine';
import { findFirstView } from './routing/first-view';
import { keepingViewOnTop, leaveFlowsWithoutView, takeBack } from './routing/leave-flows';
import { RoutingState } from './routing/routing-state';
import { answerOf, start, type Work } from './routing/work';
import { currentFlow } from './state/current-flow';
import { getControllerState } from './state/qivc-context';
import { fine, perfLog, severe } from './util/log-util';

export interface InitialViewRequest {
  /** A page, or a task flow as document, "#" and id; relative to the feature's public folder. */
  entryPoint: string;
  inputParams?: Record<string, unknown> | null;
}

export interface NavigationRequest {
  currentViewId: string | null;
  /** "__back" asks for the view shown before. */
  outcome: string | null;
}

/** How the feature was opened. */
let entry: InitialViewRequest | undefined;

type Success<Request> = (request: Request, result: NavigationResult) => void;
type Failure<Request> = (request: Request, message: string) => void;

/** Finds the view that a feature shows first. */
export function getInitialViewId(
  request: InitialViewRequest,
  success: Success<InitialViewRequest>,
  failure: Failure<InitialViewRequest>,
): void {
  entry = request;
  fine('executing NavigationHandler.getInitialViewId() called.');
  navigate('getInitialViewId', keepingViewOnTop(openFeature(request)), request, success, failure);
}

/** Finds the view that follows an outcome. Raises an error when there is no way back. */
export function handleNavigation(
  request: NavigationRequest,
  success: Success<NavigationRequest>,
  failure: Failure<NavigationRequest>,
): void {
  const { currentViewId, outcome } = request;
  fine(`executing NavigationHandler.handleNavigation(), currentViewId=${currentViewId}, outcome=${outcome}`);
  navigate('handleNavigation', keepingAView(findNextView(request)), request, success, failure);
}

function openFeature({ entryPoint, inputParams }: InitialViewRequest): Work<NavigationResult> {
  return findFirstView(entryPoint, inputParams);
}

/** The first flow may have called at once the one that is left now: without any view below, the feature begins anew. */
function* keepingAView(work: Work<NavigationResult>): Work<NavigationResult> {
  const isLost = () => entry && !getControllerState().peekView();
  try {
    const result = yield* keepingViewOnTop(work);
    if (!isLost()) {
      return result;
    }
  } catch (error) {
    if (isLost()) {
      yield* openFeature(entry!);
    }
    throw error;
  }
  warnOnce('QIVc', 'routing', `No view is left, and no case leads on: ${entry!.entryPoint} begins anew.`);
  return yield* openFeature(entry!);
}

function* findNextView({ currentViewId, outcome }: NavigationRequest): Work<NavigationResult> {
  const { instanceId, taskFlowDefinition } = currentFlow();
  const activityId = logicalViewIdToActivityId(taskFlowDefinition.taskFlowId, currentViewId);
  return yield* doRouting(new RoutingState(instanceId, activityId, outcome));
}

function navigate<Request>(
  operation: string,
  work: Work<NavigationResult>,
  request: Request,
  success: Success<Request>,
  failure: Failure<Request>,
): void {
  const name = `NavigationHandler.${operation}`;
  perfLog(`BEGIN: ${name}`);
  start(
    inTurn(work),
    (result) => {
      fine(`QIVc: navigationResult: ${result}`);
      perfLog(`END: ${name}`);
      success(request, result);
    },
    (message) => {
      fine(`executing ${name}() failed`);
      perfLog(`END: ${name}`);
      failure(request, message);
    },
  );
}

/** Takes back the view that a navigation has entered, when its page can't be shown. */
export function takeBackView(done: () => void): void {
  start(inTurn(takeBack()), done, (message) => {
    severe(message);
    done();
  });
}

/** Calls back, at once if possible, when no navigation is under way and the model is in step with the view on top. */
export function settle(success: () => void, failure: (message: string) => void): void {
  start(inTurn(leaveFlowsWithoutView()), success, failure);
}

const waiting: (() => void)[] = [];
let isNavigating = false;

/** All navigations change the one stack of task flows: each waits until the one before it has called back. */
function* inTurn<T>(work: Work<T>): Work<T> {
  while (isNavigating) {
    yield* answerOf((goOn) => waiting.push(goOn));
  }
  isNavigating = true;
  try {
    return yield* work;
  } finally {
    isNavigating = false;
    // All look whether it is their turn: some may have been given up.
    waiting.splice(0).forEach(queueMicrotask);
  }
}
