import { afterEach, beforeEach, vi } from 'vitest';

interface JavaCall {
  classname: string;
  method: string;
  params: unknown[];
  succeed(reply: unknown): void;
  fail(error: unknown): void;
}
type Callbacks = ((request: unknown, answer: unknown) => void)[];

/**
 * Stands in for the Java side: each call waits in the list until the test answers it, unless it is one to which the answer
 * is always the same.
 */
export function useJava(findAnswer: (request: JavaCall) => unknown = () => undefined): JavaCall[] {
  const calls: JavaCall[] = [];
  const invoke = (request: JavaCall, successes: Callbacks, failures: Callbacks) => {
    const answerTo = (callbacks: Callbacks) => (answer: unknown) => {
      for (const callback of callbacks) {
        callback(request, answer);
      }
    };
    const call = { ...request, succeed: answerTo(successes), fail: answerTo(failures) };
    const answer = findAnswer(request);
    if (answer === undefined) {
      calls.push(call);
    } else {
      call.succeed(answer);
    }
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

/** For pages whose model has no complaints. */
export const holdNothingAgainstValues = ({ params }: JavaCall): unknown =>
  String(params[0]).includes('#{validationScope.')
    ? pairs({ '#{validationScope.unsetList}': [], '#{validationScope.invalidList}': {} })
    : undefined;

/** A reply of the model to `getValue`. */
export function pairs(values: Record<string, unknown>): object[] {
  return Object.entries(values).map(([name, value]) => ({ '.type': 'x.NameValuePair', name, value }));
}
