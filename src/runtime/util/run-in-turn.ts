import { Deferred, type Result, resultOf } from '../../platform/dom';

type Step = () => unknown;

/**
 * Runs steps one after another until `next` has none left, and resolves with what they gave. The first one that
 * is rejected ends the run.
 */
export function runInTurn(next: (index: number) => Step | null): Result<unknown[]> {
  const values: unknown[] = [];
  const whole = new Deferred<unknown[]>();
  // A loop, because steps that are over at once would nest too deep.
  const goOn = () => {
    for (let step = next(values.length); step; step = next(values.length)) {
      const result = runStep(step)
        .done((value) => values.push(value))
        .fail((...reasons) => whole.reject(...reasons));
      if (result.state() !== 'resolved') {
        result.done(goOn);
        return;
      }
    }
    whole.resolve(values);
  };
  goOn();
  return whole;
}

/** A step that throws counts as rejected: whoever waits for it mustn't wait for ever. */
export function runStep(step: Step): Result<unknown> {
  try {
    return resultOf(step());
  } catch (error) {
    qiv.vq.internal.zux.errorHandlerImpl(null, error);
    return new Deferred<unknown>().reject(error);
  }
}
