import { flushBatchRequest } from '../../channel/batch';
import { notifyDataChangeListeners } from '../../events/notification';
import { arraySimulatedErrors, nvpEatErrors } from '../../events/reply-errors';
import { ask } from './ask';
import { cacheReply, hasFailed } from './cache-result';
import { type Failure, type NameValuePair, type Success, toList, toPairs } from './callbacks';
import { getListOfTerms, getValue } from './get-value';
import { isOutOfReach } from './lent-bindings';
import { readCache } from './local-value';
import { invokeModel, isJavaAvailable } from './model';
import { isOwnValue } from './own-values';
import { isPresent, Question } from './question';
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
 * Sends the open batch. It ends with the question what the model holds there by then: whoever decides by these values next
 * needn't ask. The caller gets the other replies, and what to call when the page is to know. Once the signal comes nobody
 * waits for that any more.
 */
export function flushAndAsk(
  expressions: string[],
  signal: AbortSignal,
  success: (replies: unknown[], takeAnswer: () => void) => void,
  failure: () => void,
): void {
  const { length } = qiv.vq.internal.batchRequest ?? [];
  const terms = length > 0 && isJavaAvailable() ? listAskable(expressions) : [];
  let question: Question | undefined;
  if (terms.length > 0) {
    invokeModel('getValue', [toNames(terms)]);
    question = new Question();
    signal.addEventListener('abort', () => question?.withdraw());
  }
  const finish = (request?: unknown, answer?: unknown) => {
    question?.end();
    const replies = toList(answer);
    const present = replies.splice(length);
    arraySimulatedErrors(request, replies);
    success(replies, () => question && takePresent(readTerms(terms), present[0], question));
  };
  flushBatchRequest(false, finish, failure, true);
}

/** What scripts have put on the page the model doesn't know. */
function listAskable(expressions: string[]): string[] {
  const terms = getListOfTerms(expressions).filter((term) => !(isOwnValue(term) || isOutOfReach(term)));
  return [...new Set(terms)];
}

const toNames = (terms: string[]) => terms.map((term) => `#{${term}}`);
const readTerms = (terms: string[]) => new Map(terms.map((term) => [term, readCache(`#{${term}}`)]));

function takePresent(former: ReadonlyMap<string, unknown>, reply: unknown, question: Question): void {
  const pairs = toPairs(reply);
  cacheReply(
    pairs.filter((pair) => !hasFailed(pair)),
    question,
  );
  for (const { name } of pairs.filter(hasFailed)) {
    noteRefusal(name);
  }
  const changed = [...former].filter(([term, value]) => readCache(`#{${term}}`) !== value);
  notifyDataChangeListeners(changed.map(([term]) => term));
}
