import { Framework, level } from '../base';

/** Makes the callable that takes the one answer of a request; a second answer finds no request. */
function answerHandler(outcome: 'Success' | 'Failure'): (requestId: string) => (answer: unknown) => void {
  const log = (at: typeof level.FINER, message: string) =>
    Framework.logp(at, 'device.integration', `bridge${outcome}Callback`, message);

  return (requestId) => (answer) => {
    const fault = `Bridge ${outcome} Response Handler Error: Request Id (${requestId})`;
    try {
      const request = qiv.vq.internal.processingRequestQueue.remove(requestId);
      if (!request) {
        log(level.SEVERE, `${fault} was not found.`);
        return;
      }
      log(level.FINER, `Bridge Response ${outcome} Callback${requestId}`);
      if (outcome === 'Success') {
        request.success(answer);
      } else {
        request.failure(answer);
      }
    } catch (error) {
      log(level.SEVERE, `${fault} error=${error}`);
      alert(`Bridge Response ${outcome} Handler Error:${error}`);
    }
  };
}

export const bridgeSuccessCallback = answerHandler('Success');
export const bridgeFailureCallback = answerHandler('Failure');
