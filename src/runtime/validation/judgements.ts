import { isJavaAvailable, removeCacheVariable } from '../../core';

export const validationsUnsetListEl = '#{validationScope.unsetList}';
export const validationsValidListEl = '#{validationScope.validList}';
export const validationsInvalidListExpr = 'validationScope.invalidList';
export const validationsInvalidListEl = `#{${validationsInvalidListExpr}}`;

/** The model judges what it is sent, but tells of that only after its answer. Who needs to know by then has to ask. */
export function forgetJudgements(): void {
  if (isJavaAvailable()) {
    removeCacheVariable(validationsUnsetListEl);
    removeCacheVariable(validationsInvalidListEl);
  }
}
