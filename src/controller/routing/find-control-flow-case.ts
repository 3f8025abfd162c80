import type { ActivityId } from '../flows/activity-id';
import type { ControlFlowCase, ControlFlowRule } from '../flows/control-flow-rule';
import type { TaskFlowDefinition } from '../flows/task-flow-definition';
import { fine } from '../util/log-util';
import { resultToBoolean } from '../util/result-to-boolean';
import { readValue } from './model';
import { RoutingFailure, type Work } from './work';

/** Finds where the outcome leads: a rule without a case for it, or with a false guard, leaves it to the next. */
export function* findControlFlowCase(
  definition: TaskFlowDefinition,
  from: ActivityId | null,
  outcome: string | null,
): Work<ControlFlowCase | null> {
  for (const rule of rulesFor(definition, from)) {
    const flowCase = rule.getControlFlowCase(outcome);
    if (flowCase && (yield* evaluateGuardCondition(flowCase.guardCondition))) {
      return flowCase;
    }
  }
  return null;
}

/** The activity's own rule, then the patterns that its id begins with, the longest first. */
function rulesFor(definition: TaskFlowDefinition, from: ActivityId | null): ControlFlowRule[] {
  const id = from?.localActivityId ?? '';
  const keys = from ? [id] : [];
  for (let length = Math.max(id.length - 1, 0); length >= 0; length--) {
    keys.push(`${id.slice(0, length)}*`);
  }
  return keys.flatMap((key) => definition.controlFlowRules.get(key) ?? []);
}

function* evaluateGuardCondition(expression: string | null): Work<boolean> {
  if (expression === null) {
    return true;
  }
  fine(`evaluateing control flow guard condition: ${expression}`);
  try {
    return resultToBoolean(yield* readValue(expression));
  } catch {
    throw new RoutingFailure(`QIVc: evaluation of control flow guard condition failed: ${expression}`);
  }
}
