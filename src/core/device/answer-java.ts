import { level, logInfoResource } from '../base';
import { copyPosition } from './java-values';

const UTILITIES = 'vantrel.qivvq.framework.internal.QivvqContainerUtilitiesInternal';
const ignore = () => {};

/** Who on the Java side waits for a device service. The first answer counts. */
export interface Asker {
  featureId: string;
  requestId: string;
  isAnswered?: boolean;
}

export function answerSuccess(asker: Asker, buildPayload: () => unknown): void {
  answer(asker, 'asyncContainerScriptFunctionResponseSuccess', buildPayload);
}

export function answerFailure(asker: Asker, payload: unknown): void {
  answer(asker, 'asyncContainerScriptFunctionResponseFailed', () => payload);
}

function answer(asker: Asker, method: string, buildPayload: () => unknown): void {
  if (asker.isAnswered) {
    return;
  }
  asker.isAnswered = true;
  const { featureId, requestId } = asker;
  guard(method, () => {
    qiv.vq.internal.api.invokeMethod(featureId, UTILITIES, method, requestId, buildPayload(), ignore, ignore);
  });
}

/** Tells the Java side of a position that its watch has seen. */
export function sendPosition(callbackId: string, position: unknown): void {
  const proxy = 'vantrel.qiv.model.datacontrols.device.GeolocationProxy';
  guard('invokeEmbeddedCallback', () => {
    const { invokeMethod } = qiv.vq.api;
    invokeMethod(proxy, 'invokeEmbeddedCallback', callbackId, copyPosition(position ?? {}), ignore, ignore);
  });
}

/** An answer that can't be sent is logged; there is nobody else to tell. */
function guard(method: string, send: () => void): void {
  try {
    send();
  } catch (error) {
    logInfoResource('QIVInfoBundle', level.SEVERE, method, 'MSG_ERROR_IN_REQUEST', method, error);
  }
}

/** Starts a service for the Java side; one that can't even start is answered as failed. */
export function serve(asker: Asker, method: string, start: () => void): void {
  try {
    start();
  } catch (error) {
    logInfoResource('QIVInfoBundle', level.SEVERE, method, 'MSG_EXCEPTION', error);
    answerFailure(asker, error instanceof Error ? error.message : error);
  }
}
