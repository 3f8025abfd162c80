import { report } from '../../core/base';

export type ResultState = 'pending' | 'resolved' | 'rejected';

/**
 * What an operation answers that may take time. Unlike a native promise it calls back at once when it is
 * already settled, and it may carry several values.
 */
export interface Result<T = void, More extends unknown[] = []> extends PromiseLike<T> {
  done(callback: (value: T, ...more: More) => void): this;
  fail(callback: (reason?: unknown, ...more: unknown[]) => void): this;
  always(callback: () => void): this;
  state(): ResultState;
  promise(): Result<T, More>;
  /** A native promise of the first value, for `await`. */
  then<A = T, B = never>(
    onDone?: ((value: T) => A | PromiseLike<A>) | null,
    onFail?: ((reason: unknown) => B | PromiseLike<B>) | null,
  ): Promise<A | B>;
}

interface Callback {
  on: ResultState | 'always';
  run: (...values: unknown[]) => void;
}

/** The side of a result that settles it. Only the first `resolve` or `reject` counts. */
export class Deferred<T = void, More extends unknown[] = []> implements Result<T, More> {
  private current: ResultState = 'pending';
  private values: unknown[] = [];
  private callbacks: Callback[] = [];
  private calling = false;

  resolve(value: T, ...more: More): this {
    return this.settle('resolved', [value, ...more]);
  }

  reject(...reasons: unknown[]): this {
    return this.settle('rejected', reasons);
  }

  done(callback: (value: T, ...more: More) => void): this {
    return this.add({ on: 'resolved', run: callback as Callback['run'] });
  }

  fail(callback: (reason?: unknown, ...more: unknown[]) => void): this {
    return this.add({ on: 'rejected', run: callback });
  }

  always(callback: () => void): this {
    return this.add({ on: 'always', run: callback });
  }

  state(): ResultState {
    return this.current;
  }

  promise(): Result<T, More> {
    return this;
  }

  // biome-ignore lint/suspicious/noThenProperty: results are meant to be awaited
  then<A = T, B = never>(
    onDone?: ((value: T) => A | PromiseLike<A>) | null,
    onFail?: ((reason: unknown) => B | PromiseLike<B>) | null,
  ): Promise<A | B> {
    const settled = new Promise<T>((resolve, reject) => {
      this.done((...values) => resolve(values[0])).fail((reason) => reject(reason));
    });
    const next = settled.then(onDone, onFail);
    // A rejection that nobody handles stays silent; an error thrown by a handler does not.
    settled.catch(() => {
      if (!onFail) next.catch(() => {});
    });
    return next;
  }

  private settle(state: ResultState, values: unknown[]): this {
    if (this.current === 'pending') {
      this.current = state;
      this.values = values;
      this.call();
    }
    return this;
  }

  private add(callback: Callback): this {
    this.callbacks.push(callback);
    if (this.current !== 'pending' && !this.calling) this.call();
    return this;
  }

  private call(): void {
    this.calling = true;
    // The list may grow while it is walked: callbacks keep their order that way.
    for (const { on, run } of this.callbacks) {
      if (on !== 'always' && on !== this.current) continue;
      try {
        run(...this.values);
      } catch (error) {
        report(error);
      }
    }
    this.callbacks = [];
    this.calling = false;
  }
}

function isThenable(answer: unknown): answer is PromiseLike<unknown> {
  return typeof (answer as PromiseLike<unknown> | null | undefined)?.then === 'function';
}

/** The result behind what a renderer, a behaviour or a handler answered: a result, a promise or a value. */
export function resultOf<T, More extends unknown[]>(answer: Result<T, More>): Result<T, More>;
export function resultOf<T>(answer: T): Result<Awaited<T>>;
export function resultOf(answer: unknown): Result<unknown> {
  if (answer instanceof Deferred) return answer;
  const result = new Deferred<unknown>();
  if (!isThenable(answer)) return result.resolve(answer);
  // Nothing is handed back: a promise would take the result for its own outcome, and nobody would handle that one.
  answer.then(
    (value) => void result.resolve(value),
    (reason) => void result.reject(reason),
  );
  return result;
}

/** Resolves with the first value of each answer once all are there; rejects with the first rejection. */
export function all<T extends readonly unknown[] | []>(
  answers: T,
): Result<{ -readonly [Index in keyof T]: Awaited<T[Index]> }> {
  type Values = { -readonly [Index in keyof T]: Awaited<T[Index]> };
  const joined = new Deferred<Values>();
  const values: unknown[] = [];
  let open = answers.length;
  const finish = () => joined.resolve(values as Values);
  answers.forEach((answer, index) => {
    resultOf(answer)
      .done((value) => {
        values[index] = value;
        if (--open === 0) finish();
      })
      .fail((...reasons) => joined.reject(...reasons));
  });
  if (answers.length === 0) finish();
  return joined;
}
