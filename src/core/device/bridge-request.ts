import { stringify } from '../../core';
import { Framework, type LogLevel, level } from '../base';

type Callback = (request: unknown, answer: unknown) => unknown;

interface PhoneBridge {
  exec(
    success: (answer: unknown) => void,
    failure: (error: unknown) => void,
    service: string,
    action: string,
    args: unknown[],
  ): void;
}

/** One call of a native plugin, with the callbacks that wait for its answer. */
export class BridgeRequest {
  readonly timestamp = `T${Date.now() % 600000}`;
  readonly requestId = qiv.vq.internal.processingRequestQueue.getUniqueRequestId();
  readonly scb: Callback[];
  readonly fcb: Callback[];

  constructor(
    readonly request: unknown,
    successes: Callback | Callback[],
    failures: Callback | Callback[],
    // Known from the start: what the line below may say depends on it.
    private plugin = 'QIVMobileShell',
    private methodName = 'invokeJavaMethod',
  ) {
    this.scb = [successes ?? []].flat();
    this.fcb = [failures ?? []].flat();
    this.log(level.FINER, 'constructor', () => `Bridge Request ${this} has been created. ${this.describe()}`);
  }

  setPlugin(service: string): void {
    this.plugin = service;
  }

  setMethod(action: string): void {
    this.methodName = action;
  }

  execute(): void {
    const { integration } = container.internal.device;
    const { phoneBridge } = window as { phoneBridge?: PhoneBridge };
    try {
      if (!phoneBridge) {
        alert('Bridge has not been properly included.  Aborting Bridge call.');
        throw new Error('The phone bridge is missing.');
      }
      qiv.vq.internal.processingRequestQueue.insert(this);
      const succeed = integration.bridgeSuccessCallback(this.requestId);
      const fail = integration.bridgeFailureCallback(this.requestId);
      phoneBridge.exec(succeed, fail, this.plugin, this.methodName, [this.request]);
    } catch (error) {
      this.log(level.SEVERE, 'execute', () => `Error executing Bridge request ${this} with error = ${error}`);
      this.callFailures(error, level.SEVERE, 'execute', 'failed callback');
    }
  }

  /** A success callback that throws hands over to the failure callback in its place. */
  success(result: unknown): void {
    this.log(level.FINE, 'success', () => `Inside the success callback for request ${this}`);
    this.scb.forEach((callback, i) => {
      try {
        callback(this.request, result);
      } catch (error) {
        const what = `Error executing Bridge request ${this}`;
        this.log(level.WARNING, 'success', () => `${what} success callback ${i} error: ${error}`);
        this.logAnswer('success', result);
        try {
          this.fcb[i](this.request, error);
        } catch (second) {
          this.log(level.SEVERE, 'success', () => `${what} failed callback ${i}   error = ${second}`);
        }
      }
    });
  }

  failure(error: unknown): void {
    this.log(level.FINER, 'failure', () => `Inside the failure callback for request ${this}`);
    this.callFailures(error, level.WARNING, 'failure', 'failure callback');
  }

  fail(error: unknown): void {
    this.failure(error);
  }

  toString(): string {
    return this.requestId;
  }

  /** What the request carries; of one for the security service never the arguments: they hold a password. */
  private describe(): string {
    return this.plugin === 'QIVMobileSecurity'
      ? `${this.requestId} ${this.plugin} ${this.methodName}`
      : stringify(this.request);
  }

  private callFailures(error: unknown, at: LogLevel, method: string, role: string): void {
    this.fcb.forEach((callback, i) => {
      try {
        callback(this.request, error);
      } catch (second) {
        this.log(at, method, () => `Error executing Bridge request ${this} ${role} ${i} error: ${second}`);
        this.logAnswer(method, error);
      }
    });
  }

  /** Requests and answers hold what the user has typed: they show at FINE only. */
  private logAnswer(method: string, answer: unknown): void {
    this.log(level.FINE, method, () => `request: ${this.describe()} result: ${stringify(answer)}`);
  }

  private log(at: LogLevel, method: string, message: () => string): void {
    if (Framework.isLoggable(at)) {
      Framework.logp(at, 'device.integration', method, message());
    }
  }
}
