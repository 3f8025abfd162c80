import { level, logInfoResource } from '../../base';
import { start, stop } from '../../perf/timing';
import { stringify } from '../../util/stringify';
import type { Names } from '../names';
import { ownMember, setMember } from '../own-member';
import type { DataRecord } from '../rows/tree-node';
import { resetBindingContext, switchBindingInstance } from './binding-instances';
import { type Failures, type Successes, toList } from './callbacks';
import { logFine } from './fine-log';
import { forgetAllAnswers } from './kept-answers';
import { areBindingsLent } from './lent-bindings';
import { invokeModel } from './model';
import { noteChange } from './question';

/** Switches the Java side's binding context. Only the empty name changes anything here. */
export function setContext(name?: string | null, success?: Successes, failure?: Failures): void {
  const label = 'qiv.vq.api.setContext';
  const stopTiming = () => stop(label);
  start(label);
  try {
    let bindings: DataRecord | undefined;
    // Lent ones are what the page on the screen goes on with.
    if (!name && !areBindingsLent()) {
      logBindings('setContext');
      bindings = resetBindingContext();
    }
    leave(bindings, 'setContext', [name], [stopTiming, ...toList(success)], [stopTiming, ...toList(failure)]);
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
  instanceId: string | null | undefined,
  flag1?: boolean | null,
  flag2?: boolean | null,
  success?: Successes,
  failure?: Failures,
): void {
  try {
    if (contextId) {
      switchBindingInstance(`${contextId}:${instanceId}`);
      leave(undefined, 'setContextInstance', [contextId, instanceId, flag1, flag2], success, failure);
    } else {
      logBindings('setContextInstance');
      removeContextInstance(contextId, instanceId);
    }
  } catch (error) {
    logInfoResource('QIVInfoBundle', level.WARNING, 'qiv.setContextInstance', 'MSG_EXCEPTION', error);
  }
}

export function removeContextInstance(
  contextId?: string | null,
  instanceId?: string | null,
  success?: Successes,
  failure?: Failures,
): void {
  leave(resetBindingContext(), 'removeContextInstance', [contextId, instanceId], success, failure);
}

/** The `bindings` to which the Java side has yet to turn, with the members that it tells of until then. */
const ahead = new Map<DataRecord, DataRecord>();

/** To be called when the Java side has told of a value: it may still mean the former `bindings`. */
export function notePush([variable, member]: Names): void {
  const bindings = qiv.vq.internal.context.getVariableMapper().resolveVariable('bindings') as DataRecord;
  const pushed = variable === 'bindings' && member ? ahead.get(bindings) : undefined;
  if (pushed) {
    setMember(pushed, member, ownMember(bindings, member));
  }
}

/**
 * What the Java side tells of `bindings` until it answers is dropped then, and no answer to a question from before counts
 * any more.
 */
function leave(
  bindings: DataRecord | undefined,
  method: string,
  params: unknown[],
  success?: Successes,
  failure?: Failures,
): void {
  forgetAllAnswers();
  noteChange(['bindings']);
  const pushed: DataRecord = {};
  if (bindings) {
    ahead.set(bindings, pushed);
  }
  const end = () => {
    for (const [name, value] of Object.entries(pushed)) {
      if (ownMember(bindings, name) === value) {
        Reflect.deleteProperty(bindings!, name);
      }
    }
    ahead.delete(bindings!);
  };
  invokeModel(method, params, [end, ...toList(success)], [end, ...toList(failure)]);
}

function logBindings(method: string): void {
  const bindings = () => qiv.vq.internal.context.getVariableMapper().resolveVariable('bindings');
  const lines = () => ['*******', '', `Bindings = ${stringify(bindings())}`, '', '*******'];
  logFine('qiv', method, () => lines().join('\n'), level.FINER);
}
