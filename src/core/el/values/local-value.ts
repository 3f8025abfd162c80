import { level } from '../../base';
import { notifyErrorHandlers } from '../../events/error-handlers';
import { noValue } from '../no-value';
import { NULL_VALUE } from '../null-value';
import { parse } from '../parser';
import { getContextFreeExpression } from '../terms';
import { logFine } from './fine-log';
import { hasAnswer, isAnswered, readWithAnswers } from './kept-answers';

/** The value of an expression as far as the cache can tell; undefined when a part of it is missing. */
export function readCache(expression: string): unknown {
  try {
    return parse(expression).evaluate(qiv.vq.internal.context);
  } catch (error) {
    return noValue(error);
  }
}

/** The cached value. What is missing is noted for the get-value batch, when one is open. */
export function getLocalValue(expression: string): unknown {
  const value = readCache(expression);
  if (value !== undefined) {
    return value;
  }
  logFine('qiv.vq.api', 'getLocalValue', () => `unable to resolve '${expression}' locally.`);
  const batch = qiv.vq.internal.el.getValueBatch;
  if (!batch) {
    return undefined;
  }
  const answer = readWithAnswers(expression);
  return answer === undefined ? addMissingTerms(expression, batch) : answer;
}

/** Null when only the page itself could know all that is missing. */
function addMissingTerms(expression: string, batch: string[]): unknown {
  try {
    const terms = parse(getContextFreeExpression(expression)).listReadTerms();
    const missing = terms.filter((term) => readCache(`#{${term}}`) === undefined);
    const askable = missing.filter((term) => !isOfPage(term));
    if (askable.length < missing.length && askable.every((term) => hasAnswer(`#{${term}}`))) {
      return NULL_VALUE;
    }
    for (const term of askable) {
      if (!isAnswered(term)) {
        batch.push(`#{${term}}`);
        const message = () => `we currently do not have term: #{${term}} cached, adding to the batch.`;
        logFine('qiv.vq.api', 'getLocalValue', message, level.FINER);
      }
    }
    return undefined;
  } catch (error) {
    notifyErrorHandlers(expression, error);
    return error;
  }
}

/** Whether the term is in a row of a plain list, or calls a function that a script has set. */
function isOfPage(term: string): boolean {
  const [name] = /^[^([]+(?=\()/.exec(term) ?? [];
  return (
    qiv.vq.internal.context.getVariableMapper().isOfPlainRow(term) ||
    (name !== undefined && typeof readCache(`#{${name}}`) === 'function')
  );
}
