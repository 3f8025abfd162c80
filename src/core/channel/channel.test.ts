import { beforeEach, describe, expect, it, vi } from 'vitest';
import '..';
import { useJava } from '../java.fixture';

const calls = useJava();
const { api, util, internal } = qiv.vq;

beforeEach(() => {
  internal.batchRequest = undefined;
});

describe('a call', () => {
  it('sends what stands between the method and the callbacks', () => {
    api.invokeMethod('x.Model', 'save', 1, 'two', [3], vi.fn(), vi.fn());
    internal.api.invokeMethod('feature-1', 'x.Model', 'clear', vi.fn(), vi.fn());
    expect(calls).toMatchObject([
      { classname: 'x.Model', method: 'save', params: [1, 'two', [3]] },
      { method: 'clear', params: [], featureId: 'feature-1' },
    ]);
    expect(calls[0]).not.toHaveProperty('featureId');
  });

  it('tells the error handlers, then the caller, that no Java side is there', () => {
    vi.stubGlobal('container', undefined);
    const order: string[] = [];
    const handler = () => order.push('handler');
    api.addErrorHandler(handler);
    api.invokeMethod('x.Model', 'save', vi.fn(), [
      (_request: unknown, error: Error) => order.push(error.message),
      () => order.push('second'),
    ]);
    api.removeErrorHandler(handler);
    expect(order).toEqual(['handler', 'Operation not supported in the current environment', 'second']);
  });
});

it('takes bean definitions as plain records, one or a list, or none', () => {
  const { mb } = internal;
  const bean = new mb.ManagedBeanDefinition('cart', 'x.Cart', 'pageFlow', []);
  mb.setBeanDefinitions([bean, { beanName: 'desk' }]);
  mb.setBeanDefinitions({ beanName: 'desk' }, () => {});
  mb.setBeanDefinitions(null, null, null);
  expect(calls.map(({ params }) => params)).toEqual([
    [[{ beanName: 'cart', fqnClassname: 'x.Cart', scope: 'pageFlow', props: [] }, { beanName: 'desk' }]],
    [[{ beanName: 'desk' }]],
    [[]],
  ]);
});

describe('a batch', () => {
  it('gathers the calls, answers them with a placeholder and sends them as one', () => {
    const queued = vi.fn();
    const done = vi.fn<() => void>();
    util.startBatchRequest();
    expect(() => util.startBatchRequest()).toThrow('Batch Request already started.');
    api.invokeMethod('x.Model', 'save', 'a', queued, vi.fn());
    api.invokeMethod('x.Model', 'save', 'b', queued, vi.fn());
    expect(queued.mock.calls.map(([, answer]) => answer)).toEqual([
      { '.deferred': true },
      { '.deferred': true },
    ]);
    expect(calls).toEqual([]);

    util.flushBatchRequest(false, done, () => {});
    expect(calls).toMatchObject([
      { method: 'processBatchRequests', params: [false, [{ params: ['a'] }, { params: ['b'] }]] },
    ]);
    calls[0].succeed([]);
    expect(done).toHaveBeenCalledOnce();
  });

  it.each([
    ['without a batch', false, 'failure'],
    ['with an empty batch', true, 'success'],
  ])('flushed %s answers at once', (_case, isOpen, outcome) => {
    const answer = vi.fn();
    if (isOpen) {
      util.startBatchRequest();
    }
    util.flushBatchRequest(
      false,
      () => answer('success'),
      () => answer('failure'),
    );
    expect(answer.mock.calls).toEqual([[outcome]]);
    expect(calls).toEqual([]);
  });

  it('never stays open, or every later call would wait for good', () => {
    vi.stubGlobal('container', undefined);
    const failure = vi.fn<() => void>();
    util.startBatchRequest();
    api.invokeMethod('x.Model', 'save', vi.fn(), vi.fn());
    util.flushBatchRequest(false, () => {}, failure);
    expect(failure).toHaveBeenCalledOnce();
    expect(internal.batchRequest).toBeUndefined();
  });
});
