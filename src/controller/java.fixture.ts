import { vi } from 'vitest';

interface Request {
  method: string;
  params: unknown[];
}
type Callback = (request: Request, answer: unknown) => void;

/**
 * A Java side for tests, behind the channel's facade until `vi.unstubAllGlobals()`. Values and methods go by
 * expression; the values of `#{pageFlowScope...}` belong to the flow that is on top.
 */
export class FakeJava {
  values: Record<string, unknown> = {};
  methods: Record<string, (...values: unknown[]) => unknown> = {};
  scopes: Record<string, unknown>[] = [];
  container: unknown = null;
  /** The operation to refuse the next time. */
  refused = '';
  /** The names of the beans that can be used now. */
  beans: string[] = [];

  constructor() {
    const vmchannel = { invoke: this.invoke.bind(this) };
    vi.stubGlobal('container', { internal: { device: { integration: { vmchannel } } } });
  }

  private invoke(request: Request, successes: Callback[], failures: Callback[]): void {
    setTimeout(() => {
      let callbacks = successes;
      let answer: unknown;
      try {
        answer = this.answer(request.method, request.params);
      } catch (error) {
        callbacks = failures;
        answer = { '.exception': true, message: (error as Error).message };
      }
      for (const callback of callbacks) {
        callback(request, answer);
      }
    });
  }

  private answer(method: string, [first, second]: unknown[]): unknown {
    if (method === this.refused) {
      this.refused = '';
      throw new Error('refused');
    }
    switch (method) {
      case 'getValue':
        return (first as string[]).map((name) => this.read(name));
      case 'setValue':
        for (const { name, value } of first as { name: string; value: unknown }[]) {
          this.scopeOf(name)[name] = value;
        }
        return [];
      case 'evaluateMethodExpression':
        return this.methods[first as string](...(second as unknown[]));
      case 'getContextId':
        return this.container;
      case 'setContext':
        this.container = first;
        return null;
      case 'loadBundle':
        return null;
      case 'pushPageFlowScope':
        this.scopes.push({});
        return null;
      case 'popPageFlowScope':
        this.scopes.pop();
        return null;
      case 'setBeanDefinitions':
        this.beans = (first as { beanName: string }[]).map((bean) => bean.beanName);
        return null;
      default:
        throw new Error(`no such method: ${method}`);
    }
  }

  /** What can't be read comes flagged in a successful reply. */
  private read(name: string) {
    const scope = this.scopeOf(name);
    return name in scope
      ? { name, value: scope[name] }
      : { name, value: { '.exception': true, message: `no ${name}` }, '.exception': true };
  }

  private scopeOf(name: string): Record<string, unknown> {
    return name.startsWith('#{pageFlowScope.') ? this.scopes[this.scopes.length - 1] : this.values;
  }
}
