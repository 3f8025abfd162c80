import { messageOf } from '../util/error-message';

/**
 * Work that may wait for the model: `yield* answerOf(...)` gives the answer or throws. Unlike a promise it
 * goes on at once when the answer is there, so that whoever starts the work can still be told of an error.
 */
export type Work<T> = Generator<Question, T, unknown>;

type Question = (success: (answer: unknown) => void, failure: (error: unknown) => void) => void;
type Answer = { value: unknown } | { error: unknown };

/** A failure that the caller's failure callback is told of. All other errors are raised while that is possible. */
export class RoutingFailure extends Error {}

export function* answerOf<T>(
  ask: (success: (answer: T) => void, failure: (error: unknown) => void) => void,
): Work<T> {
  return (yield ask) as T;
}

/** What settles each question that waits now with a failure. */
const unanswered = new Set<(error: unknown) => void>();
let rounds = 0;

/** For whoever waits no longer: all work goes on as if the model had refused, and ends. */
export function giveUp(): void {
  rounds++;
  for (const fail of [...unanswered]) {
    fail(new RoutingFailure('there was no answer'));
  }
}

/** Tells, when an answer has come, whether anybody still waits for it. */
export function watchWaiting(): () => boolean {
  const round = rounds;
  return () => round === rounds;
}

/** Runs the work to its end and then calls one of the callbacks, once. */
export function run<T>(
  work: Work<T>,
  success: (result: T) => void,
  failure: (message: string) => void,
): void {
  let hasReturned = false;

  const goOn = (answer: Answer | null) => {
    let step: IteratorResult<Question, T>;
    try {
      do {
        step = answer && 'error' in answer ? work.throw(asFailure(answer.error)) : work.next(answer?.value);
        answer = step.done ? null : take(step.value, goOn);
      } while (answer);
    } catch (error) {
      if (!hasReturned && !(error instanceof RoutingFailure)) {
        throw error;
      }
      failure(messageOf(error));
      return;
    }
    if (step.done) {
      success(step.value);
    }
  };

  try {
    goOn(null);
  } finally {
    hasReturned = true;
  }
}

/** Asks, and gives the answer when it comes within the call; `later` gets one that comes afterwards. */
function take(question: Question, later: (answer: Answer) => void): Answer | null {
  let first = null as Answer | null;
  let isWaiting = false;
  const settle = (answer: Answer) => {
    // A write that fails in the web view is reported again with the Java side's answer.
    if (first) {
      return;
    }
    first = answer;
    unanswered.delete(fail);
    if (isWaiting) {
      later(answer);
    }
  };
  const fail = (error: unknown) => settle({ error });
  try {
    question((value) => settle({ value }), fail);
  } catch (error) {
    fail(error);
  }
  isWaiting = true;
  if (!first) {
    unanswered.add(fail);
  }
  return first;
}

function asFailure(error: unknown): RoutingFailure {
  return error instanceof RoutingFailure ? error : new RoutingFailure(messageOf(error));
}
