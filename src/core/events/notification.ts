import { level, logInfoResource } from '../base';
import { type OneOrMore, toList } from '../el/values/callbacks';
import { logFine } from '../el/values/fine-log';
import { Performance } from '../perf/logger';
import { trace } from '../perf/timing';
import { stringify } from '../util/stringify';
import { getListenerEntry } from './listeners';

/** What happened to the rows of a collection: to which ones, or that it is another collection now. */
export type CollectionChange =
  | { itemized: false }
  | { itemized: true; created: { key: string }[]; updated: string[]; deleted: string[]; dirtied: string[] };

/** By the changed name. */
export type CollectionChangeDetails = Record<string, CollectionChange>;

export type BatchDataChangeListener = (
  names: string[],
  details: CollectionChangeDetails | null | undefined,
) => void;

export function addBatchDataChangeListener(listener: BatchDataChangeListener): void {
  const { batchDataChangeListeners } = qiv.vq.internal;
  if (!batchDataChangeListeners.includes(listener)) {
    batchDataChangeListeners.push(listener);
  }
}

export function removeBatchDataChangeListener(listener: BatchDataChangeListener): void {
  const { internal } = qiv.vq;
  internal.batchDataChangeListeners = internal.batchDataChangeListeners.filter((other) => other !== listener);
}

/** Tells the listeners of each name, then those that hear of all changes. */
export function notifyDataChangeListeners(
  names: OneOrMore<string>,
  details?: CollectionChangeDetails | null,
): void {
  const changed = toList(names);
  if (Performance.isLoggable(level.FINEST)) {
    const label = 'qiv.vq.internal.api.notifyDataChangeListeners';
    trace(label, changed.join(', '));
    trace(label, stringify(details));
  }
  notifyIndividualDataChangeListeners(changed);
  notifyBatchDataChangeListeners(changed, details);
}

export function notifyIndividualDataChangeListeners(names: readonly string[]): void {
  const log = (text: string, at = level.FINE) =>
    logFine('qiv.vq.internal.api', 'notifyIndividualDataChangeListeners', () => text, at);
  names.forEach((name, index) => {
    log(`**NDCL** Variable ${index}: ${name} has changed`);
    const entry = getListenerEntry(name);
    if (!entry) {
      log(`no listener set is defined for ${name}`, level.FINER);
      return;
    }
    for (const callback of entry.callback) {
      callForEach(entry.id, callback);
    }
  });
}

function callForEach(expressions: readonly string[], callback: (expression: string) => void): void {
  let current = '';
  try {
    for (current of expressions) {
      callback(current);
    }
  } catch (error) {
    const label = 'qiv.vq.internal.api.notifyIndividualDataChangeListeners';
    const key = 'MSG_ERROR_IN_INDIVIDUAL_NOTIFICATION_CALLBACK';
    logInfoResource('QIVInfoBundle', level.SEVERE, label, key, current, error);
  }
}

export function notifyBatchDataChangeListeners(
  names: string[],
  details?: CollectionChangeDetails | null,
): void {
  for (const listener of qiv.vq.internal.batchDataChangeListeners) {
    try {
      listener(names, details);
    } catch (error) {
      const label = 'qiv.vq.internal.api.notifyBatchDataChangeListeners';
      const key = 'MSG_ERROR_IN_BULK_NOTIFICATION_CALLBACK';
      logInfoResource('QIVInfoBundle', level.SEVERE, label, key, error);
    }
  }
}
