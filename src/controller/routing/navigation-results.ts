import { ControlFlowCase } from '../flows/control-flow-rule';
import { NavigationResult } from '../navigation-result';
import { currentFlow } from '../state/current-flow';
import { setVqContextInstance } from '../util/el-util';
import { fine } from '../util/log-util';
import { leaveFlowsWithoutView, leaveView } from './leave-flows';
import type { RoutingState } from './routing-state';
import { RoutingFailure, type Work } from './work';

/** Enters the view that the run has reached; without one the page stays. */
export function* constructForwardNavResult(state: RoutingState): Work<NavigationResult> {
  fine('QIVc: forward navigation.');
  if (state.viewReached) {
    return enterView(state);
  }
  yield* leaveFlowsWithoutView();
  const current = currentFlow().peekViewHistory();
  if (!state.lastReturnedFromTfEntry || !current) {
    return stay();
  }
  // The page on screen may be one of the flow that was left: show the view that it was called from.
  setVqContextInstance(current, false);
  const { viewId, zuxPage } = current;
  return new NavigationResult(false, false, viewId, zuxPage, ControlFlowCase.DEFAULT_TRANSITION, false);
}

function enterView(state: RoutingState): NavigationResult {
  const flow = currentFlow();
  const id = state.currentActivityId!;
  const activity = flow.taskFlowDefinition.activities.get(id.localActivityId);
  const page = activity?.activityType === 'view' && activity.vdlDocumentPath;
  if (!page) {
    throw new RoutingFailure(`QIVc: view activity ${id} has no page`);
  }
  const viewId = id.getLogicalViewId();
  const transition = state.transition ?? ControlFlowCase.DEFAULT_TRANSITION;
  const wasLeft = flow.instanceId === state.startingTfInstanceId && id.equals(state.startingActivityId);
  let item = wasLeft ? flow.peekViewHistory() : undefined;
  const isNew = !item;
  if (item) {
    setVqContextInstance(item, false);
  } else {
    item = flow.pushViewHistory(viewId, page, transition);
  }
  if (state.taskFlowReturnExecuted) {
    item.setBackNavigationValid(false);
  }
  return new NavigationResult(isNew, false, viewId, page, transition, false);
}

export const NO_WAY_BACK = 'back navigation is not valid from the current view';

/** Goes back to the view shown before, out of the flow when it has shown no other. */
export function* goBack(): Work<NavigationResult> {
  const left = currentFlow().peekViewHistory();
  if (!left) {
    // The run itself has entered the flow: its caller's view is still on screen.
    yield* leaveFlowsWithoutView();
    return stay();
  }
  if (!left.isBackNavigationValid()) {
    fine('QIVc: invalid back navigation detected, throwing an error.');
    throw new Error(NO_WAY_BACK);
  }
  yield* leaveView();
  const { viewId, zuxPage } = currentFlow().peekViewHistory()!;
  return new NavigationResult(false, true, viewId, zuxPage, left.transitionType, false);
}

function stay(): NavigationResult {
  return new NavigationResult(false, false, null, null, ControlFlowCase.DEFAULT_TRANSITION, false);
}
