import type { Failures, Successes } from './callbacks';
import { invokeModel } from './model';
import { noteChange } from './question';

type Callbacks = [success?: Successes, failure?: Failures];

/** Evaluates a method expression on the Java side. */
export function invoke(
  expression: string,
  values: unknown,
  returnType: string | null,
  types: unknown,
  ...callbacks: Callbacks
): void {
  invokeModel('evaluateMethodExpression', [expression, values, returnType, types], ...callbacks);
}

export function getContextId(...callbacks: Callbacks): void {
  invokeModel('getContextId', [], ...callbacks);
}

export function getContextPageDef(...callbacks: Callbacks): void {
  invokeModel('getContextPageDef', [], ...callbacks);
}

export function getContextInstanceId(...callbacks: Callbacks): void {
  invokeModel('getContextInstanceId', [], ...callbacks);
}

export function pushPageFlowScope(...callbacks: Callbacks): void {
  exchangePageFlowScope('pushPageFlowScope', ...callbacks);
}

export function popPageFlowScope(...callbacks: Callbacks): void {
  exchangePageFlowScope('popPageFlowScope', ...callbacks);
}

/** A question from before was about the other scope. */
function exchangePageFlowScope(method: string, ...callbacks: Callbacks): void {
  noteChange(['pageFlowScope']);
  invokeModel(method, [], ...callbacks);
}
