import { Framework, getInfoString, level, logInfoResource } from '../base';
import { DEFERRED_PROPERTY } from '../util/markers';
import { stringify } from '../util/stringify';
import { describeError, describeSource } from './describe';

/** The source is the request that failed, or the expression whose value is an error. */
export type ErrorHandler = (source: unknown, error: unknown) => void;

export function addErrorHandler(handler: ErrorHandler): void {
  const { errorHandlers } = qiv.vq.internal;
  if (!errorHandlers.includes(handler)) {
    errorHandlers.push(handler);
  }
}

export function removeErrorHandler(handler: ErrorHandler): void {
  qiv.vq.internal.errorHandlers = qiv.vq.internal.errorHandlers.filter((other) => other !== handler);
}

/** The placeholder of a request that waits in a batch is no error. */
export function notifyErrorHandlers(source: unknown, error: unknown): void {
  if (error == null || (error as Record<string, unknown>)[DEFERRED_PROPERTY] === true) {
    return;
  }
  for (const handler of qiv.vq.internal.errorHandlers) {
    try {
      handler(source, error);
    } catch (reason) {
      const label = 'qiv.vq.internal.api.notifyErrorHandlers';
      logInfoResource('QIVInfoBundle', level.SEVERE, label, 'MSG_ERROR_CALLING_ERROR_HANDLERS', reason);
    }
  }
}

/** The handler that is there from the start. Values, which may be passwords, show at FINE only. */
export function logError(source: unknown, error: unknown): void {
  const log = (at: typeof level.FINE, ...args: string[]) =>
    Framework.logp(
      at,
      'qiv.vq.internal',
      'logError',
      String(getInfoString('QIVInfoBundle', 'MSG_ERROR_IN_REQUEST', ...args)),
    );
  log(level.SEVERE, describeSource(source), describeError(error));
  if (Framework.isLoggable(level.FINE)) {
    log(level.FINE, stringify(source), stringify(error));
  }
}
