import { listReads, type Names, namesOf } from '../names';
import { keyOf } from '../spelling';
import { forgetAnswers } from './kept-answers';
import { forgetVainQuestions } from './vain-questions';

/** What the model has been asked and hasn't answered yet, in the order of asking. */
const awaited = new Set<Question>();
let count = 0;

/** As if asked when a method last began to run. Without events, what it hasn't heard of since may be wrong. */
let lastMethod: Question | undefined;

/** So many changes are remembered for it: on a page that stays all day they would add up. */
const MOST_CHANGES = 1000;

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
    return this.changes.size > 0 && listReads(expression).some((names) => this.hasChanged(names));
  }

  hasManyChanges(): boolean {
    return this.changes.size > MOST_CHANGES;
  }

  /** The parts of the value that have changed. */
  findChangesIn(names: Names): Names[] {
    const key = keyOf(names);
    return [...this.changes].filter(([part]) => part !== key && part.startsWith(key)).map(([, part]) => part);
  }
}

/**
 * Tells the open questions, and the answers that are kept, that the cache knows better now. What has come with the answer
 * to a question is news for older ones only, and for answers that are kept only where the cache `hasPlace` for it. Names are
 * missing while an index isn't known.
 */
export function noteChange(names: Names | undefined, source?: Question, hasPlace = true): void {
  if (!names) {
    return;
  }
  if (hasPlace) {
    forgetAnswers(names);
  }
  // Row variables are set all the time.
  if (!source && names.length > 1) {
    forgetVainQuestions();
  }
  for (const question of awaited) {
    if (question.isOlderThan(source)) {
      question.addChange(names);
    }
  }
  // After a step of a flow the page has its `bindings` back as they were.
  const isContext = names.length === 1 && names[0] === 'bindings';
  if (!isContext && lastMethod?.isOlderThan(source)) {
    lastMethod.addChange(names);
    if (lastMethod.hasManyChanges()) {
      noteMethod();
    }
  }
}

/** To be called when a method is to run: it may change anything. */
export function noteMethod(): void {
  lastMethod = new Question();
  lastMethod.end();
}

/** Whether the cache has learnt what the term gives since a method last ran. */
export function isPresent(term: string): boolean {
  const names = namesOf(`#{${term}}`);
  return !lastMethod || (names !== undefined && lastMethod.hasChanged(names));
}

/** Whether a method has run since this was called, and the model has told the term anew after that. */
export function watchMethods(): (term: string) => boolean {
  const former = lastMethod;
  return (term) => lastMethod !== former && isPresent(term);
}
