import { level, logInfoResource } from '../../base';
import { start, stop } from '../../perf/timing';
import { stringify } from '../../util/stringify';
import { resetBindingContext, switchBindingInstance } from './binding-instances';
import { type Failure, type OneOrMore, type Success, toList } from './callbacks';
import { logFine } from './fine-log';
import { forgetAllAnswers } from './kept-answers';
import { readCache } from './local-value';
import { invokeModel } from './model';

type Successes = OneOrMore<Success>;
type Failures = OneOrMore<Failure>;

/** Switches the Java side's binding context. Only the empty name changes anything here. */
export function setContext(name?: string | null, success?: Successes, failure?: Failures): void {
  const label = 'qiv.vq.api.setContext';
  const stopTiming = () => stop(label);
  start(label);
  try {
    forgetAllAnswers();
    if (!name) {
      logBindings('setContext');
      resetBindingContext();
    }
    invokeModel('setContext', [name], [stopTiming, ...toList(success)], [stopTiming, ...toList(failure)]);
  } catch (error) {
    stop(label, `${name} - error: ${error}`);
    logInfoResource('QIVInfoBundle', level.WARNING, 'qiv.setContext', 'MSG_EXCEPTION', error);
  }
}

export function resetContext(success?: Successes, failure?: Failures): void {
  setContext('', success, failure);
}

/** Shows the values of a page instance, here and on the Java side. Without a context id it ends the current one. */
export function setContextInstance(
  contextId: string | null | undefined,
  instanceId: string,
  flag1: boolean,
  flag2: boolean,
  success?: Successes,
  failure?: Failures,
): void {
  try {
    if (contextId) {
      forgetAllAnswers();
      switchBindingInstance(`${contextId}:${instanceId}`);
      invokeModel('setContextInstance', [contextId, instanceId, flag1, flag2], success, failure);
    } else {
      logBindings('setContextInstance');
      removeContextInstance(contextId, instanceId);
    }
  } catch (error) {
    logInfoResource('QIVInfoBundle', level.WARNING, 'qiv.setContextInstance', 'MSG_EXCEPTION', error);
  }
}

export function removeContextInstance(
  contextId: string | null | undefined,
  instanceId: string,
  success?: Successes,
  failure?: Failures,
): void {
  forgetAllAnswers();
  resetBindingContext();
  invokeModel('removeContextInstance', [contextId, instanceId], success, failure);
}

function logBindings(method: string): void {
  const lines = () => ['*******', '', `Bindings = ${stringify(readCache('#{bindings}'))}`, '', '*******'];
  logFine('qiv', method, () => lines().join('\n'), level.FINER);
}
