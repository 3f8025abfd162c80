import { getNodeText } from '../util/xml-util';
import {
  type Activity,
  MethodCallActivity,
  MethodCallParameter,
  RouterActivity,
  RouterCase,
  TaskFlowCallActivity,
  TaskFlowCallParameter,
  TaskFlowReturnActivity,
  ViewActivity,
} from './activities';
import { ActivityId } from './activity-id';
import type { TaskFlowId } from './task-flow-id';
import { childOf, childrenOf, childText } from './xml-children';

/** Reads an activity; null when the element is none. */
export function readActivity(flowId: TaskFlowId | null, element: Element): Activity | null {
  switch (element.localName) {
    case 'view':
      return readView(flowId, element);
    case 'router':
      return readRouter(flowId, element);
    case 'method-call':
      return readMethodCall(flowId, element);
    case 'task-flow-return':
      return readTaskFlowReturn(flowId, element);
    case 'task-flow-call':
      return readTaskFlowCall(flowId, element);
    default:
      return null;
  }
}

function readId(flowId: TaskFlowId | null, element: Element): ActivityId {
  return new ActivityId(flowId, element.getAttribute('id') ?? '');
}

export function readView(flowId: TaskFlowId | null, element: Element): ViewActivity {
  const page = childText(element, 'page');
  return new ViewActivity(readId(flowId, element), page && withSlash(page));
}

export function withSlash(path: string): string {
  return path.startsWith('/') ? path : `/${path}`;
}

export function readRouter(flowId: TaskFlowId | null, element: Element): RouterActivity {
  const cases = childrenOf(element, 'case').map(readRouterCase);
  return new RouterActivity(readId(flowId, element), cases, childText(element, 'default-outcome'));
}

export function readRouterCase(element: Element): RouterCase {
  return new RouterCase(childText(element, 'expression') ?? '', childText(element, 'outcome'));
}

export function readMethodCall(flowId: TaskFlowId | null, element: Element): MethodCallActivity {
  const outcomes = [...(childOf(element, 'outcome')?.children ?? [])];
  const outcome = outcomes.find(
    ({ localName }) => localName === 'fixed-outcome' || localName === 'to-string',
  );
  const isFixed = outcome?.localName === 'fixed-outcome';
  return new MethodCallActivity(
    readId(flowId, element),
    childText(element, 'method') ?? '',
    isFixed ? getNodeText(outcome) : null,
    outcome?.localName === 'to-string',
    childrenOf(element, 'parameter').map(readMethodParameter),
    childText(element, 'return-value'),
  );
}

export function readMethodParameter(element: Element): MethodCallParameter {
  return new MethodCallParameter(childText(element, 'class') ?? '', childText(element, 'value') ?? '');
}

export function readTaskFlowReturn(flowId: TaskFlowId | null, element: Element): TaskFlowReturnActivity {
  const [name] = childrenOf(childOf(element, 'outcome'), 'name');
  return new TaskFlowReturnActivity(readId(flowId, element), getNodeText(name));
}

export function readTaskFlowCall(flowId: TaskFlowId | null, element: Element): TaskFlowCallActivity {
  const reference = childOf(element, 'task-flow-reference');
  const parts = [childText(reference, 'document'), childText(reference, 'id')].filter(
    (part) => part !== null,
  );
  return new TaskFlowCallActivity(
    readId(flowId, element),
    parts.length ? parts.join('#') : null,
    childText(element, 'dynamic-task-flow-reference'),
    childrenOf(element, 'input-parameter').map(readCallParameter),
    childText(element, 'input-parameter-map'),
    childrenOf(element, 'return-value').map(readCallParameter),
    childText(element, 'before-listener'),
    childText(element, 'after-listener'),
  );
}

export function readCallParameter(element: Element): TaskFlowCallParameter {
  return new TaskFlowCallParameter(
    childText(element, 'name') ?? '',
    childText(element, 'value') ?? '',
    childText(element, 'pass-by-value'),
  );
}
