import { callEach, type OneOrMore, toList } from '../el/values/callbacks';
import { snapshot, start, stop } from '../perf/timing';
import { ELException } from '../util/exceptions';

type Callback = (...answer: unknown[]) => unknown;

const LABEL = 'qiv.vq.util.flushBatchRequest';
const ignore = () => {};

/** From here on every Java call waits for `flushBatchRequest`. */
export function startBatchRequest(): void {
  if (qiv.vq.internal.batchRequest) {
    throw new ELException('Batch Request already started.');
  }
  qiv.vq.internal.batchRequest = [];
}

/**
 * Sends the waiting calls as one and closes the batch, whatever happens: a batch left open would swallow
 * every later call. The Java side gives the flag no meaning that the web side uses.
 */
export function flushBatchRequest(
  ...args: [
    flag: boolean | null | undefined,
    success?: OneOrMore<Callback> | null,
    failure?: OneOrMore<Callback> | null,
    eatErrors?: boolean,
  ]
): void {
  if (args.length < 2 || args.length > 4) {
    throw new ELException('Wrong number of arguments');
  }
  const [flag, success, failure, eatErrors] = args;
  const { nvpEatErrors, arraySimulatedErrors } = qiv.vq.internal.api;
  const scan = (eatErrors === true ? nvpEatErrors : arraySimulatedErrors) as Callback;
  const failures = [...toList(failure), () => stop(LABEL, 'failed')];
  const successes = [...toList(success), () => stop(LABEL, 'success')];
  const requests = qiv.vq.internal.batchRequest;
  qiv.vq.internal.batchRequest = undefined;

  start(LABEL);
  if (requests?.length === 0) {
    callEach(successes, [], ignore);
  } else if (!requests || !qiv.vq.internal.isJavaAvailable()) {
    callEach(failures, [], ignore);
  } else {
    snapshot(LABEL, `batch request contains ${requests.length} requests.`);
    qiv.vq.api.invokeMethod(
      'vantrel.qivvq.framework.api.Model',
      'processBatchRequests',
      flag ?? false,
      requests,
      [scan, ...successes],
      failures,
    );
  }
}
