import { askInPassing, isJavaAvailable, readCache, removeCacheVariable } from '../../core';
import { Deferred, type Result, resultOf } from '../../platform/dom';

export const validationsUnsetListEl = '#{validationScope.unsetList}';
export const validationsValidListEl = '#{validationScope.validList}';
export const validationsInvalidListExpr = 'validationScope.invalidList';
export const validationsInvalidListEl = `#{${validationsInvalidListExpr}}`;

const LISTS = [validationsUnsetListEl, validationsInvalidListEl];

/** The answer that is under way. */
let answer: Result | null = null;

/** The model judges what it is sent, but tells of that only when it is asked. */
export function forgetJudgements(): void {
  if (isJavaAvailable()) {
    LISTS.forEach(removeCacheVariable);
  }
}

/** Asked for right behind a value, they come with the answer to that. */
export function askForJudgements(): void {
  if (isJavaAvailable()) {
    const asked = new Deferred();
    answer = asked;
    askInPassing(LISTS, () => {
      asked.resolve();
      answer = answer === asked ? null : answer;
    });
  }
}

/** When the page knows them. */
export function whenJudged(): Result {
  if (!answer && LISTS.some((list) => readCache(list) === undefined)) {
    askForJudgements();
  }
  return answer ?? resultOf(undefined);
}
