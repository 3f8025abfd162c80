import { Framework, level, logInfoResource } from '../base';
import { type NameValuePair, toList } from '../el/values/callbacks';
import { stringify } from '../util/stringify';
import { isException, isType } from '../util/type-tests';
import { notifyErrorHandlers } from './error-handlers';

/** Finds the errors among the pairs of a reply. A name that was asked for twice is reported once. */
export function nvpSimulatedErrors(_request: unknown, reply: unknown): void {
  const reported = new Set<string>();
  toList(reply).forEach((element, index) => {
    if (!isPair(element)) {
      if (Framework.isLoggable(level.FINER)) {
        const message = `response element ${index} was not of type NameValuePair - ${stringify(element)}`;
        Framework.logp(level.FINER, 'qiv.vq.internal.api', 'nvpSimulatedErrors', message);
      }
    } else if (element['.exception'] === true && !reported.has(element.name)) {
      reported.add(element.name);
      report('nvpSimulatedErrors', element.name, element.value);
    }
  });
}

/** Finds the errors in the reply to a batch of requests: a list of pairs, or an error, for each request. */
export function arraySimulatedErrors(request: unknown, reply: unknown): void {
  const [source] = toList(request);
  for (const element of toList(reply)) {
    if (isPair(Array.isArray(element) ? element[0] : element)) {
      nvpSimulatedErrors(source, element);
    } else if (isException(element)) {
      report('arraySimulatedErrors', source, element);
    }
  }
}

/** Stands in for the scans where the caller wants no errors reported. */
export function nvpEatErrors(): void {
  Framework.logp(level.FINER, 'qiv.vq.internal.api', 'nvpEatErrors', 'eat standard errors');
}

function isPair(element: unknown): element is NameValuePair {
  return isType(element, 'NameValuePair');
}

function report(method: string, source: unknown, error: unknown): void {
  try {
    notifyErrorHandlers(source, error);
  } catch {
    const label = `qiv.vq.internal.api.${method}`;
    logInfoResource('QIVInfoBundle', level.SEVERE, label, 'MSG_ERROR_IN_ERROR_CALLBACK');
  }
}
