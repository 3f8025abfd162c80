import {
  askInPassing,
  commonSpelling,
  isJavaAvailable,
  isNull,
  isOutOfReach,
  type NameValuePair,
  namesOf,
  notifyDataChangeListeners,
  PartialRecord,
  parse,
  readAt,
  readCache,
  removeCacheVariable,
  setLocalValue,
  spellStep,
  spellTarget,
  wasRefused,
} from '../../core';
import { getNodesDependentOn } from '../tree/data-change-index';
import { isWithinPlainRow } from '../tree/successor';
import { getTarget } from '../tree/write-attribute';
import type { ZuxNode } from '../tree/zux-node';
import { readId } from '../util/record-id';
import { isEqual } from '../util/same-value';
import { isBean } from './beans';

type Names = readonly string[];

/** A record that a value stands in. */
export interface ShownRecord {
  /** The page's path to it, which may lead elsewhere when it has an index. */
  readonly term: string;
  /** Where it led when the page showed that. */
  names: Names | undefined;
  /** What the cache had there; undefined when that was no more than its `id`. */
  record: unknown;
  /** What it is known by: empty until it is stored, null when nobody can tell, undefined as long as the model hasn't told. */
  id: string | null | undefined;
  isAsked?: boolean;
}

/** These lead to what a page or a collection has, and are no records themselves. */
const NO_RECORD = /Scope$|\b(bindings(\.\w+)?|collectionModel|treeNodeBindings|providers)$/;

/** The records whose values the user can change, as the page shows them. The model may have others there by now. */
const shown = new Map<string, ShownRecord>();
/** The ids that the page itself writes: they don't tell one record from another. */
const writtenIds = new Set<string>();

/** Names the attribute that the user's input goes to; validation looks at the first one that is named. */
export function registerInputValue(node: ZuxNode, name: string): void {
  node.__attrToValidate ??= name;
  noteRecords(node, name);
}

/** For what the user can change. */
export function noteRecords(node: ZuxNode, name = 'value'): void {
  node.storeModifyableEl(name);
  const target = isWithinPlainRow(node) ? null : getTarget(node, name);
  if (!target) {
    return;
  }
  noteWritten(target);
  for (const term of listHolders(target)) {
    // The rows of a collection are known by their keys.
    if (!term.includes('.collectionModel') && !shown.has(term)) {
      shown.set(term, look(term));
    }
  }
}

/** For each expression that the page itself writes to. */
export function noteWritten(target: string): void {
  const names = namesOf(target);
  if (names?.at(-1) === 'id') {
    writtenIds.add(toPath(names));
  }
}

/** Those that the value stands in. Where the user has just chosen another one by an index, he means that already. */
export function listRecords(target: string): ShownRecord[] {
  return listHolders(target).map((term) => {
    const present = look(term);
    const seen = shown.get(term);
    return seen && present.names && !hasMoved(seen.names, present.names) ? seen : present;
  });
}

/** Whether the model surely has another record there by now, or none. */
export function isReplaced({ term, names, record, id }: ShownRecord): boolean {
  const present = look(term);
  if (isNull(present.record)) {
    return true;
  }
  if (id && typeof present.id === 'string') {
    return present.id !== id;
  }
  // An index leads elsewhere now, and who stood there still does.
  const isLeft = names !== undefined && term.endsWith(']') && hasMoved(names, present.names);
  return isLeft && isAlike(record, readAt(names)) && !isAlike(record, present.record);
}

/** The page may know only a part of the former one. */
function isAlike(former: unknown, present: unknown): boolean {
  return Object.entries(former ?? {}).every(([name, value]) =>
    isEqual(value, (present as Record<string, unknown> | undefined)?.[name]),
  );
}

/** Expressions for the ids that these are known by, less those that the model has none of by now. */
export function listIds(records: readonly ShownRecord[]): string[] {
  return records.filter(({ term, id }) => typeof id === 'string' && look(term).id !== null).map(toExpression);
}

/**
 * The same for all that the page shows, with those that have just been asked for, and with the texts by which the user knows
 * them: a method may bring others, or store these under another `id`.
 */
export function listShownIds(): string[] {
  const records = [...shown.values()];
  const asked = records.filter(({ id, isAsked }) => id === undefined && isAsked);
  const texts = records.filter(({ id, isAsked }) => id || isAsked).flatMap(listTexts);
  return [...listIds(records), ...asked.map(toExpression), ...texts];
}

/** Those that the page shows. */
function listTexts({ term, record }: ShownRecord): string[] {
  return Object.entries(record ?? {}).flatMap(([name, value]) => {
    const path = term + spellStep(name);
    const isText = typeof value === 'string' && value !== '' && name !== 'id';
    return isText && getNodesDependentOn(path).length > 0 ? `#{${path}}` : [];
  });
}

