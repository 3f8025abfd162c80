import { afterEach, beforeEach, vi } from 'vitest';

interface JavaCall {
  classname: string;
  method: string;
  params: unknown[];
  succeed(reply: unknown): void;
  fail(error: unknown): void;
}
type Callbacks = ((request: unknown, answer: unknown) => void)[];

/** Stands in for the Java side: each call waits in the list until the test answers it. */
export function useJava(): JavaCall[] {
  const calls: JavaCall[] = [];
  const invoke = (request: JavaCall, successes: Callbacks, failures: Callbacks) => {
    const answerTo = (callbacks: Callbacks) => (answer: unknown) => {
      for (const callback of callbacks) {
        callback(request, answer);
      }
    };
    calls.push({ ...request, succeed: answerTo(successes), fail: answerTo(failures) });
  };
  beforeEach(() => {
    const integration = { vmchannel: { invoke } };
    vi.stubGlobal('container', { internal: { device: { integration } } });
  });
  afterEach(() => {
    vi.unstubAllGlobals();
    calls.length = 0;
  });
  return calls;
}

/** A reply of the model to `getValue`. */
export function pairs(values: Record<string, unknown>): object[] {
  return Object.entries(values).map(([name, value]) => ({ '.type': 'x.NameValuePair', name, value }));
}
