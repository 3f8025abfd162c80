import { getLocalValue, type NameValuePair } from '../../core';
import { fine } from './log-util';

// The model without a Java side: the values that the web view holds, and no methods.

/** It writes to the values that the web view holds, and to a Java side where there is one. */
export { setValue } from '../../core';

type PairsCallback = (request: unknown, pairs: NameValuePair[]) => void;

export function getValue(expression: string, success: PairsCallback): void {
  getValues([expression], success);
}

export function getValues(expressions: string[], success: PairsCallback): void {
  success(
    expressions,
    expressions.map((name) => ({ name, value: getLocalValue(name) ?? null })),
  );
}

export function invokeMethod(
  method: string,
  _classes: string[],
  _values: unknown[],
  success: (request: unknown, result: unknown) => void,
): void {
  fine(`no Java side to call ${method}`);
  success(method, null);
}
