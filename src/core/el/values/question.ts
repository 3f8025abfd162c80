import { parse } from '../parser';
import { splitPath } from '../split-path';
import { forgetAnswers } from './kept-answers';

/** The names that lead to a value, from the variable on. */
export type Names = readonly string[];

/** What the model has been asked and hasn't answered yet, in the order of asking. */
const awaited = new Set<Question>();
let count = 0;

/**
 * Made when the model is asked for something. An answer tells how things stood then; the question knows what has
 * changed since.
 */
export class Question {
  private readonly number = count++;
  private readonly changes = new Map<string, Names>();

  constructor() {
    awaited.add(this);
  }

  /** To be called with the answer: until then it remembers all changes. */
  end(): void {
    awaited.delete(this);
  }

  /** Nobody waits for the answer any more. When it comes it is too old for anything. */
  withdraw(): void {
    this.addChange([]);
    this.end();
  }

  addChange(names: Names): void {
    this.changes.set(keyOf(names), names);
  }

  isOlderThan(other: Question | undefined): boolean {
    return !other || this.number < other.number;
  }

  /** Whether its answer can be taken as it is: nothing has changed, and nobody waits for an older one. */
  isUndisputed(): boolean {
    const [oldest] = awaited;
    return this.changes.size === 0 && !oldest?.isOlderThan(this);
  }

  /** Whether the value, or what it stands in, has changed. */
  hasChanged(names: Names): boolean {
    const key = keyOf(names);
    return [...this.changes.keys()].some((changed) => key.startsWith(changed));
  }

  /** Whether the answer to an expression is too old. One with an index may belong to another place by now. */
  isOutdated(expression: string): boolean {
    return (
      this.changes.size > 0 &&
      parse(expression)
        .dependencies()
        .some((term) => this.isTermOutdated(term))
    );
  }

  private isTermOutdated(term: string): boolean {
    try {
      return this.hasChanged(namesOf(term));
    } catch {
      // Its index isn't known, which is a term of its own.
      return false;
    }
  }

  /** The parts of the value that have changed. */
  findChangesIn(names: Names): Names[] {
    const key = keyOf(names);
    return [...this.changes].filter(([part]) => part !== key && part.startsWith(key)).map(([, part]) => part);
  }
}

/** Begins like the key of all that the value stands in. */
function keyOf(names: Names): string {
  return names.map((name) => `${name}\n`).join('');
}

/** The path that an expression consists of, as the model knows it. */
export function termOf(expression: string): string {
  return parse(expression).toContextFreeExpression().slice(2, -1);
}

export function namesOf(term: string): Names {
  const { context } = qiv.vq.internal;
  return splitPath(context, context.uncompressReference(term));
}

/**
 * Tells the open questions, and the answers that are kept, that the cache knows better now. What has come with the answer
 * to a question is news for older ones only.
 */
export function noteChange(term: string, source?: Question): void {
  forgetAnswers(term);
  const [oldest] = awaited;
  if (oldest?.isOlderThan(source)) {
    const names = namesOf(term);
    for (const question of awaited) {
      if (question.isOlderThan(source)) {
        question.addChange(names);
      }
    }
  }
}
