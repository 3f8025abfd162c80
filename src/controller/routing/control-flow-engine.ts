import { warnOnce } from '../../core/base';
import type { Activity } from '../flows/activities';
import type { ActivityId } from '../flows/activity-id';
import type { NavigationResult } from '../navigation-result';
import { currentFlow } from '../state/current-flow';
import { fine } from '../util/log-util';
import { executeActivity } from './execute-activity';
import { findControlFlowCase } from './find-control-flow-case';
import { constructForwardNavResult, goBack } from './navigation-results';
import type { RoutingState } from './routing-state';
import { RoutingFailure, type Work } from './work';

export const BACK_NAV_OUTCOME = '__back';
export const BACK_NAV_OUTCOME_OLD = '_BACK_BUTTON:';

/** Activities in a circle without a view would hold the web view for good. */
const MOST_ACTIVITIES = 1000;

/** Runs activities until one is a view, no case fits the outcome or the user goes back. */
export function* doRouting(state: RoutingState): Work<NavigationResult> {
  const routers = new Set<Activity>();
  for (let count = 0; !state.routingComplete; count++) {
    if (count === MOST_ACTIVITIES) {
      throw new RoutingFailure(`QIVc: no view was reached in ${MOST_ACTIVITIES} activities`);
    }
    const id = yield* getNextActivityId(state);
    if (id) {
      state.currentActivityId = id;
      state.nextActivityId = null;
      const activity = getActivity(id);
      noteRouter(routers, activity);
      yield* executeActivity(state, activity);
    } else {
      state.routingComplete = true;
    }
  }
  fine('QIVc: constructing navigation result.');
  return yield* state.backNavigation ? goBack() : constructForwardNavResult(state);
}

/** Routers change nothing: one that comes again, with only routers between, would come for ever. */
function noteRouter(routers: Set<Activity>, activity: Activity): void {
  if (activity.activityType !== 'router') {
    routers.clear();
  } else if (routers.has(activity)) {
    throw new RoutingFailure(`QIVc: routers lead in a circle to ${activity.activityId}`);
  } else {
    routers.add(activity);
  }
}

function* getNextActivityId(state: RoutingState): Work<ActivityId | null> {
  const { nextActivityId, currentActivityId, currentOutcome } = state;
  if (nextActivityId) {
    return nextActivityId;
  }
  if (currentOutcome === BACK_NAV_OUTCOME || currentOutcome === BACK_NAV_OUTCOME_OLD) {
    state.backNavigation = true;
    return null;
  }
  // After a return this is the caller's flow again.
  const { taskFlowDefinition } = currentFlow();
  const flowCase = yield* findControlFlowCase(taskFlowDefinition, currentActivityId, currentOutcome);
  if (!flowCase) {
    // After a return that is the usual way back to the view that called the flow.
    if (currentOutcome !== null && !state.taskFlowReturnExecuted) {
      warnOnce('QIVc', 'routing', `The outcome "${currentOutcome}" leads nowhere from ${currentActivityId}.`);
    } else if (currentOutcome === null && currentActivityId && isRouter(currentActivityId)) {
      warnOnce('QIVc', 'routing', `No case of the router ${currentActivityId} is true: it leads nowhere.`);
    }
    return null;
  }
  state.transition = flowCase.transition;
  return flowCase.targetActivityId;
}

function isRouter({ localActivityId }: ActivityId): boolean {
  return currentFlow().taskFlowDefinition.activities.get(localActivityId)?.activityType === 'router';
}

function getActivity(id: ActivityId): Activity {
  const { taskFlowDefinition } = currentFlow();
  const activity = taskFlowDefinition.activities.get(id.localActivityId);
  if (!activity) {
    throw new RoutingFailure(`QIVc: failed to find activity: ${id}`);
  }
  return activity;
}
