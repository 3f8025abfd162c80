import { messageOf } from '../../core';
import { replyTo, run, type Work } from '../../platform/dom';
import type { Failure, Success } from '../util/el-util';

export type { Work };

/** What the model refuses, or a flow can't do. The caller's failure callback is told of it. */
export class RoutingFailure extends Error {}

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

/** Asks the model, or whatever calls back as it does. */
export function* answerOf<T>(ask: (success: Success<T>, failure: Failure) => void): Work<T> {
  const settled = new AbortController();
  try {
    const answer = yield* replyTo<T>((success, failure) => {
      ask(success, failure);
      const stop = () => failure(null, 'there was no answer');
      wait.signal.addEventListener('abort', stop, { signal: settled.signal });
    });
    // However many steps there are, the user waits for a run that goes on.
    qiv.vq.internal.zux.keepWaiting?.();
    return answer;
  } catch (error) {
    throw error instanceof RoutingFailure ? error : new RoutingFailure(messageOf(error));
  } finally {
    settled.abort();
  }
}

/** Runs the work and then calls one of the callbacks. All other errors are raised while the caller can hear them. */
export function start<T>(
  work: Work<T>,
  success: (result: T) => void,
  failure: (message: string) => void,
): void {
  let hasReturned = false;
  let raised: unknown;
  run(work)
    .done(success)
    .fail((error) => {
      if (hasReturned || error instanceof RoutingFailure) {
        failure(messageOf(error));
      } else {
        raised = error;
      }
    });
  hasReturned = true;
  if (raised) {
    throw raised;
  }
}