/** The same for those that a value stands in: they may be stored with it, and then get another one. */
export function listIdsAround(target: string): string[] {
  return listIds(listHolders(target).flatMap((term) => shown.get(term) ?? []));
}

/** For the answer to a value that was stored. A record that has got another `id` by that is still the same. */
export function noteStored(pairs: readonly NameValuePair[]): void {
  const values = new Map(pairs.map(({ name, value }) => [name, value]));
  for (const record of shown.values()) {
    const expression = toExpression(record);
    if (values.has(expression)) {
      record.id = toId(values.get(expression));
    }
  }
}

/** For what the model tells by itself. A record of which nothing but the `id` has changed is still the same. */
export function noteNewIds(changed: readonly string[]): void {
  const paths = changed.map(commonSpelling);
  for (const record of shown.values()) {
    const path = spellTarget(record.term);
    const around = paths.filter(
      (other) => `${other}.`.startsWith(`${path}.`) || path.startsWith(`${other}.`),
    );
    if (around.join() === `${path}.id`) {
      record.id = look(record.term).id;
    }
  }
}

/** Once the page shows what the model has now. */
export function followPage(): void {
  for (const [term, former] of shown) {
    const present = look(term);
    // While a record is asked for anew, the former one stays on the page.
    if (present.record === undefined) {
      continue;
    }
    if (present.id === former.id && (present.id || !hasMoved(former.names, present.names))) {
      former.names = present.names;
      former.record = present.record;
    } else if (present.id !== undefined || present.record !== former.record) {
      shown.set(term, present);
    }
  }
}

/** For ids that a method has changed. Where Java hasn't sent the record yet, all else that the cache has of it is the former one's. */
export function forgetReplaced(changed: readonly string[]): void {
  const renamed = [...shown.values()].filter(({ term }) => changed.includes(`${term}.id`));
  for (const record of renamed) {
    const texts = listTexts(record);
    if (texts.length > 0 && !texts.some((text) => changed.includes(text.slice(2, -1)))) {
      record.id = look(record.term).id;
    }
  }
  const replaced = renamed.filter((each) => isReplaced(each) && look(each.term).record === each.record);
  for (const { term } of replaced) {
    const path = spellTarget(term);
    const id = { name: `#{${path}.id}`, value: readCache(`#{${path}.id}`) };
    removeCacheVariable(path);
    setLocalValue(id, () => {}, null);
    notifyDataChangeListeners(path, {});
  }
}

export function clearRecords(): void {
  shown.clear();
  writtenIds.clear();
}

/**
 * To be called before the user changes anything, or has the model do so: whose values are these? Nobody hears of it when the
 * model can't tell.
 */
export function askForIds(): void {
  const unknown = [...shown.values()].filter(
    (each) => each.id === undefined && !each.isAsked && each.record !== undefined && canTellId(each),
  );
  if (unknown.length > 0 && isJavaAvailable()) {
    for (const each of unknown) {
      each.isAsked = true;
    }
    askInPassing(unknown.map(toExpression), (ids) => {
      for (const each of unknown) {
        each.id ??= toId(ids.get(toExpression(each)));
      }
    });
  }
}

function canTellId(record: ShownRecord): boolean {
  const expression = toExpression(record);
  return !isBean(record.names ?? []) && !isOutOfReach(expression) && !wasRefused(expression);
}

/** Neither a list is a record, nor an attribute binding, which holds a single value. */
function listHolders(target: string): string[] {
  const path = parse(target);
  const holders = path.listHolders();
  const isList = (term: string, index: number) =>
    /^(\[[^'"]|\.collectionModel$)/.test((holders[index + 1] ?? String(path)).slice(term.length));
  return holders.filter((term, index) => !NO_RECORD.test(term) && !isList(term, index));
}

function look(term: string): ShownRecord {
  const names = namesOf(`#{${term}}`);
  const record = names && readAt(names);
  const id = names && readAt([...names, 'id']);
  // One that was sent as a whole has all that the model knows of it.
  const isUnread = record === undefined || record instanceof PartialRecord;
  const hasOnlyId = isUnread && Object.keys(record ?? {}).join() === 'id';
  const isTold = id !== undefined || !isUnread;
  const isWritten = names && writtenIds.has(toPath([...names, 'id']));
  return {
    term,
    names,
    record: hasOnlyId ? undefined : record,
    id: isWritten ? null : isTold ? toId(id) : undefined,
  };
}

const hasMoved = (from?: Names, to?: Names) => Boolean(from && to && toPath(from) !== toPath(to));
const toId = (id: unknown) => (id === undefined ? null : (readId(id) ?? ''));
const toPath = ([variable, ...steps]: Names) => variable + steps.map(spellStep).join('');
const toExpression = ({ term }: ShownRecord) => `#{${term}.id}`;
