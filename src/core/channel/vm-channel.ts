import { Framework, level } from '../base';
import type { ELContext } from '../el/context';
import { callEach, type Failures, type Success, type Successes, toList } from '../el/values/callbacks';
import { noteMethod } from '../el/values/question';
import { snapshot, startCall } from '../perf/timing';
import { NoChannelAvailableException, UnsupportedOperationException } from '../util/exceptions';
import { DEFERRED_PROPERTY } from '../util/markers';
import type { JavaMethodRequest } from './invoke-method';

const LABEL = 'qiv.vq.internal.VMChannel.nonBlockingCall';
const ignore = () => {};

/** The way to the Java side: a call is sent at once, or joins the open batch. */
export class VMChannel {
  constructor(context: ELContext) {
    context.setFunction('VMChannel', 'blockingCall', () => this.blockingCall());
    context.setFunction('VMChannel', 'nonBlockingCall', (request, success, failure) =>
      this.nonBlockingCall(request as JavaMethodRequest, success as Successes, failure as Failures),
    );
  }

  blockingCall(): never {
    throw new UnsupportedOperationException('blocking calls are not supported in this version');
  }

  nonBlockingCall(request: JavaMethodRequest, success?: Successes, failure?: Failures): void {
    if (runsCode(request)) {
      noteMethod();
    }
    if (qiv.vq.internal.batchRequest) {
      joinBatch(qiv.vq.internal.batchRequest, request, toList(success));
      return;
    }
    const label = `${request.classname}:${request.method}`;
    const stopTiming = startCall(LABEL, label);
    const failures = [stopTiming, ...qiv.vq.internal.errorHandlers, ...toList(failure)];
    try {
      facade().invoke(request, [stopTiming, ...toList(success)], failures);
    } catch (error) {
      const isUnreachable = !qiv.vq.internal.isJavaAvailable() || error instanceof TypeError;
      callEach(failures, [request, isUnreachable ? new NoChannelAvailableException() : error], ignore);
    }
  }
}

/** The classes whose other methods run no code of the application. */
const OWN_CLASSES = /\.(Model|IteratorHandler)$/;

function runsCode({ classname, method }: JavaMethodRequest): boolean {
  return method === 'evaluateMethodExpression' || !OWN_CLASSES.test(classname);
}

/** The caller gets a placeholder at once; the real answer goes to whoever sends the batch. */
function joinBatch(batch: JavaMethodRequest[], request: JavaMethodRequest, successes: Success[]): void {
  snapshot(LABEL, 'appending request on the batch request.');
  const message = 'appending request on the batch request - actual request is being defered.';
  Framework.logp(level.FINER, 'qiv.vq.internal.VMChannel', 'nonBlockingCall', message);
  batch.push(request);
  callEach(successes, [request, { [DEFERRED_PROPERTY]: true }], ignore);
}

function facade() {
  return window.container.internal.device.integration.vmchannel;
}
