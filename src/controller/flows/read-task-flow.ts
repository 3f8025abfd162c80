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
  const flowId =
    documentPath === null ? null : new TaskFlowId(documentPath, element.getAttribute('id') ?? '');
  checkFlow(documentPath ?? 'qivc-mobile-config.xml', element);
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

function readParameter(element: Element): TaskFlowInputParameter {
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
    const localId = element.getAttribute('id');
    const activity = readActivity(element, new ActivityId(flowId, localId ?? ''));
    if (activity && localId) {
      activities.set(localId, activity);
    } else if (activity) {
      warning(`ignoring a ${element.localName} without id in task flow ${flowId}`);
    }
  }
  return activities;
}

function readRules(flowId: TaskFlowId | null, flow: Element): Map<string, ControlFlowRule> {
  const rules = new Map<string, ControlFlowRule>();
  for (const element of childrenOf(flow, 'control-flow-rule')) {
    const from = childText(element, 'from-activity-id');
    const cases = childrenOf(element, 'control-flow-case').map((flowCase) => readCase(flowId, flowCase));
    if (from === null) {
      warning(`ignoring a control-flow-rule without from-activity-id in task flow ${flowId}`);
    } else if (rules.has(from)) {
      rules.get(from)?.addControlFlowCases(cases);
    } else {
      rules.set(from, new ControlFlowRule(new ActivityId(flowId, from), cases));
    }
  }
  return rules;
}

function readCase(flowId: TaskFlowId | null, element: Element): ControlFlowCase {
  return new ControlFlowCase(
    childText(element, 'from-outcome'),
    childText(element, 'if'),
    new ActivityId(flowId, childText(element, 'to-activity-id') ?? ''),
    childText(element, 'transition'),
  );
}

function readBean(element: Element): ManagedBeanDefinition {
  const properties = childrenOf(element, 'managed-property').map(
    (property) =>
      new ManagedPropertyDefinition(
        childText(property, 'property-name'),
        childText(property, 'property-class'),
        childText(property, 'value'),
      ),
  );
  return new ManagedBeanDefinition(
    childText(element, 'managed-bean-name'),
    childText(element, 'managed-bean-class'),
    childText(element, 'managed-bean-scope'),
    properties,
  );
}
