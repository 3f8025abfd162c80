import { level } from '../../base';
import { notifyErrorHandlers } from '../../events/error-handlers';
import { parse } from '../parser';
import { logFine } from './fine-log';
import { isRefused, readWithAnswers } from './kept-answers';

/** The value of an expression as far as the cache can tell; undefined when a part of it is missing. */
export function readCache(expression: string): unknown {
  try {
    return parse(expression).evaluate(qiv.vq.internal.context);
  } catch {
    return undefined;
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
  return batch && (readWithAnswers(expression) ?? addMissingTerms(expression, batch));
}

function addMissingTerms(expression: string, batch: string[]): unknown {
  try {
    for (const term of parse(parse(expression).toContextFreeExpression()).dependencies()) {
      const text = `#{${term}}`;
      if (readCache(text) === undefined && !isRefused(term)) {
        batch.push(text);
        const message = () => `we currently do not have term: ${text} cached, adding to the batch.`;
        logFine('qiv.vq.api', 'getLocalValue', message, level.FINER);
      }
    }
    return undefined;
  } catch (error) {
    notifyErrorHandlers(expression, error);
    return error;
  }
}
