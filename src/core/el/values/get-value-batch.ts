import { notifyDataChangeListeners } from '../../events/notification';
import { ELException, IllegalStateException } from '../../util/exceptions';
import { DEFERRED_PROPERTY } from '../../util/markers';
import { removeDuplicates } from '../../util/remove-duplicates';
import type { NameValuePair } from './callbacks';
import { getListOfTerms, getValue } from './get-value';
import { dropReadAnswers, keepAnswer, refuseTerm } from './kept-answers';
import { readCache } from './local-value';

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
    if (batch.length > 0) {
      request(removeDuplicates([...batch]));
    }
  } finally {
    qiv.vq.internal.el.getValueBatch = undefined;
  }
}

function request(expressions: string[]): void {
  getValue(
    expressions,
    (source, reply) => {
      keepUncachedAnswers(expressions, reply);
      announce(expressions, source);
    },
    (source) => {
      expressions.forEach(refuseTerm);
      announce(expressions, source);
    },
  );
}

/** What the cache still lacks after a reply would be asked for again and again. */
function keepUncachedAnswers(
  expressions: readonly string[],
  reply: NameValuePair[] | { [DEFERRED_PROPERTY]?: boolean },
): void {
  if (!Array.isArray(reply) && reply[DEFERRED_PROPERTY]) {
    return;
  }
  const answers = new Map((Array.isArray(reply) ? reply : []).map(({ name, value }) => [name, value]));
  for (const expression of expressions) {
    if (readCache(expression) === undefined) {
      if (answers.has(expression)) {
        keepAnswer(expression, answers.get(expression) ?? null);
      } else {
        refuseTerm(expression);
      }
    }
  }
}

/** Names the terms that were sent; without a request the cache had them by now. */
function announce(expressions: readonly string[], request: unknown): void {
  const names = (request as { params?: string[][] }).params?.[0] ?? expressions;
  notifyDataChangeListeners(getListOfTerms(names));
}
