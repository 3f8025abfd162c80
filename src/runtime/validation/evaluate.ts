import { isNull, known, type Null } from '../../core';
import { outcomeOf, type Work } from '../../platform/dom';
import { readValues } from '../util/el-values';
import { validationsInvalidListEl, validationsUnsetListEl, whenJudged } from './judgements';
import type { Control, ValidationData } from './validation-data';

/** What the model holds against a value. */
interface Complaint {
  name: string;
  value: string;
}

/** A record or list of the model, in which anything may be a null. */
type Told<T> = Record<string, T | Null>;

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
  const complaints = readComplaints(value as Told<Told<Told<string>>>);
  const result: ValidationResult = new Map();
  let isFit = required.size === 0;
  for (const [groupId, texts] of required) {
    result.set(groupId, { invalid: [], required: texts });
  }
  for (const [expression, list] of complaints) {
    const groupIds = el.get(expression) ?? [];
    isFit &&= groupIds.length === 0 || !list.some(({ name }) => name === 'ERROR');
    for (const groupId of groupIds) {
      const group = result.get(groupId) ?? { invalid: [], required: [] };
      group.invalid.push(list);
      result.set(groupId, group);
    }
  }
  for (const control of controls) {
    control.fault ??= complaints.get(control.expression)?.find(({ name }) => name === 'ERROR')?.value;
  }
  return { isFit, result, controls };
}

/** By the expressions of the values. What has no text shows at least how severe it is. */
function readComplaints(told: Told<Told<Told<string>>> | Null): Map<string, Complaint[]> {
  const readOne = ([, { name, value }]: [string, Told<string>]) => {
    const severity = known(name) ?? 'ERROR';
    return { name: severity, value: known(value) ?? severity };
  };
  return new Map(knownIn(told).map(([expression, list]) => [expression, knownIn(list).map(readOne)]));
}

function knownIn<T>(told: Told<T> | Null): [string, T][] {
  return Object.entries(known(told) ?? {}).filter((entry): entry is [string, T] => !isNull(entry[1]));
}
