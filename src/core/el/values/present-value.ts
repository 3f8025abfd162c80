import { notifyDataChangeListeners } from '../../events/notification';
import { nvpEatErrors } from '../../events/reply-errors';
import { ask } from './ask';
import { cacheReply, hasFailed } from './cache-result';
import type { Failure, NameValuePair, Success } from './callbacks';
import { getListOfTerms, getValue } from './get-value';
import { isOutOfReach } from './lent-bindings';
import { readCache } from './local-value';
import { invokeModel } from './model';
import { isOwnValue } from './own-values';
import { isPresent, Question } from './question';

/**
 * Reads what somebody decides by. The model is also asked for what the cache has from before a method ran: plain beans
 * raise no events. What the model can't tell stays as it is, since the page alone may know it.
 */
export function getPresentValue(
  expressions: string[],
  success: Success<NameValuePair[]>,
  failure: Failure,
): void {
  const read = () => getValue(expressions, success, failure);
  const former = new Map(
    getListOfTerms(expressions)
      .filter((term) => !(isPresent(term) || isOwnValue(term) || isOutOfReach(term)))
      .map((term) => [term, readCache(`#{${term}}`)]),
  );
  if (former.size === 0 || expressions.some((expression) => readCache(expression) === undefined)) {
    read();
    return;
  }
  const question = new Question();
  const cache = (_request: unknown, reply: unknown) => {
    const pairs: NameValuePair[] = Array.isArray(reply) ? reply : [];
    cacheReply(
      pairs.filter((pair) => !hasFailed(pair)),
      question,
    );
    const changed = [...former].filter(([term, value]) => readCache(`#{${term}}`) !== value);
    notifyDataChangeListeners(changed.map(([term]) => term));
  };
  const names = [...former.keys()].map((term) => `#{${term}}`);
  const send = (...callbacks: [Success[], Failure[]]) => invokeModel('getValue', [names], ...callbacks);
  ask(question, send, [nvpEatErrors, cache, read], [failure]);
}
