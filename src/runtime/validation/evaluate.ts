import { Deferred, type Result } from '../../platform/dom';
import { getElValue } from '../util/el-values';
import { getObjectValue } from '../util/values';
import type { ValidationData } from './validation-data';

export const validationsInvalidListExpr = 'validationScope.invalidList';
export const validationsInvalidListEl = `#{${validationsInvalidListExpr}}`;

/** What the model holds against a value. */
interface Complaint {
  name: string;
  value: string;
}

export interface GroupResult {
  invalid: Complaint[][];
  required: string[];
}
export type ValidationResult = Map<string, GroupResult>;

/** Joins what is missing with what the model holds against the values; rejects when that isn't fit to go on. */
export function evaluate(gatherData: () => ValidationData): Result<ValidationResult> {
  const evaluated = new Deferred<ValidationResult>();
  getElValue(validationsInvalidListEl, true).done((_request, [{ value }]) => {
    try {
      const { el, required, controls } = gatherData();
      const result: ValidationResult = new Map();
      let isFailed = required.size > 0;
      for (const [groupId, texts] of required) {
        result.set(groupId, { invalid: [], required: texts });
      }
      const complaints = (getObjectValue(value) ?? {}) as Record<string, Complaint[]>;
      for (const [expression, list] of Object.entries(complaints)) {
        const groupIds = el.get(expression) ?? [];
        isFailed ||= groupIds.length > 0 && Object.values(list).some(({ name }) => name === 'ERROR');
        for (const groupId of groupIds) {
          const group = result.get(groupId) ?? { invalid: [], required: [] };
          group.invalid.push(Object.values(list));
          result.set(groupId, group);
        }
      }
      for (const control of controls) {
        const ofValue = Object.values(complaints[control.expression] ?? {});
        control.fault ??= ofValue.find(({ name }) => name === 'ERROR')?.value;
      }
      if (isFailed) {
        evaluated.reject(result);
      } else {
        evaluated.resolve(result);
      }
    } catch (error) {
      qiv.vq.internal.zux.errorHandlerImpl(null, error);
      evaluated.reject(new Map());
    }
  });
  return evaluated;
}
