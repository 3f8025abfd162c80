import './publish';

export { flushBatchRequest, startBatchRequest } from './channel/batch';
export { isDefinedBean } from './channel/bean-definitions';
export type { JavaMethodRequest } from './channel/invoke-method';
export { namesOf, spellTarget } from './el/names';
export { isNull, known, NULL_VALUE, type Null } from './el/null-value';
export { parse } from './el/parser';
export { PartialRecord } from './el/partial-record';
export { quoteKey } from './el/quoted-text';
export { findRowKey, quoteRowKeys } from './el/row-path';
export { findRowTerm, type RowTerm, writeRowTerm } from './el/row-term';
export { openCollection } from './el/rows/open-collection';
export { type CollectionModel, getRow, TreeNode } from './el/rows/tree-node';
export { TreeNodeIterator } from './el/rows/tree-node-iterator';
export { commonSpelling, findMovingIndex, spellStep } from './el/spelling';
export { getContextFreeExpression, getTerms, tokenSubsitution } from './el/terms';
export { askAgain, type Refusal } from './el/values/ask-again';
export * from './el/values/binding-context';
export type { Failure, NameValuePair, Success } from './el/values/callbacks';
export { getValue } from './el/values/get-value';
export {
  askInPassing,
  findRefused,
  flushGetValueBatchRequest,
  readAgain,
  startGetValueBatchRequest,
} from './el/values/get-value-batch';
export { forgetAllAnswers } from './el/values/kept-answers';
export { askWhenBack, isOutOfReach, lendBindings, watchPath } from './el/values/lent-bindings';
export { getLocalValue, readCache } from './el/values/local-value';
export * from './el/values/method-calls';
export { isJavaAvailable } from './el/values/model';
export { readAt } from './el/values/model-values';
export { flushAndAsk, getPresentValue } from './el/values/present-value';
export { watchMethods } from './el/values/question';
export { wasRefused } from './el/values/refusals';
export { setLocalValue } from './el/values/set-local-value';
export { setValue } from './el/values/set-value';
export * from './el/values/variables';
export { processDataChangeEvent } from './events/data-change-event';
export { describeError, describeSource, messageOf } from './events/describe';
export { addErrorHandler, notifyErrorHandlers, removeErrorHandler } from './events/error-handlers';
export { addDataChangeListeners, removeDataChangeListeners } from './events/listeners';
export {
  addBatchDataChangeListener,
  type CollectionChange,
  type CollectionChangeDetails,
  notifyDataChangeListeners,
  removeBatchDataChangeListener,
} from './events/notification';
export { removeCacheVariable } from './events/purge-cache';
export * as perf from './perf/timing';
export { parseDate } from './util/date-parser';
export * from './util/exceptions';
export * from './util/markers';
export * from './util/shown-date';
export { stringify } from './util/stringify';
export { isException, isType } from './util/type-tests';
