import type { Failure } from '../util/el-util';
import { messageOf } from '../util/error-message';

/**
 * Work that may wait for the model: `yield* answerOf(...)` gives the answer or throws. Unlike a promise it
 * goes on at once when the answer is there, so that whoever starts the work can still be told of an error.
 */
export type Work<T> = Generator<Question, T, unknown>;

/** Calls back as the model does: with the request, and then with what has come of it. */
type Question<T = unknown> = (success: (request?: unknown, answer?: T) => void, failure: Failure) => void;
type Answer = { value: unknown } | { error: unknown };

/** A failure that the caller's failure callback is told of. All other errors are raised while that is possible. */
export class RoutingFailure extends Error {}

export function* answerOf<T>(ask: Question<T>): Work<T> {
  return (yield ask as Question) as T;
}

let wait = new AbortController();

/** Aborted once nobody waits any more for what is asked now. */
export function getWait(): AbortSignal {
  return wait.signal;
}

/** For whoever waits no longer: all work goes on as if the model had refused, and ends. */
export function giveUp(): void {
  const given = wait;
  wait = new AbortController();
  given.abort();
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
  const settled = new AbortController();
  const settle = (answer: Answer) => {
    // A write that fails in the web view is reported again with the Java side's answer.
    if (first) {
      return;
    }
    first = answer;
    settled.abort();
    if (isWaiting) {
      later(answer);
    }
  };
  const fail: Failure = (_request, error) => settle({ error });
  try {
    question((_request, value) => settle({ value }), fail);
  } catch (error) {
    fail(null, error);
  }
  isWaiting = true;
  const { signal } = settled;
  wait.signal.addEventListener('abort', () => fail(null, new RoutingFailure('there was no answer')), {
    signal,
  });
  return first;
}

function asFailure(error: unknown): RoutingFailure {
  return error instanceof RoutingFailure ? error : new RoutingFailure(messageOf(error));
}
