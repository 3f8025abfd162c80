/*
 * Ends a called flow and carries its return values to the caller. The finalizer and the reading of
 * values need the flow to be current still, so they come before the pop; the writing and the
 * after-listener follow it. The shared state then stands at the call activity with the return's
 * outcome, from where the engine searches the caller's rules.
 */
import { warnOnce } from '../../core/base';
import type { TaskFlowReturnActivity } from '../flows/activities';
import { currentFlow } from '../state/current-flow';
import { fine } from '../util/log-util';
import { popTaskFlow } from './leave-flows';
import { callMethod, readValues, targetOf, writeValues } from './model';
import type { RoutingState } from './routing-state';
import type { Work } from './work';

/** Leaves the flow with its values; the run goes on from the activity that called it. */
export function* returnFromTaskFlow(state: RoutingState, activity: TaskFlowReturnActivity): Work<void> {
  const flow = currentFlow();
  const call = flow.taskFlowCallActivity;
  state.taskFlowReturnExecuted = true;
  if (!call) {
    const { taskFlowId } = flow.taskFlowDefinition;
    warnOnce('QIVc', 'routing', `Nobody has called the task flow ${taskFlowId}: its return leads nowhere.`);
    state.routingComplete = true;
    // Nothing is popped, and lastReturnedFromTfEntry stays as it was.
    return;
  }
  const { finalizer, returnValues } = flow.taskFlowDefinition;
  if (finalizer) {
    fine(`calling finalizer: ${finalizer}`);
    yield* callMethod(finalizer);
  }
  // Read after the finalizer, so that its changes are included.
  const values = yield* readValues(returnValues.map(targetOf));
  const returned = new Map(returnValues.map(({ name }, index) => [name, values[index]]));

  state.lastReturnedFromTfEntry = yield* popTaskFlow();
  yield* writeValues(
    call.returnValues.flatMap((target) => {
      // Matched by name, not position. If the flow returns id=5 and name=null, only id is written
      // and the target of name keeps its value.
      const value = returned.get(target.name) ?? null;
      return value === null ? [] : { name: targetOf(target), value };
    }),
  );
  if (call.afterListener) {
    fine(`calling after-listener: ${call.afterListener}`);
    yield* callMethod(call.afterListener);
  }
  state.currentOutcome = activity.outcomeName;
  state.currentActivityId = call.activityId;
}
