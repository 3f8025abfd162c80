import { askInPassing, isJavaAvailable, readCache, removeCacheVariable } from '../../core';
import { Deferred, type Result } from '../../platform/dom';

export const validationsUnsetListEl = '#{validationScope.unsetList}';
export const validationsValidListEl = '#{validationScope.validList}';
export const validationsInvalidListExpr = 'validationScope.invalidList';
export const validationsInvalidListEl = `#{${validationsInvalidListExpr}}`;

/** What the model holds against values. It judges what it is sent, but tells of that only when it is asked. */
export const JUDGEMENTS = [validationsUnsetListEl, validationsInvalidListEl];

/** Attributes by which a page decides what must be filled in. */
export const CONDITIONS = ['rendered', 'visible', 'required'];

export function forgetJudgements(): void {
  if (isJavaAvailable()) {
    JUDGEMENTS.forEach(removeCacheVariable);
  }
}

/** When the page knows them. */
export function whenJudged(): Result {
  const known = new Deferred();
  if (isJavaAvailable() && JUDGEMENTS.some((list) => readCache(list) === undefined)) {
    askInPassing(JUDGEMENTS, () => known.resolve());
  } else {
    known.resolve();
  }
  return known;
}
