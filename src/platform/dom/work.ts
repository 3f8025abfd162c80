import { report } from '../../core/base';
import { Deferred, type Result } from './deferred';

/**
 * Work in steps that may take time: `yield* outcomeOf(result)` gives what a result resolves with, or throws what it is
 * rejected with. Unlike an async function it goes on within the call when the outcome is there.
 */
export type Work<T> = Generator<Result<unknown>, T, unknown>;

export function* outcomeOf<T>(result: Result<T>): Work<T> {
  return (yield result) as T;
}

type Callback<T> = (request?: unknown, reply?: T) => void;

/** Asks what calls back as the model does: with the request, and then with what has come of it. */
export function* replyTo<T>(ask: (success: Callback<T>, failure: Callback<unknown>) => void): Work<T> {
  const reply = new Deferred<T>();
  ask(
    (_request, value) => reply.resolve(value as T),
    (_request, error) => reply.reject(error),
  );
  return yield* outcomeOf(reply);
}

/** Waits until it is over, and tells whether it was done. */
export function* isDone(result: Result<unknown>): Work<boolean> {
  try {
    yield result;
    return true;
  } catch {
    return false;
  }
}

type Step<T> = () => IteratorResult<Result<unknown>, T>;

/** Runs the work to its end. The result is rejected with what it throws, and with all that came with a refusal. */
export function run<T>(work: Work<T>): Result<T> {
  const whole = new Deferred<T>();
  let refusal: unknown[] = [];
  const goOn = (first: Step<T>) => {
    try {
      // A loop, because steps that are over at once would nest too deep.
      for (let next: Step<T> | null = first; next; ) {
        const step = next();
        if (step.done) {
          whole.resolve(step.value);
          return;
        }
        next = null;
        let isWithin = true;
        const take = (then: Step<T>) => {
          if (isWithin) {
            next = then;
          } else {
            goOn(then);
          }
        };
        step.value
          .done((value) => take(() => work.next(value)))
          .fail((...reasons) => {
            refusal = reasons;
            take(() => work.throw(reasons[0]));
          });
        isWithin = false;
      }
    } catch (error) {
      const isRefused = error === refusal[0];
      if (!isRefused && isSlip(error)) {
        report(error);
      }
      whole.reject(...(isRefused ? refusal : [error]));
    }
  };
  goOn(() => work.next());
  return whole;
}

/** Whoever hears that the work has failed may take it for a refusal: a fault of the code is told where it happens. */
function isSlip(error: unknown): boolean {
  return [TypeError, RangeError, ReferenceError].some((type) => error instanceof type);
}
