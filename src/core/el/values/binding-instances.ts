import { level, logInfoResource } from '../../base';
import type { ListenerMap } from '../../events/listeners';
import { stringify } from '../../util/stringify';
import { PartialRecord } from '../partial-record';
import { logFine } from './fine-log';

/** What the variable `bindings` holds for one page instance, with the listeners of the terms under it. */
export interface BindingInstance {
  bindings: object;
  dataChangeListeners: ListenerMap;
}

const instances = new Map<string, BindingInstance>();
let current = getBindingInstance('default');

export function getCurrentBindingInstance(): BindingInstance {
  return current;
}

/** The instance of that key, new when there is none. */
export function getBindingInstance(key: string): BindingInstance {
  let instance = instances.get(key);
  if (!instance) {
    instance = { bindings: new PartialRecord(), dataChangeListeners: new Map() };
    instances.set(key, instance);
  }
  const message = () => `getBindingInstance for '${key}' = ${stringify(instance)}`;
  logFine('qiv.vq.internal.el', 'getBindingInstance', message, level.FINER);
  return instance;
}

/** Shows the values that were cached under `bindings` while that instance was current. */
export function switchBindingInstance(key: string): void {
  const message = () => `switchBindingInstance to '${key}'`;
  logFine('qiv.vq.internal.el', 'switchBindingInstance', message, level.FINER);
  current = getBindingInstance(key);
  showBindings(current.bindings);
}

/** Starts with empty `bindings`, which it returns. The current instance keeps its values for the next switch to it. */
export function resetBindingContext(): PartialRecord {
  const bindings = new PartialRecord();
  try {
    showBindings(bindings);
    qiv.vq.internal.context.clearWeakReferences();
    current.dataChangeListeners = new Map();
  } catch (error) {
    const label = 'qiv.vq.internal.el.resetBindingContext';
    logInfoResource('QIVInfoBundle', level.SEVERE, label, 'MSG_ERROR_RESETTING_BINDING_CONTEXT', error);
  }
  return bindings;
}

function showBindings(bindings: object): void {
  const { context } = qiv.vq.internal;
  context.removeVariable('bindings');
  context.setVariable('bindings', bindings);
}
