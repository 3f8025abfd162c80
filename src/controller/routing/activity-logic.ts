/*
 * Carries out a single activity of a task flow as a generator that waits at each question to the
 * model, and leaves the result in the shared RoutingState. Reaching a view ends the run. A router
 * or a method call leaves an outcome, from which the engine searches for the next activity, while
 * calls and returns of flows are passed on to functions that set the successor, or the outcome and
 * the place to go on from, themselves.
 */
import { getTerms, isOutOfReach, NULL_VALUE, notifyDataChangeListeners } from '../../core';
import type { Activity, MethodCallActivity, RouterActivity } from '../flows/activities';
import { fine } from '../util/log-util';
import { resultToBoolean } from '../util/result-to-boolean';
import { callMethod, readValue, readValues, writeValues } from './model';
import type { RoutingState } from './routing-state';
import { callTaskFlow } from './task-flow-call';
import { returnFromTaskFlow } from './task-flow-return';
import type { Work } from './work';

/** Does the activity's own work and leaves in the state how the run goes on. */
export function* runActivityLogic(state: RoutingState, activity: Activity): Work<void> {
  switch (activity.activityType) {
    case 'view':
      state.viewReached = true;
      state.routingComplete = true;
      break;
    case 'router':
      state.currentOutcome = yield* chooseOutcome(activity);
      break;
    case 'method-call':
      state.currentOutcome = yield* runMethodCall(activity);
      break;
    case 'task-flow-call':
      yield* callTaskFlow(state, activity);
      break;
    case 'task-flow-return':
      yield* returnFromTaskFlow(state, activity);
  }
}

/** The outcome of the first case that is true; later ones are not read. */
function* chooseOutcome(router: RouterActivity): Work<string | null> {
  for (const { expression, outcome } of router.cases) {
    if (resultToBoolean(yield* readValue(expression))) {
      return outcome;
    }
  }
  // May be null; the engine then looks for a case with a null outcome and warns when it finds
  // none.
  return router.defaultOutcome;
}

function* runMethodCall(activity: MethodCallActivity): Work<string | null> {
  const { methodElExpression, parameters, returnValue } = activity;
  // Values here and classes below come from the same list in the same order, because the call
  // pairs them by position.
  const values = yield* readValues(parameters.map((parameter) => parameter.valueExpression));
  fine(`executing method call expression: ${methodElExpression}`);
  const classes = parameters.map((parameter) => parameter.type);
  const result = yield* callMethod(methodElExpression, classes, values);
  if (returnValue) {
    fine(`storing method call result to: ${returnValue}`);
    // A null result is written as well, as the marker, so the target doesn't keep its previous
    // value.
    yield* writeValues([{ name: returnValue, value: result ?? NULL_VALUE }]);
    // Plain beans raise no event for it. The step's `bindings` aren't those that the page shows.
    if (!isOutOfReach(returnValue)) {
      notifyDataChangeListeners(getTerms(returnValue));
    }
  }
  // Only null gives no outcome: with convertToString set, a result of false becomes "false" and 0
  // becomes "0".
  const ownOutcome = activity.convertToString && result !== null ? String(result) : null;
  // A fixed outcome wins over the result: with defaultOutcome "next" and a result of true, the
  // outcome is "next".
  const outcome = activity.defaultOutcome ?? ownOutcome;
  fine(`method call complete, outcome=${outcome}`);
  return outcome;
}
