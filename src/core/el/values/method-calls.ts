import type { Failure, OneOrMore, Success } from './callbacks';
import { invokeModel } from './model';

type Callbacks = [success?: OneOrMore<Success>, failure?: OneOrMore<Failure>];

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
  invokeModel('pushPageFlowScope', [], ...callbacks);
}

export function popPageFlowScope(...callbacks: Callbacks): void {
  invokeModel('popPageFlowScope', [], ...callbacks);
}
