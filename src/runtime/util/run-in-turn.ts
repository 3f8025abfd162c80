import { Deferred, type Result } from '../../platform/dom';

/**
 * Runs steps one after another until `next` has none left, and resolves with what they gave. The first one that
 * is rejected ends the run.
 */
export function runInTurn(next: (index: number) => Result<unknown> | null): Result<unknown[]> {
  const values: unknown[] = [];
  const whole = new Deferred<unknown[]>();
  // A loop, because steps that are over at once would nest too deep.
  const goOn = () => {
    for (let step = next(values.length); ; step = next(values.length)) {
      if (!step) {
        whole.resolve(values);
        return;
      }
      step.done((value) => values.push(value)).fail((...reasons) => whole.reject(...reasons));
      if (step.state() !== 'resolved') {
        step.done(goOn);
        return;
      }
    }
  };
  goOn();
  return whole;
}
