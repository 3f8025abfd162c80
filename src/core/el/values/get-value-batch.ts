import { warnOnce } from '../../base';
import { notifyDataChangeListeners } from '../../events/notification';
import { nvpEatErrors, nvpSimulatedErrors } from '../../events/reply-errors';
import { ELException, IllegalStateException } from '../../util/exceptions';
import { DEFERRED_PROPERTY } from '../../util/markers';
import { removeDuplicates } from '../../util/remove-duplicates';
import { NULL_VALUE } from '../null-value';
import { parse } from '../parser';
import { getContextFreeExpression } from '../terms';
import { ask } from './ask';
import { askAgain } from './ask-again';
import { cacheReply, hasFailed } from './cache-result';
import { type Failure, type NameValuePair, type Success, toPairs } from './callbacks';
import { askModel, getListOfTerms, readLocally } from './get-value';
import { dropReadAnswers, FAILED, hasAnswer, isRefused, keepAnswer } from './kept-answers';
import { askWhenBack, isOutOfReach, watchPath } from './lent-bindings';
import { readCache } from './local-value';
import { invokeModel, isJavaAvailable } from './model';
import { Question } from './question';
import { isCacheable } from './set-local-value';
import { isAskedInVain } from './vain-questions';

/** From here on local reads note what the cache lacks. */
export function startGetValueBatchRequest(): void {
  if (qiv.vq.internal.el.getValueBatch) {
    throw new ELException('GetValueBatchRequest already started');
  }
  qiv.vq.internal.el.getValueBatch = [];
}

/** Asks for all that was missing in one request. Its outcome is announced as a change of those terms. */
export function flushGetValueBatchRequest(): void {
  const batch = qiv.vq.internal.el.getValueBatch;
  if (!batch) {
    throw new IllegalStateException('No get value batch started.');
  }
  dropReadAnswers();
  try {
    const missing = removeDuplicates([...batch]);
    // Some may have come into the cache by now.
    if (missing.length > 0 && !readLocally(missing, () => announce(missing))) {
      (isJavaAvailable() ? askOrWait : goWithout)(missing);
    }
  } finally {
    qiv.vq.internal.el.getValueBatch = undefined;
  }
}

/** Nobody else has a value for what the feature's own file lacks. */
function goWithout(expressions: string[]): void {
  for (const expression of expressions) {
    warnOnce('zux', 'model', `There is no ${expression}: neither the model.jso nor a script has set it.`);
    keepAnswer(expression, NULL_VALUE, true);
  }
  announce(expressions);
}

/** What no answer has helped with counts as unanswered for now, and the page goes on without it. */
function askOrWait(missing: string[]): void {
  const inVain = new Set(missing.filter(isAskedInVain));
  const others = missing.filter((expression) => !inVain.has(expression));
  if (others.length > 0) {
    askAndAnnounce(others);
  }
  if (inVain.size > 0) {
    const expressions = [...inVain];
    for (const expression of expressions) {
      keepAnswer(expression, undefined, true);
    }
    announce(expressions);
    askLater(expressions);
  }
}

/** For what still lacks a value by then, on the same page. */
function askLater(expressions: string[]): void {
  const isSamePage = watchPath('bindings');
  askAgain(expressions.join(), () => {
    const missing = isSamePage()
      ? expressions.filter((expression) => !hasAnswer(expression) && readCache(expression) === undefined)
      : [];
    if (missing.length > 0) {
      askAndAnnounce(missing);
    }
  });
}

/**
 * Asks the model for a value that the cache may have wrong, and tells the page what it says. When it can't say, there is
 * no value.
 */
export function readAgain(expression: string, isQuiet = false): void {
  const name = getContextFreeExpression(expression);
  const scan = isQuiet ? nvpEatErrors : nvpSimulatedErrors;
  askAndAnnounce([name], (error) => [{ name, value: error, '.exception': true }], scan);
}

/** Asks for values that the model may not have. Nobody but the caller hears of them, or that there are none. */
export function askInPassing(
  expressions: string[],
  hear: (values: ReadonlyMap<string, unknown>) => void,
): void {
  const question = new Question();
  const finish = (_request: unknown, reply: unknown) => {
    const pairs = toPairs(reply);
    cacheReply(pairs, question);
    keepAnswers(expressions, question, pairs);
    hear(new Map(pairs.filter((pair) => !hasFailed(pair)).map(({ name, value }) => [name, value])));
  };
  const send = (...callbacks: [Success[], Failure[]]) => invokeModel('getValue', [expressions], ...callbacks);
  ask(question, send, [nvpEatErrors, finish], [() => hear(new Map())]);
}

/** The expression for whoever doesn't know the row variables, when the model has refused its value. */
export function findRefused(expression: string): string | undefined {
  const name = getContextFreeExpression(expression);
  return isRefused(name) ? name : undefined;
}

function askAndAnnounce(
  expressions: string[],
  toReply: (error: unknown) => NameValuePair[] = () => [],
  scan?: Success,
): void {
  const outOfReach = expressions.filter(isOutOfReach);
  if (outOfReach.length > 0) {
    askWhenBack(() => askAndAnnounce(outOfReach, toReply, scan));
    const others = expressions.filter((expression) => !outOfReach.includes(expression));
    if (others.length > 0) {
      askAndAnnounce(others, toReply, scan);
    }
    return;
  }
  const question = new Question();
  const finish = (request: unknown, reply: unknown) => {
    if (!(reply as { [DEFERRED_PROPERTY]?: boolean } | null)?.[DEFERRED_PROPERTY]) {
      keepAnswers(expressions, question, reply);
    }
    announce(expressions, request);
  };
  const fail = (request: unknown, error: unknown) => {
    const reply = toReply(error);
    cacheReply(reply, question);
    finish(request, reply);
    if (reply.length === 0) {
      askLater(expressions);
    }
  };
  askModel(expressions, finish, [fail], question, scan);
}

/** What the cache still lacks would be asked for again and again. That is right only if the answer came too late. */
function keepAnswers(expressions: readonly string[], question: Question, reply: unknown): void {
  const answers = new Map(toPairs(reply).map((pair) => [pair.name, pair]));
  for (const expression of expressions) {
    if (readCache(expression) === undefined && !question.isOutdated(expression)) {
      const pair = answers.get(expression);
      const value = pair && (hasFailed(pair) ? FAILED : (pair.value ?? null));
      const isLasting = !pair || value === FAILED || (parse(expression).isPath() && isCacheable(pair));
      keepAnswer(expression, value, isLasting);
    }
  }
}

/** Names the terms that were sent; without a request the cache had them by now. */
function announce(expressions: readonly string[], request?: unknown): void {
  const names = (request as { params?: string[][] } | undefined)?.params?.[0] ?? expressions;
  notifyDataChangeListeners(getListOfTerms(names));
}
