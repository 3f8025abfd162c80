import { level, logInfoResource } from '../base';
import { namesOf, rowNames, splitPath } from '../el/names';
import { isNull, known, type Null } from '../el/null-value';
import { setMember } from '../el/own-member';
import { parse } from '../el/parser';
import { type CollectionModel, type DataRecord, getBindingsOf, noteChangedKeys } from '../el/rows/tree-node';
import { notePush } from '../el/values/binding-context';
import { logFine } from '../el/values/fine-log';
import { forgetAnswers } from '../el/values/kept-answers';
import { readCache } from '../el/values/local-value';
import { writeAt } from '../el/values/model-values';
import { noteChange } from '../el/values/question';
import { isCacheable } from '../el/values/set-local-value';
import { start, stop } from '../perf/timing';
import { PropertyNotWritableException } from '../util/exceptions';
import { stringify } from '../util/stringify';
import { isType } from '../util/type-tests';
import {
  type CollectionChange,
  type CollectionChangeDetails,
  notifyDataChangeListeners,
} from './notification';

/** What the Java side sends when its model changes. */
export interface DataChangeEvent {
  /** Term -> new value. */
  variableChanges?: DataRecord | null;
  /** Path of a collection -> what happened to it. */
  providerChanges?: Record<string, ProviderChange | Null> | Null;
}

interface ProviderChange {
  /** Term -> new value. */
  columnAttributes?: DataRecord | null;
  /** By row key; what stands under the keys of dropped rows isn't read. */
  providers?: RowChanges | Null;
}
type RowChanges = Partial<Record<'create' | 'update' | 'dirty' | 'remove', DataRecord | null>>;

interface ChangeSet {
  names: string[];
  details: CollectionChangeDetails;
}

const LABEL = 'qiv.vq.api.processDataChangeEvent';

const logProblem = (key: string, ...args: unknown[]) =>
  logInfoResource('QIVInfoBundle', level.WARNING, LABEL, key, ...args);

/** Writes the changes into the cache, then tells the listeners. */
export function processDataChangeEvent(event: DataChangeEvent): void {
  const log = (text: () => string) => logFine('qiv.vq.api', 'processDataChangeEvent', text);
  start(LABEL);
  try {
    log(() => `processing a data change event with ${stringify(event)}`);
    const changes: ChangeSet = { names: [], details: {} };
    try {
      applyVariableChanges(known(event.variableChanges) ?? {}, changes);
    } catch (error) {
      logProblem('MSG_ERROR_PROCESSING_VAR_CHANGES', error);
    }
    try {
      for (const [path, change] of Object.entries(known(event.providerChanges) ?? {})) {
        applyProviderChange(path, known(change) ?? {}, changes);
      }
    } catch (error) {
      logProblem('MSG_ERROR_PROCESSING_PROVIDER_CHANGES', error);
    }
    notifyDataChangeListeners(changes.names, changes.details);
  } catch (error) {
    logInfoResource('QIVInfoBundle', level.SEVERE, LABEL, 'MSG_ERROR_PROCESSING_DATA_CHANGE_EVENT', error);
  } finally {
    stop(LABEL);
    log(() => 'process data change event done');
  }
}

function applyVariableChanges(values: DataRecord, { names, details }: ChangeSet): void {
  const terms = Object.keys(values);
  updateGenericCacheElement(values, false);
  for (const term of terms) {
    names.push(term);
    const alias = qiv.vq.internal.context.getWeakReference(term);
    if (alias !== undefined) {
      names.push(alias);
    }
    if (isType(values[term], 'TreeBindings')) {
      setMember(details, term, { itemized: false });
    }
  }
}

