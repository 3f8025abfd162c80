import { level, logInfoResource } from '../../base';
import { nvpEatErrors, nvpSimulatedErrors } from '../../events/reply-errors';
import { startCall } from '../../perf/timing';
import { ELException } from '../../util/exceptions';
import { parse } from '../parser';
import { getTerms } from '../terms';
import { ask } from './ask';
import { cacheReply } from './cache-result';
import {
  callEach,
  type Failure,
  type Failures,
  type NameValuePair,
  type OneOrMore,
  type Success,
  toList,
} from './callbacks';
import { logFine } from './fine-log';
import { readCache } from './local-value';
import { invokeModel } from './model';
import { Question } from './question';

const LABEL = 'qiv.vq.api.getValue';

/** Reads from the cache, and from the Java side when it lacks one of the values. */
export function getValue(
  expressions: OneOrMore<string>,
  success: Success<NameValuePair[]>,
  failure?: Failures,
  eatErrors?: boolean | null,
): void;
/** Takes one step of a path. */
export function getValue(base: unknown, property: string | number): unknown;
export function getValue(...args: unknown[]): unknown {
  if (args.length < 2 || args.length > 4) {
    throw new ELException('Wrong number of arguments');
  }
  const [first, second, failure, eatErrors] = args;
  if (typeof second === 'function') {
    const failures = toList(failure as Failures);
    readAll(
      toList(first as OneOrMore<string>),
      second as Success<NameValuePair[]>,
      failures,
      eatErrors === true,
    );
    return undefined;
  }
  try {
    const context = qiv.vq.internal.context;
    return context.getELResolver().getValue(context, first, String(second));
  } catch (error) {
    logInfoResource('QIVInfoBundle', level.SEVERE, LABEL, 'MSG_EXCEPTION_RESOLVING', error, second);
    return undefined;
  }
}

function readAll(
  expressions: string[],
  success: Success<NameValuePair[]>,
  failures: Failure[],
  eatErrors: boolean,
): void {
  if (!readLocally(expressions, success)) {
    askModel(expressions, success, failures, new Question(), eatErrors ? nvpEatErrors : nvpSimulatedErrors);
  }
}

/** Hands on the values when the cache has them all. */
export function readLocally(expressions: string[], success: Success<NameValuePair[]>): boolean {
  const pairs = readPairs(expressions);
  if (pairs) {
    logFine('qiv.vq.api', 'getValue', () => `qivvq- did not call the server for ${expressions.join(', ')}`);
    callEach([success], [expressions, pairs], (index, error) =>
      logInfoResource('QIVInfoBundle', level.SEVERE, LABEL, 'MSG_GETVALUE_SUCCESS_CB_ERROR', index, error),
    );
  }
  return pairs !== undefined;
}

/** Asks the Java side. The answer is in the cache, as far as it isn't outdated, before anybody hears of it. */
export function askModel(
  expressions: string[],
  success: Success<NameValuePair[]>,
  failures: Failure[],
  question: Question,
  scan: Success = nvpSimulatedErrors,
): void {
  try {
    const names = [...expressions, ...listTermNames(expressions)];
    logFine('qiv.vq.api', 'getValue', () => `qivvq- needs to call the server for ${names.join(', ')}`);
    const cache: Success = (_request, reply) => cacheReply(reply, question);
    const stopTiming = startCall(LABEL);
    ask(
      question,
      (...callbacks) => invokeModel('getValue', [names], ...callbacks),
      [scan, stopTiming, cache, success as Success],
      [stopTiming, ...failures],
    );
  } catch (error) {
    question.end();
    const list = expressions.join(', ');
    logInfoResource('QIVInfoBundle', level.SEVERE, LABEL, 'MSG_EXCEPTION_RESOLVING', error, list);
    callEach(failures, [expressions, error], (index, reason) =>
      logInfoResource('QIVInfoBundle', level.SEVERE, LABEL, 'MSG_GETVALUE_FAILED_CB_ERROR', index, reason),
    );
  }
}

/** All values from the cache, or nothing when one is missing. */
function readPairs(expressions: readonly string[]): NameValuePair[] | undefined {
  const pairs: NameValuePair[] = [];
  for (const name of expressions) {
    const value = readCache(name);
    if (value === undefined) {
      return undefined;
    }
    pairs.push({ name, value });
  }
  return pairs;
}

/** The terms of each expression as expressions of their own: their values can be cached. */
function listTermNames(expressions: readonly string[]): string[] {
  const terms = expressions.flatMap((expression) => parse(expression).listReadTerms());
  return terms.map((term) => `#{${qiv.vq.internal.context.uncompressReference(term)}}`);
}

export function getListOfTerms(expressions: OneOrMore<string> | null | undefined): string[] {
  return toList(expressions).flatMap(getTerms);
}
