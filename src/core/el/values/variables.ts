import { notifyDataChangeListeners } from '../../events/notification';

export function addVariable(name: string, value: unknown): void {
  qiv.vq.internal.context.setVariable(name, value);
}

export function removeVariable(name: string): void {
  qiv.vq.internal.context.removeVariable(name);
}

/** Sets the variable and tells the listeners of its name. */
export function setVariable(name: string, value: unknown): void {
  addVariable(name, value);
  notifyDataChangeListeners(name);
}
