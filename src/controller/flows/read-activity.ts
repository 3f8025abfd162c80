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
  const id = new ActivityId(flowId, element.getAttribute('id') ?? '');
  switch (element.localName) {
    case 'view':
      return readView(element, id);
    case 'router':
      return readRouter(element, id);
    case 'method-call':
      return readMethodCall(element, id);
    case 'task-flow-return':
      return new TaskFlowReturnActivity(id, getNodeText(childrenOf(childOf(element, 'outcome'), 'name')[0]));
    case 'task-flow-call':
      return readTaskFlowCall(element, id);
    default:
      return null;
  }
}

function readView(element: Element, id: ActivityId): ViewActivity {
  const page = childText(element, 'page');
  return new ViewActivity(id, page && withSlash(page));
}

export function withSlash(path: string): string {
  return path.startsWith('/') ? path : `/${path}`;
}

function readRouter(element: Element, id: ActivityId): RouterActivity {
  const cases = childrenOf(element, 'case').map(
    (routerCase) =>
      new RouterCase(childText(routerCase, 'expression') ?? '', childText(routerCase, 'outcome')),
  );
  return new RouterActivity(id, cases, childText(element, 'default-outcome'));
}

function readMethodCall(element: Element, id: ActivityId): MethodCallActivity {
  const outcomes = [...(childOf(element, 'outcome')?.children ?? [])];
  const outcome = outcomes.find(
    ({ localName }) => localName === 'fixed-outcome' || localName === 'to-string',
  );
  const isFixed = outcome?.localName === 'fixed-outcome';
  const parameters = childrenOf(element, 'parameter').map(
    (parameter) =>
      new MethodCallParameter(childText(parameter, 'class') ?? '', childText(parameter, 'value') ?? ''),
  );
  return new MethodCallActivity(
    id,
    childText(element, 'method') ?? '',
    isFixed ? getNodeText(outcome) : null,
    outcome?.localName === 'to-string',
    parameters,
    childText(element, 'return-value'),
  );
}

function readTaskFlowCall(element: Element, id: ActivityId): TaskFlowCallActivity {
  const reference = childOf(element, 'task-flow-reference');
  const parts = [childText(reference, 'document'), childText(reference, 'id')].filter(
    (part) => part !== null,
  );
  return new TaskFlowCallActivity(
    id,
    parts.length ? parts.join('#') : null,
    childText(element, 'dynamic-task-flow-reference'),
    childrenOf(element, 'input-parameter').map(readCallParameter),
    childText(element, 'input-parameter-map'),
    childrenOf(element, 'return-value').map(readCallParameter),
    childText(element, 'before-listener'),
    childText(element, 'after-listener'),
  );
}

function readCallParameter(element: Element): TaskFlowCallParameter {
  return new TaskFlowCallParameter(
    childText(element, 'name') ?? '',
    childText(element, 'value') ?? '',
    childText(element, 'pass-by-value'),
  );
}
