import { outcomeOf, type Work } from '../../platform/dom';
import { readValues } from '../util/el-values';
import { getObjectValue } from '../util/values';
import { validationsInvalidListEl, validationsUnsetListEl, whenJudged } from './judgements';
import type { Control, ValidationData } from './validation-data';

/** What the model holds against a value. */
interface Complaint {
  name: string;
  value: string;
}

interface GroupResult {
  invalid: Complaint[][];
  required: string[];
}
export type ValidationResult = Map<string, GroupResult>;

export interface Evaluation {
  /** Whether a command may go ahead. */
  isFit: boolean;
  result: ValidationResult;
  controls: Control[];
}

/** Which values the model has never been sent, and what it holds against the others. */
export function* readJudgements(): Work<unknown[]> {
  yield* outcomeOf(whenJudged());
  return yield* readValues([validationsUnsetListEl, validationsInvalidListEl], true);
}

/** Joins what is missing with what the model holds against the values. */
export function* evaluate({ el, required, controls }: ValidationData): Work<Evaluation> {
  const [, value] = yield* readJudgements();
  const complaints = (getObjectValue(value) ?? {}) as Record<string, Complaint[]>;
  const result: ValidationResult = new Map();
  let isFit = required.size === 0;
  for (const [groupId, texts] of required) {
    result.set(groupId, { invalid: [], required: texts });
  }
  for (const [expression, list] of Object.entries(complaints)) {
    const groupIds = el.get(expression) ?? [];
    isFit &&= groupIds.length === 0 || !Object.values(list).some(({ name }) => name === 'ERROR');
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
  return { isFit, result, controls };
}
