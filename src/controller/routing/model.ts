import { known, type NameValuePair, readAgain } from '../../core';
import * as ElUtil from '../util/el-util';
import { answerOf, type Work } from './work';

// The model's operations as steps of a run.

/** A value of the model, with null for the Java side's null. */
export type ModelValue = NonNullable<unknown> | null;

export function* readValue(expression: string): Work<ModelValue> {
  const [pair] = yield* answerOf<NameValuePair[]>((...callbacks) =>
    ElUtil.getValue(expression, ...callbacks),
  );
  return withoutNullMarker(pair.value);
}

export function* readValues(expressions: string[]): Work<ModelValue[]> {
  if (!expressions.length) {
    return [];
  }
  const pairs = yield* answerOf<NameValuePair[]>((...callbacks) =>
    ElUtil.getValues(expressions, ...callbacks),
  );
  return pairs.map((pair) => withoutNullMarker(pair.value));
}

export function* writeValues(pairs: NameValuePair[]): Work<void> {
  if (!pairs.length) {
    return;
  }
  try {
    yield* answerOf((...callbacks) => ElUtil.setValues(pairs, ...callbacks));
  } catch (error) {
    // The page would show as stored what the model may not have.
    for (const { name } of pairs) {
      readAgain(name);
    }
    throw error;
  }
}

export function* callMethod(
  method: string,
  classes: string[] = [],
  values: unknown[] = [],
): Work<ModelValue> {
  return withoutNullMarker(
    yield* answerOf((...callbacks) => ElUtil.invokeMethod(method, classes, values, ...callbacks)),
  );
}

export function withoutNullMarker(value: unknown): ModelValue {
  return known(value) ?? null;
}

/** Where a flow's parameter is kept: in its page-flow scope, unless it says otherwise. */
export function targetOf(parameter: { name: string; valueExpression: string }): string {
  return parameter.valueExpression || `#{pageFlowScope.${parameter.name}}`;
}
