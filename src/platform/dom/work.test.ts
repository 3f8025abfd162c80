import { expect, it, vi } from 'vitest';
import { expectError } from '../../../test/errors';
import { Deferred, isDone, outcomeOf, replyTo, resultOf, run } from '.';

it('goes on within the call while answers are there, however many, and waits for the others', () => {
  const late = new Deferred<string>();
  const whole = run(
    (function* () {
      let count = 0;
      while (count < 20_000) {
        count += yield* outcomeOf(resultOf(1));
      }
      return `${count} ${yield* outcomeOf(late)} ${yield* replyTo<string>((success) => success(null, 'told'))}`;
    })(),
  );
  const done = vi.fn();
  expect(whole.done(done).state()).toBe('pending');
  late.resolve('late');
  expect(done).toHaveBeenCalledWith('20000 late told');
});

it('throws what is refused, within the work and then out of it', () => {
  const refused = new Deferred<string>().reject('no', 'not today');
  const [failed, caught] = [vi.fn(), vi.fn()];
  run(
    (function* () {
      expect(yield* isDone(refused)).toBe(false);
      try {
        yield* replyTo((_success, failure) => failure('request', 'never'));
      } catch (error) {
        caught(error);
      }
      yield* outcomeOf(refused);
    })(),
  ).fail(failed);
  expect(caught).toHaveBeenCalledWith('never');
  expect(failed).toHaveBeenCalledWith('no', 'not today');
});

it('tells of a slip once, where it happens, even when nobody listens', async () => {
  expectError('slip');
  const errors = vi.spyOn(console, 'error');
  const slip = (function* () {
    yield* outcomeOf(resultOf(1));
    throw new TypeError('slip');
  })();
  run(
    (function* () {
      yield* outcomeOf(run(slip));
    })(),
  );
  await new Promise((resolve) => setTimeout(resolve));
  expect(errors).toHaveBeenCalledOnce();
  errors.mockRestore();
});
