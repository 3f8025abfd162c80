import { notifyDataChangeListeners } from '../../events/notification';
import { noteChange } from './question';

export function addVariable(name: string, value: unknown): void {
  qiv.vq.internal.context.setVariable(name, value);
}

export function removeVariable(name: string): void {
  qiv.vq.internal.context.removeVariable(name);
}

/**
 * Runs a walk over rows that sets the variable to one after another. It may belong to a row around them, or to the
 * page: it gets its former value back.
 */
export function withRowVariable<T>(name: string, walk: () => T): T {
  const variables = qiv.vq.internal.context.getVariableMapper();
  const { rowNames } = variables;
  const former = variables.resolveVariable(name);
  const wasRow = rowNames.has(name);
  rowNames.add(name);
  try {
    return walk();
  } finally {
    if (!wasRow) {
      rowNames.delete(name);
    }
    if (former === undefined) {
      removeVariable(name);
    } else {
      addVariable(name, former);
    }
  }
}

/** Sets the variable and tells the listeners of its name. */
export function setVariable(name: string, value: unknown): void {
  addVariable(name, value);
  noteChange([name]);
  notifyDataChangeListeners(name);
}
