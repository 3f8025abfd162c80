/*
 * Enters a task flow, for a call activity or as a feature's first flow. The reference becomes an
 * id and the id a definition; then the inputs are gathered, the flow is pushed on the controller's
 * stack and the inputs are written. The push divides the work: what is read before it belongs to
 * the caller, what is written after it to the new flow. At the end the shared state names the
 * default activity as the next to run.
 */
import { warnOnce } from '../../core/base';
import type { TaskFlowCallActivity } from '../flows/activities';
import { getTaskFlowDefinition } from '../flows/metadata-service';
import type { TaskFlowDefinition } from '../flows/task-flow-definition';
import { TaskFlowId } from '../flows/task-flow-id';
import { currentFlow } from '../state/current-flow';
import { getControllerState } from '../state/qivc-context';
import { fine } from '../util/log-util';
import {
  callMethod,
  type ModelValue,
  readValue,
  readValues,
  targetOf,
  withoutNullMarker,
  writeValues,
} from './model';
import type { RoutingState } from './routing-state';
import { answerOf, RoutingFailure, type Work } from './work';

/** Enters the flow that the activity names; its default activity is next. */
export function* callTaskFlow(state: RoutingState, activity: TaskFlowCallActivity): Work<void> {
  // Resolved before the before-listener runs, so the listener can't change which flow is entered.
  // It can still change the inputs, which are read after it.
  const id = parseTaskFlowId(yield* readReference(activity));
  if (activity.beforeListener) {
    fine(`calling before-listener: ${activity.beforeListener}`);
    yield* callMethod(activity.beforeListener);
  }
  const definition = yield* findTaskFlow(id, (message) => `${message}: ${id}`);
  if (activity.taskFlowReference) {
    checkNames(activity, definition);
  }
  // Read before the flow is entered: they are the caller's values.
  const inputs = yield* readInputs(activity);
  yield* invokeTaskFlow(state, definition, inputs, activity);
}

/** A value whose name the flow doesn't know is lost. Who calls one flow or another may name what only some know. */
function checkNames({ inputParameters, returnValues }: TaskFlowCallActivity, flow: TaskFlowDefinition): void {
  const check = (verb: string, named: { name: string }[], known: { name: string }[]) => {
    for (const { name } of named) {
      if (!known.some((each) => each.name === name)) {
        warnOnce('QIVc', 'routing', `The task flow ${flow.taskFlowId} ${verb} no "${name}".`);
      }
    }
  };
  check('takes', inputParameters, flow.inputParams);
  check('returns', returnValues, flow.returnValues);
}

function* readReference(activity: TaskFlowCallActivity): Work<string | null> {
  const { taskFlowReference, dynamicTaskFlowIdElExpression } = activity;
  // A dynamic expression takes precedence over a fixed reference.
  if (dynamicTaskFlowIdElExpression === null) {
    return taskFlowReference;
  }
  fine(`evaluating dynamic task flow call expression: ${dynamicTaskFlowIdElExpression}`);
  const reference = yield* readValue(dynamicTaskFlowIdElExpression);
  // Null is kept apart, as String(null) would give the text "null" to be parsed as an id.
  return reference === null ? null : String(reference);
}

export function parseTaskFlowId(reference: string | null): TaskFlowId {
  const id = TaskFlowId.parse(reference);
  if (!id) {
    throw new RoutingFailure(`unable to parse TaskFlowId:${reference ?? ''}`);
  }
  return id;
}

/**
 * The caller words the failure through describe: a call activity puts the id after the message,
 * the first view puts it before.
 */
export function* findTaskFlow(
  id: TaskFlowId,
  describe: (message: string) => string,
): Work<TaskFlowDefinition> {
  return yield* answerOf<TaskFlowDefinition>((success, failure) =>
    getTaskFlowDefinition(id, success, (_id, message) => failure(id, describe(message))),
  );
}

function* readInputs(activity: TaskFlowCallActivity): Work<Map<string, ModelValue>> {
  const { inputParameters, inputParameterMapElExpression } = activity;
  const values = yield* readValues(inputParameters.map((parameter) => parameter.valueExpression));
  const inputs = inputParameters.map(({ name }, index): Input => [name, values[index]]);
  if (inputParameterMapElExpression !== null) {
    fine(`Evaluating input parameter map expression: ${inputParameterMapElExpression}`);
    // Map entries come after the named parameters, and a Map keeps the last value for a name. With
    // a parameter id=1 and a map {id: 2} the flow gets 2; with {id: null} it gets null, which
    // counts as not provided.
    inputs.push(...listInputs(yield* readValue(inputParameterMapElExpression)));
  }
  return new Map(inputs);
}

type Input = [name: string, value: ModelValue];

/**
 * Null or undefined gives an empty list, so callers needn't check for a missing map.
 */
export function listInputs(values: object | null | undefined): Input[] {
  return Object.entries(values ?? {}).map(([name, value]) => [name, withoutNullMarker(value)]);
}

/** Enters a flow and hands it its values. A feature's first flow is called by no activity. */
export function* invokeTaskFlow(
  state: RoutingState,
  definition: TaskFlowDefinition,
  inputs: Map<string, ModelValue>,
  callActivity: TaskFlowCallActivity | null,
): Work<void> {
  // The starting view counts as the caller only while the run is still in the flow it started
  // from. If a view in flow 1 leads to flow 2, whose first activity calls flow 3, the calling view
  // for flow 3 is null.
  const isCalledByStart = currentFlow().instanceId === state.startingTfInstanceId;
  const callingView = isCalledByStart ? state.startingActivityId : null;
  yield* answerOf((success, failure) =>
    getControllerState().pushTaskFlow(definition, callActivity, callingView, success, (message) =>
      failure(null, `QIVc: Push of task flow failed for [${definition.taskFlowId}]${message}`),
    ),
  );
  yield* writeValues(inputPairs(definition, inputs));
  // Runs after the inputs are written, so that the initializer can use them.
  if (definition.initializer) {
    yield* callMethod(definition.initializer);
  }
  if (!definition.defaultActivityId) {
    warnOnce('QIVc', 'routing', `The task flow ${definition.taskFlowId} has no default-activity.`);
  }
  state.nextActivityId = definition.defaultActivityId;
  // The old outcome belongs to the caller's rules. Left in place, it would be looked up in the new
  // flow's rules when there is no default activity.
  state.currentOutcome = null;
}

function inputPairs(definition: TaskFlowDefinition, inputs: Map<string, ModelValue>) {
  return definition.inputParams.flatMap((parameter) => {
    const value = inputs.get(parameter.name) ?? null;
    if (value === null && parameter.required) {
      // The flow is already on the stack at this point; keepingViewOnTop, where it wraps the work,
      // takes such a flow off again.
      throw new RoutingFailure(`QIVc: required task flow input parameter [${parameter.name}] not provided.`);
    }
    // Null is not written, so an optional input leaves its target untouched. Values such as 0,
    // false or an empty string are written and also satisfy a required parameter.
    return value === null ? [] : { name: targetOf(parameter), value };
  });
}
