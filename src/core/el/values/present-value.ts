import { notifyDataChangeListeners } from '../../events/notification';
import { nvpEatErrors } from '../../events/reply-errors';
import { ask } from './ask';
import { cacheReply, hasFailed } from './cache-result';
import { type Failure, type NameValuePair, type Success, toPairs } from './callbacks';
import { getListOfTerms, getValue } from './get-value';
import { isOutOfReach } from './lent-bindings';
import { readCache } from './local-value';
import { invokeModel } from './model';
import { isOwnValue } from './own-values';
import { isPresent, noteTold, Question } from './question';
import { noteRefusal } from './refusals';

/**
 * Reads what somebody decides by. The model is also asked for what the cache has from before a method ran: plain beans
 * raise no events. What the model can't tell stays as it is, since the page alone may know it.
 */
export function getPresentValue(
  expressions: string[],
  success: Success<NameValuePair[]>,
  failure: Failure,
  eatErrors = false,
): void {
  const read = () => getValue(expressions, success, failure, eatErrors);
  const former = readTerms(listAskable(expressions).filter((term) => !isPresent(term)));
  if (former.size === 0 || expressions.some((expression) => readCache(expression) === undefined)) {
    read();
    return;
  }
  const question = new Question();
  const cache = (_request: unknown, reply: unknown) => takePresent(former, reply, question);
  const names = toNames([...former.keys()]);
  const send = (...callbacks: [Success[], Failure[]]) => invokeModel('getValue', [names], ...callbacks);
  ask(question, send, [nvpEatErrors, cache, read], [failure]);
}

/**
 * Has the open batch, which goes out now, end with the question what the model holds there by then. To be called with the
 * reply: whoever decides by these values next needn't ask. It answers with the terms that have changed. Once the signal comes
 * nobody waits for the reply any more.
 */
export function askAtEnd(expressions: string[], signal: AbortSignal): (reply: unknown) => string[] {
  const terms = listAskable(expressions);
  if (terms.length === 0) {
    return () => [];
  }
  const former = readTerms(terms);
  invokeModel('getValue', [toNames(terms)]);
  const question = new Question();
  signal.addEventListener('abort', () => question.withdraw());
  return (reply) => {
    question.end();
    noteTold(toPairs(reply), question);
    return takePresent(former, reply, question);
  };
}

/** What scripts have put on the page the model doesn't know. */
function listAskable(expressions: string[]): string[] {
  const terms = getListOfTerms(expressions).filter((term) => !(isOwnValue(term) || isOutOfReach(term)));
  return [...new Set(terms)];
}

const toNames = (terms: string[]) => terms.map((term) => `#{${term}}`);
const readTerms = (terms: string[]) => new Map(terms.map((term) => [term, readCache(`#{${term}}`)]));

function takePresent(former: ReadonlyMap<string, unknown>, reply: unknown, question: Question): string[] {
  const pairs = toPairs(reply);
  cacheReply(
    pairs.filter((pair) => !hasFailed(pair)),
    question,
  );
  for (const { name } of pairs.filter(hasFailed)) {
    noteRefusal(name);
  }
  const changed = [...former].filter(([term, value]) => readCache(`#{${term}}`) !== value);
  const terms = changed.map(([term]) => term);
  notifyDataChangeListeners(terms);
  return terms;
}
