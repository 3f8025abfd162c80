import {
  askInPassing,
  isDefinedBean,
  isJavaAvailable,
  isNull,
  isOutOfReach,
  type NameValuePair,
  namesOf,
  notifyDataChangeListeners,
  PartialRecord,
  readAt,
  readCache,
  removeCacheVariable,
  setLocalValue,
  spellStep,
  wasRefused,
} from '../../core';
import type { ZuxTag } from '../tags/zux-tag';
import { getPageRootNode } from '../tree/page-root';
import { isWithinPlainRow } from '../tree/successor';
import { getTarget } from '../tree/write-attribute';
import type { ZuxNode } from '../tree/zux-node';
import { readId } from '../util/record-id';

type Names = readonly string[];

/** A record that a value stands in. */
export interface ShownRecord {
  readonly names: Names;
  /** What the cache had there; undefined when that was no more than its `id`. */
  record: unknown;
  /** What it is known by: empty until it is stored, null when nobody can tell, undefined as long as the model hasn't told. */
  id: string | null | undefined;
  isAsked?: boolean;
}

/** These lead to what a page or a collection has, and are no records themselves. */
const NO_RECORD = /^bindings$|Scope$|^collectionModel$|^treeNodeBindings$|^providers$/;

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
  for (const names of listHolders(target)) {
    // The rows of a collection are known by their keys.
    if (!names.includes('collectionModel') && !shown.has(toPath(names))) {
      shown.set(toPath(names), look(names));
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

/** Those that the value stands in. */
export function listRecords(target: string): ShownRecord[] {
  return listHolders(target).map((names) => shown.get(toPath(names)) ?? look(names));
}

/** Whether the model surely has another record there by now, or none. */
export function isReplaced({ names, id }: ShownRecord): boolean {
  const present = look(names);
  return isNull(present.record) || (Boolean(id) && typeof present.id === 'string' && present.id !== id);
}

/** Expressions for the ids that these are known by, less those that the model has none of by now. */
export function listIds(records: readonly ShownRecord[]): string[] {
  return records
    .filter(({ names, id }) => typeof id === 'string' && look(names).id !== null)
    .map(toExpression);
}

/** The same for all that the page shows, with those that have just been asked for: what comes after may change them. */
export function listShownIds(): string[] {
  const records = [...shown.values()];
  const asked = records.filter(({ id, isAsked }) => id === undefined && isAsked);
  return [...listIds(records), ...asked.map(toExpression)];
}

/** The same for those that a value stands in: they may be stored with it, and then get another one. */
export function listIdsAround(target: string): string[] {
  return listIds(listHolders(target).flatMap((names) => shown.get(toPath(names)) ?? []));
}

/** For the answer to a value that was stored. A record that has got another `id` by that is still the same. */
export function noteStored(pairs: readonly NameValuePair[]): void {
  for (const { name, value } of pairs) {
    const names = namesOf(name) ?? [];
    const record = names.at(-1) === 'id' && shown.get(toPath(names.slice(0, -1)));
    if (record) {
      record.id = toId(value);
    }
  }
}

/** Once the page shows what the model has now. */
export function followPage(): void {
  for (const [path, former] of shown) {
    const present = look(former.names);
    // While a record is asked for anew, the former one stays on the page.
    if (present.record === undefined) {
      continue;
    }
    if (present.id === former.id) {
      former.record = present.record;
    } else if (present.id !== undefined || present.record !== former.record) {
      shown.set(path, present);
    }
  }
}

/** For ids that a method has changed. Where Java hasn't sent the record yet, all else that the cache has of it is the former one's. */
export function forgetReplaced(changed: readonly string[]): void {
  const replaced = [...shown].filter(
    ([path, shownRecord]) =>
      changed.includes(`${path}.id`) &&
      isReplaced(shownRecord) &&
      readAt(shownRecord.names) === shownRecord.record,
  );
  for (const [path] of replaced) {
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
  return !isBean(record.names) && !isOutOfReach(expression) && !wasRefused(expression);
}

/** Beans stay where they are. Few have an `id`, and Java logs it when others are asked for one. */
function isBean([variable, name, ...others]: Names): boolean {
  return name === undefined
    ? isCalled(variable, getPageRootNode()?.tag)
    : variable.endsWith('Scope') && others.length === 0 && isDefinedBean(name);
}

/** Whether the page calls methods of it. */
function isCalled(variable: string, tag?: ZuxTag): boolean {
  const isCall = ([name, text]: [string, string]) =>
    /Listener$|^action$|^binding$/.test(name) && text.startsWith(`#{${variable}.`);
  return (
    tag !== undefined && ([...tag.attr].some(isCall) || tag.children.some((each) => isCalled(variable, each)))
  );
}

/** Neither a collection is a record, nor an attribute binding, which holds a single value. */
function listHolders(target: string): Names[] {
  const names = namesOf(target) ?? [];
  return names
    .slice(0, -1)
    .flatMap((name, index) =>
      NO_RECORD.test(name) || names[index + 1] === 'collectionModel' || names[index - 1] === 'bindings'
        ? []
        : [names.slice(0, index + 1)],
    );
}

function look(names: Names): ShownRecord {
  const record = readAt(names);
  const id = readAt([...names, 'id']);
  // One that was sent as a whole has all that the model knows of it.
  const isUnread = record === undefined || record instanceof PartialRecord;
  const hasOnlyId = isUnread && Object.keys(record ?? {}).join() === 'id';
  const isTold = id !== undefined || !isUnread;
  return {
    names,
    record: hasOnlyId ? undefined : record,
    id: writtenIds.has(toPath([...names, 'id'])) ? null : isTold ? toId(id) : undefined,
  };
}

const toId = (id: unknown) => (id === undefined ? null : (readId(id) ?? ''));

const toPath = ([variable, ...steps]: Names) => variable + steps.map(spellStep).join('');
/** An index stands in brackets. */
const toExpression = ({ names }: ShownRecord) =>
  `#{${toPath([...names, 'id']).replace(/\.(\d[^.[]*)/g, "['$1']")}}`;
