import { evaluateTokens } from '../evaluation';
import { listReads, type Names } from '../names';
import { noValue } from '../no-value';
import { parse } from '../parser';
import { commonSpelling, keyOf } from '../spelling';
import { isTerm } from '../string-form';
import { constantToken, type Token } from '../token';
import { forgetVainQuestions } from './vain-questions';

/** In the place of a value that can't be read. */
export const FAILED = Symbol('failed');

interface KeptAnswer {
  /** Undefined when there was no answer to the request: what shows the value isn't drawn. */
  value: unknown;
  /** Whether it holds until the term changes; others serve one pass over the page. */
  isLasting: boolean;
  isRead: boolean;
  /** The keys of what it hangs on. */
  reads: string[];
}

/**
 * Answers that the cache can't hold: failures, nulls for which it has no place, results of calls, transient values. The
 * pass that their arrival starts reads them here; without them it would miss them and ask again, for ever.
 */
const answers = new Map<string, KeptAnswer>();

function spell(expression: string): string {
  return commonSpelling(parse(expression).toString());
}

export function keepAnswer(expression: string, value: unknown, isLasting: boolean): void {
  answers.set(spell(expression), {
    value,
    isLasting,
    isRead: false,
    reads: listReads(expression).map(keyOf),
  });
}

/** Whether it makes no sense to ask for the term before it changes. */
export function isAnswered(term: string): boolean {
  return answers.size > 0 && answers.get(commonSpelling(term))?.isLasting === true;
}

/** Whether the model has refused to tell the value. */
export function isRefused(expression: string): boolean {
  return answers.get(spell(expression))?.value === FAILED;
}

/** Whether the model has said something of the expression, which the cache can't hold. */
export function hasAnswer(expression: string): boolean {
  return answers.get(spell(expression))?.value !== undefined;
}

/** Ends the pass in which the answers were read. */
export function dropReadAnswers(): void {
  for (const [term, answer] of answers) {
    if (answer.isRead && !answer.isLasting) {
      answers.delete(term);
    }
  }
}

/** Forgets what a change may have made wrong, or possible. */
export function forgetAnswers(changed: Names): void {
  if (answers.size === 0) {
    return;
  }
  const changedKey = keyOf(changed);
  for (const [term, { reads }] of answers) {
    if (reads.some((key) => key.startsWith(changedKey))) {
      answers.delete(term);
    }
  }
}

/** For another page. */
export function forgetAllAnswers(): void {
  answers.clear();
  forgetVainQuestions();
}

/**
 * The value of an expression with the kept answers in place of the terms that they belong to. One failure makes it null
 * as a whole: whatever else it says, it wouldn't be known to be so.
 */
export function readWithAnswers(expression: string): unknown {
  if (answers.size === 0) {
    return undefined;
  }
  try {
    const parsed = parse(expression);
    const { texts, starts } = parsed.writeContextFree();
    const tokens: Token[] = [];
    for (let position = parsed.tokens.length - 1; position >= 0; position--) {
      const token = parsed.tokens[position];
      const answer = isTerm(token) ? answers.get(commonSpelling(texts[position])) : undefined;
      if (answer) {
        answer.isRead = true;
        position = starts[position];
        if (answer.value === undefined) {
          return undefined;
        }
        if (answer.value === FAILED) {
          return null;
        }
      }
      tokens.unshift(answer ? constantToken(answer.value) : token);
    }
    return evaluateTokens(tokens, qiv.vq.internal.context);
  } catch (error) {
    return noValue(error);
  }
}
