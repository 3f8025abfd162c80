import { warning } from '../util/log-util';
import type { Activity } from './activities';
import { ActivityId } from './activity-id';
import { checkFlow } from './check-flow';
import { ControlFlowCase, ControlFlowRule } from './control-flow-rule';
import { ManagedBeanDefinition, ManagedPropertyDefinition } from './managed-beans';
import { readActivity } from './read-activity';
import { TaskFlowDefinition, TaskFlowInputParameter } from './task-flow-definition';
import { TaskFlowId } from './task-flow-id';
import { childOf, childrenOf, childText } from './xml-children';

/** Reads a flow's element; without a document path it is the unbounded flow. */
export function readTaskFlow(documentPath: string | null, element: Element): TaskFlowDefinition {
  const flowId = documentPath ? new TaskFlowId(documentPath, element.getAttribute('id') ?? '') : null;
  checkFlow(documentPath || 'qivc-mobile-config.xml', element);
  const defaultActivity = childText(element, 'default-activity');
  return new TaskFlowDefinition(
    flowId,
    defaultActivity === null ? null : new ActivityId(flowId, defaultActivity),
    childText(element, 'initializer'),
    childText(element, 'finalizer'),
    childrenOf(element, 'input-parameter-definition').map(readParameter),
    childrenOf(element, 'return-value-definition').map(readParameter),
    readActivities(flowId, element),
    readRules(flowId, element),
    childrenOf(element, 'managed-bean').map(readBean),
  );
}

export function readParameter(element: Element): TaskFlowInputParameter {
  return new TaskFlowInputParameter(
    childText(element, 'name') ?? '',
    childText(element, 'value') ?? '',
    childText(element, 'class'),
    childOf(element, 'required') !== null,
  );
}

function readActivities(flowId: TaskFlowId | null, flow: Element): Map<string, Activity> {
  const activities = new Map<string, Activity>();
  for (const element of flow.children) {
    const activity = readActivity(flowId, element);
    if (activity?.activityId.localActivityId) {
      activities.set(activity.activityId.localActivityId, activity);
    } else if (activity) {
      warning(`ignoring a ${element.localName} without id in task flow ${flowId}`);
    }
  }
  return activities;
}

function readRules(flowId: TaskFlowId | null, flow: Element): Map<string, ControlFlowRule> {
  const rules = new Map<string, ControlFlowRule>();
  for (const element of childrenOf(flow, 'control-flow-rule')) {
    const rule = readRule(flowId, element);
    const from = rule.fromActivityId.localActivityId;
    if (!from) {
      warning(`ignoring a control-flow-rule without from-activity-id in task flow ${flowId}`);
    } else if (rules.has(from)) {
      rules.get(from)?.addControlFlowCases(rule.controlFlowCases);
    } else {
      rules.set(from, rule);
    }
  }
  return rules;
}

export function readRule(flowId: TaskFlowId | null, element: Element): ControlFlowRule {
  return new ControlFlowRule(
    new ActivityId(flowId, childText(element, 'from-activity-id') ?? ''),
    childrenOf(element, 'control-flow-case').map((flowCase) => readCase(flowId, flowCase)),
  );
}

export function readCase(flowId: TaskFlowId | null, element: Element): ControlFlowCase {
  return new ControlFlowCase(
    childText(element, 'from-outcome'),
    childText(element, 'if'),
    new ActivityId(flowId, childText(element, 'to-activity-id') ?? ''),
    childText(element, 'transition'),
  );
}

export function readBean(element: Element): ManagedBeanDefinition {
  return new ManagedBeanDefinition(
    childText(element, 'managed-bean-name'),
    childText(element, 'managed-bean-class'),
    childText(element, 'managed-bean-scope'),
    childrenOf(element, 'managed-property').map(readProperty),
  );
}

export function readProperty(element: Element): ManagedPropertyDefinition {
  return new ManagedPropertyDefinition(
    childText(element, 'property-name'),
    childText(element, 'property-class'),
    childText(element, 'value'),
  );
}
