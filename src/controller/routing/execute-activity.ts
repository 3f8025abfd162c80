/*
 * Runs an activity's logic while the model points at the binding container that belongs to it. A
 * view runs directly; for other activities the current path is read, switched if need be and put
 * back afterwards, whether the logic succeeds or fails. The bindings are lent around that whole
 * sequence.
 */
import { lendBindings } from '../../core';
import type { Activity } from '../flows/activities';
import * as ElUtil from '../util/el-util';
import { fine, perfLog } from '../util/log-util';
import { runActivityLogic } from './activity-logic';
import type { RoutingState } from './routing-state';
import { answerOf, type Work } from './work';

export function* executeActivity(state: RoutingState, activity: Activity): Work<void> {
  // Turns "task-flow-call" into "TaskFlowCall", so that the label reads
  // "TaskFlowCallActivityLogic.execute".
  const type = activity.activityType.replace(/(?:^|-)(.)/g, (_, letter) => letter.toUpperCase());
  const label = `${type}ActivityLogic.execute`;
  fine(`QIVc: executing ControlFlowEngine.executeActivity(), activityId=${activity.activityId}`);
  perfLog(`BEGIN: ${label}`);
  if (activity.activityType === 'view') {
    yield* runActivityLogic(state, activity);
  } else {
    const giveBack = lendBindings();
    try {
      yield* runInOwnContainer(state, activity);
    } finally {
      // Stands in a finally because a failed activity leaves by an exception, and by then the path
      // has been dealt with.
      giveBack();
    }
  }
  perfLog(`END: ${label}`);
}

/** Switches the model to the activity's binding container and puts the current one back afterwards. */
function* runInOwnContainer(state: RoutingState, activity: Activity): Work<void> {
  const savedPath = yield* getBindingPath();
  const ownPath = activity.activityType === 'router' ? null : String(activity.activityId);
  // Only a router that starts with no container set needs no switch: null to null would cost two
  // requests for nothing.
  const mustSwitch = savedPath !== null || ownPath !== null;
  if (mustSwitch) {
    yield* setBindingPath(ownPath, `failed to set the binding container path to: ${ownPath}`);
  }
  try {
    yield* runActivityLogic(state, activity);
  } catch (error) {
    fine(`QIVc: execution of ${activity.activityId} failed.`);
    try {
      // The text is empty because a failure here is swallowed below.
      yield* setBindingPath(savedPath, '');
    } catch {
      // The activity's own failure is the one to tell of.
    }
    throw error;
  }
  fine(`QIVc: execution of ${activity.activityId} succeeded.`);
  if (mustSwitch) {
    // Here, unlike after a failed activity, a refused restore does fail the run: later steps would
    // resolve bindings in the wrong container.
    yield* setBindingPath(savedPath, 'failed to restore binding container following activity execute');
  }
}

function* getBindingPath(): Work<string | null> {
  const path = yield* answerOf((success, failure) =>
    ElUtil.getCurrentBindingContainerPath(success, (request) =>
      failure(request, 'Failed to get the current binding container path'),
    ),
  );
  // An answer that isn't a string counts as no container, so null is what gets restored later.
  return typeof path === 'string' ? path : null;
}

function* setBindingPath(path: string | null, failureText: string): Work<void> {
  yield* answerOf((success, failure) =>
    ElUtil.setBindingContainerPath(path, success, (request) => failure(request, failureText)),
  );
}
