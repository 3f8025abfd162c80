import { level, logInfoResource } from '../base';
import { parse } from '../el/parser';
import { commonSpelling } from '../el/spelling';
import { getCurrentBindingInstance } from '../el/values/binding-instances';
import { logFine } from '../el/values/fine-log';

/** Called with the expression under which it was registered. */
export type DataChangeListener = (expression: string) => void;

/** What is registered for one term: every callback is called for every expression. */
export interface ListenerEntry {
  id: string[];
  callback: DataChangeListener[];
}
export type ListenerMap = Map<string, ListenerEntry>;

const globalListeners: ListenerMap = new Map();

/** Listeners of terms under "bindings" belong to the binding instance that is current now. */
function listenersFor(term: string): ListenerMap {
  return term.startsWith('bindings') ? getCurrentBindingInstance().dataChangeListeners : globalListeners;
}

export function getListenerEntry(term: string): ListenerEntry | undefined {
  return listenersFor(term).get(commonSpelling(term));
}

export function addDataChangeListeners(expression: string, callback: DataChangeListener): void {
  const log = (text: string, at = level.FINE) => logFine('qiv', 'addDataChangeListeners', () => text, at);
  for (const term of parse(expression).dependencies()) {
    const entry = getListenerEntry(term) ?? { id: [], callback: [] };
    listenersFor(term).set(commonSpelling(term), entry);
    if (entry.id.includes(expression)) {
      log(`addDataChangeListener ${term} id=${expression} was already registered.`, level.FINER);
    } else {
      entry.id.push(expression);
    }
    // Pages register again each time they are shown, with a new function made from the same code.
    if (entry.callback.some((other) => String(other) === String(callback))) {
      log(`variable ${term} already has this callback registered.`);
    } else {
      entry.callback.push(callback);
    }
    log(`there are now ${entry.id.length} different listener's IDs.`);
    log(`there are now ${entry.callback.length} different callbacks registered.`);
  }
}

/** The callbacks of a term stay as long as another expression of it does. */
export function removeDataChangeListeners(expression: string): void {
  for (const term of parse(expression).dependencies()) {
    const entry = getListenerEntry(term);
    if (entry) {
      logFine('qiv', 'removeDataChangeListeners', () => `removing the ${expression} listener.`);
      entry.id = entry.id.filter((id) => id !== expression);
      if (entry.id.length === 0) {
        listenersFor(term).delete(commonSpelling(term));
      }
    } else {
      const message = `there is no listener for ${term}`;
      logInfoResource(
        'QIVInfoBundle',
        level.WARNING,
        'qiv.removeDataChangeListeners',
        'MSG_EXCEPTION',
        message,
      );
    }
  }
}