function applyProviderChange(path: string, change: ProviderChange, { names, details }: ChangeSet): void {
  updateGenericCacheElement(change.columnAttributes, true);
  const rows = known(change.providers);
  if (!rows) {
    return;
  }
  const name = `${path}.collectionModel`;
  forgetAnswers(splitPath(qiv.vq.internal.context, name));
  for (const key of Object.values(rows).flatMap((some) => Object.keys(known(some) ?? {}))) {
    noteChange(rowNames(path, key));
  }
  const model = known(readCache(`#{${name}}`)) as CollectionModel | undefined;
  if (!model) {
    const advice = `Warning: received a data change event before #{${name}} has been cached.`;
    logFine('qiv.vq.api', 'processDataChangeEvent', () => `${advice}  Ignoring the change.`);
    return;
  }
  setMember(details, name, applyRowChanges(path, model, rows));
  names.push(name);
}

/** The list of keys stays as it is: who walks the rows asks for the present one. */
function applyRowChanges(
  path: string,
  model: CollectionModel,
  { create, update, dirty, remove }: RowChanges,
): CollectionChange {
  const bindings = getBindingsOf(model);
  const { providers } = bindings;
  model.treeNodeBindings = bindings;

  const forEachKey = (
    rows: DataRecord | null | undefined,
    problem: string,
    apply: (key: string, row: unknown) => void,
  ): string[] => {
    const changes = known(rows) ?? {};
    const keys = Object.keys(changes);
    for (const key of keys) {
      try {
        apply(key, changes[key]);
      } catch (error) {
        logProblem(`MSG_ERROR_PROCESSING_${problem}_DATA_CHANGE`, path, error);
      }
    }
    return keys;
  };
  const drop = (key: string) => {
    delete providers[key];
  };
  const store = (key: string, row: unknown) => setMember(providers, key, row);
  const created = forEachKey(create, 'CREATE', store);
  const updated = forEachKey(update, 'UPDATE', store);
  const dirtied = forEachKey(dirty, 'REMOVE', drop);
  const deleted = forEachKey(remove, 'REMOVE', drop);
  if (created.length + deleted.length > 0) {
    const keys = new Set(bindings.keys.map(String));
    if (created.some((key) => !keys.has(key)) || deleted.some((key) => keys.has(key))) {
      noteChangedKeys(model);
    }
  }
  return { itemized: true, created: created.map((key) => ({ key })), updated, deleted, dirtied };
}

/** Writes values by their terms. Rows made before this look for their collection anew. */
export function updateGenericCacheElement(values?: DataRecord | null, notify = true): void {
  const label = 'qiv.vq.internal.api.updateGenericCacheElement';
  qiv.vq.internal.context.updateModId();
  try {
    const changes = known(values) ?? {};
    const terms = Object.keys(changes);
    if (terms.length === 0) {
      return;
    }
    // An index may be told of beside what it leads to.
    const hasIndex = (term: string) => Number(term.includes('['));
    for (const term of [...terms].sort((a, b) => hasIndex(a) - hasIndex(b))) {
      try {
        writeValue(term, changes[term]);
      } catch (error) {
        logInfoResource('QIVInfoBundle', level.SEVERE, label, 'MSG_UNABLE_TO_SET_DATA_CHANGE_VALS', error);
      }
    }
    if (notify) {
      notifyDataChangeListeners(terms);
    }
  } catch {
    logInfoResource('QIVInfoBundle', level.WARNING, label, 'MSG_ERROR_UPDATING_CACHE');
  }
}

function writeValue(term: string, value: unknown): void {
  const name = `#{${term}}`;
  const names = namesOf(name);
  if (!names) {
    forgetHolder(term);
    return;
  }
  noteChange(names);
  if (isCacheable({ name, value })) {
    writeAt(names, value, !isNull(value));
    notePush(names);
  }
}

/** While the page doesn't know an index, what it leads into may be wrong at any place. */
function forgetHolder(term: string): void {
  const holders = parse(`#{${term}}`).listHolders().reverse();
  const names = holders.map((holder) => namesOf(`#{${holder}}`)).find(Boolean);
  if (!names) {
    throw new PropertyNotWritableException(term);
  }
  noteChange(names);
  if (names.length > 1) {
    writeAt(names, undefined);
  }
}
