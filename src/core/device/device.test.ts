import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '..';
import '.';

type Answer = (value: unknown) => void;
interface Sent {
  succeed: Answer;
  fail: Answer;
  target: unknown[];
}

let sent: Sent[];
let lines: string[];

beforeEach(() => {
  sent = [];
  lines = [];
  const exec = (succeed: Answer, fail: Answer, ...target: unknown[]) => sent.push({ succeed, fail, target });
  vi.stubGlobal('phoneBridge', { exec });
  for (const method of ['log', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation((line) => lines.push(line));
  }
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const { integration } = window.container.internal.device;

it('carries a Java call to its plugin and its one answer back', () => {
  const [success, failure, second] = [vi.fn(), vi.fn(), vi.fn()];
  success.mockImplementation(() => {
    throw new Error('broken callback');
  });
  const request = { classname: 'x.Model', method: 'save', params: ['secret'] };
  integration.vmchannel.invoke(request, [success, second], [failure]);
  expect(sent[0].target).toEqual(['QIVMobileShell', 'invokeJavaMethod', [request]]);

  sent[0].succeed('saved');
  expect(second).toHaveBeenCalledWith(request, 'saved');
  expect(failure).toHaveBeenCalledWith(request, new Error('broken callback'));
  sent[0].fail('again');
  expect(failure).toHaveBeenCalledOnce();
  expect(lines.join()).toContain('was not found.');
  expect(lines.join()).not.toContain('secret');
});

it('fails a call without a bridge', () => {
  vi.stubGlobal('phoneBridge', undefined);
  vi.stubGlobal('alert', vi.fn());
  const failure = vi.fn();
  integration.getZuxIncludeList(vi.fn(), failure);
  expect(failure).toHaveBeenCalledOnce();
});

it('keeps the password out of the log, at every level', () => {
  const { Framework, level } = qiv.vq.log;
  Framework.init(level.ALL);
  integration.Security.featureLogin('ann', 'frperg', 'acme');
  sent[0].fail('refused');
  Framework.init(level.SEVERE);
  expect(sent[0].target).toEqual(['QIVMobileSecurity', 'login', [{ params: ['ann', 'frperg', 'acme'] }]]);
  expect(lines.join()).toContain('featureLogin failed');
  expect(lines.join()).not.toMatch(/frperg|ann/);
});

it('asks the native side who has signed in', () => {
  const callback = vi.fn();
  qiv.vq.api.invokeSecurityMethod('getMultiTenantUsername', null, null, null, callback);
  qiv.vq.api.invokeSecurityMethod('logout');
  expect(sent.map(({ target }) => target[1])).toEqual(['getMultiTenantUsername', 'logout']);
  sent[0].succeed('ann@acme');
  expect(callback).toHaveBeenCalledExactlyOnceWith({ params: [] }, 'ann@acme');
  expect(() => qiv.vq.api.invokeSecurityMethod('unknown')).toThrow();
});

it('names callbacks for the native side: once for an answer, for good for a registration', () => {
  const [answer, activation] = [vi.fn(), vi.fn()];
  integration.Security.getLoginViewInitData(() => answer(), vi.fn());
  integration.Features.registerActivationHandler(() => activation(), vi.fn());
  const names = sent.map(
    ({ target }) => (target as [string, string, [{ params: string[] }]])[2][0].params[0],
  );
  const [once, forGood] = names.map((name) => name.replace('_anomFunkMap.', ''));
  window._anomFunkMap[once]();
  expect(window._anomFunkMap[once]).toBeUndefined();
  window._anomFunkMap[forGood]();
  window._anomFunkMap[forGood]();
  expect(activation).toHaveBeenCalledTimes(2);
});
