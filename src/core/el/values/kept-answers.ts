import { evaluateTokens } from '../evaluation';
import { parse } from '../parser';
import { commonSpelling } from '../row-path';
import { isTerm } from '../string-form';
import { constantToken, type Token } from '../token';

/**
 * Answers that the cache can't hold: results of calls, transient values. The pass that their arrival starts
 * reads them here; without them it would miss them and ask again, for ever.
 */
const answers = new Map<string, { value: unknown; isRead: boolean }>();

/** Terms that the Java side couldn't give. */
const refused = new Set<string>();

function keyOf(expression: string): string {
  return commonSpelling(parse(expression).toString());
}

export function keepAnswer(expression: string, value: unknown): void {
  answers.set(keyOf(expression), { value, isRead: false });
}

/** Keeps the term from being asked for until it changes. */
export function refuseTerm(expression: string): void {
  refused.add(keyOf(expression));
}

export function isRefused(term: string): boolean {
  return refused.size > 0 && refused.has(commonSpelling(term));
}

/** Ends the pass in which the answers were read. */
export function dropReadAnswers(): void {
  for (const [term, answer] of answers) {
    if (answer.isRead) {
      answers.delete(term);
    }
  }
}

/** Forgets what the change of a term may have made wrong, or possible. */
export function forgetAnswers(changedTerm: string): void {
  const name = commonSpelling(changedTerm);
  for (const terms of [answers, refused]) {
    for (const term of terms.keys()) {
      if (term.includes(name)) {
        terms.delete(term);
      }
    }
  }
}

export function forgetAllAnswers(): void {
  answers.clear();
  refused.clear();
}

/** The value of an expression with the kept answers in place of the terms that they belong to. */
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
      }
      tokens.unshift(answer ? constantToken(answer.value) : token);
    }
    return evaluateTokens(tokens, qiv.vq.internal.context);
  } catch {
    return undefined;
  }
}
