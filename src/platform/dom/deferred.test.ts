import { describe, expect, it, vi } from 'vitest';
import { expectError } from '../../../test/errors';
import { all, Deferred, resultOf } from './deferred';

const nextTask = () => new Promise((resolve) => setTimeout(resolve));

describe('Deferred', () => {
  it('calls back in order, at once when settled, and settles only once', () => {
    const calls: unknown[] = [];
    const deferred = new Deferred<string, [number]>();
    deferred
      .done((text, count) => {
        calls.push([text, count]);
        deferred.done(() => calls.push('added while calling'));
      })
      .fail(() => calls.push('fail'))
      .always(() => calls.push('always'));
    expect(deferred.state()).toBe('pending');
    deferred.resolve('a', 1).reject().resolve('b', 2);
    deferred.done((text) => calls.push(text));
    expect(calls).toEqual([['a', 1], 'always', 'added while calling', 'a']);
    expect(deferred.state()).toBe('resolved');
  });

  it('reports a callback that throws and goes on with the others', async () => {
    expectError('first callback');
    const calls: string[] = [];
    const deferred = new Deferred().reject();
    deferred.fail(() => {
      throw new Error('first callback');
    });
    deferred.always(() => calls.push('second'));
    expect(calls).toEqual(['second']);
    await nextTask();
  });

  it('can be awaited, and a rejection that nobody handles stays silent', async () => {
    expect(await new Deferred<string>().resolve('value')).toBe('value');
    await expect(Promise.resolve(new Deferred().reject('reason'))).rejects.toBe('reason');
    new Deferred().reject('unhandled').then(() => {});
    await nextTask();
  });
});

it('takes results, promises and plain values alike', async () => {
  const own = new Deferred<number>();
  expect(resultOf(own)).toBe(own);
  expect(resultOf(undefined).state()).toBe('resolved');
  const rejected = resultOf(Promise.reject(new Error('late')));
  await nextTask();
  expect(rejected.state()).toBe('rejected');
});

it('leaves a failed promise that was handled at that', async () => {
  const reported = vi.fn();
  window.addEventListener('unhandledrejection', reported);
  resultOf(Promise.reject(new Error('late'))).fail(() => {});
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(reported).not.toHaveBeenCalled();
  window.removeEventListener('unhandledrejection', reported);
});

it('joins results in their order, at once when all are settled', () => {
  const late = new Deferred<number>();
  const joined = all([late, 'plain', resultOf(3)]);
  expect(joined.state()).toBe('pending');
  late.resolve(1);
  let values: unknown;
  joined.done((all) => {
    values = all;
  });
  expect(values).toEqual([1, 'plain', 3]);
  expect(all([]).state()).toBe('resolved');
  expect(all([new Deferred(), new Deferred().reject()]).state()).toBe('rejected');
});
