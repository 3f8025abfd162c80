import { getLocalValue, setValue } from '../../core';
import type { Utilities } from '../signatures';
import { fine } from './log-util';

/** The model without a Java side: the values that the web view holds, and no methods. */
export const ElUtilMock: Utilities['ElUtilMock'] = {
  getValue: (expression, success) => success(expression, [read(expression)]),
  getValues: (expressions, success) => success(expressions, expressions.map(read)),
  setValue,
  invokeMethod(method, _classes, _values, success) {
    fine(`no Java side to call ${method}`);
    success(method, null);
  },
};

const read = (name: string) => ({ name, value: getLocalValue(name) ?? null });
