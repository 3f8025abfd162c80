import {
  askInPassing,
  isJavaAvailable,
  isNull,
  isOutOfReach,
  namesOf,
  notifyDataChangeListeners,
  PartialRecord,
  readAt,
  readCache,
  removeCacheVariable,
  setLocalValue,
  spellStep,
} from '../../core';
import { isWithinPlainRow } from '../tree/successor';
import { getTarget } from '../tree/write-attribute';
import type { ZuxNode } from '../tree/zux-node';

type Names = readonly string[];

/** A record that a value stands in. */
export interface ShownRecord {
  readonly names: Names;
  /** What the cache had there; undefined when that was no more than its `id`. */
  readonly record: unknown;
  /** What it is known by; null for one that has none, or whose `id` has been asked for. */
  id: string | null | undefined;
}

/** These lead to what a page or a collection has, and are no records themselves. */
const NO_RECORD = /^bindings$|Scope$|^collectionModel$|^treeNodeBindings$|^providers$/;

/** The records whose values the user can change, as the page shows them. The model may have others there by now. */
const shown = new Map<string, ShownRecord>();
/** The ids that the user can change himself: they don't tell one record from another. */
const editableIds = new Set<string>();
/** Those whose ids have been asked for, and aren't told yet. */
const awaited = new Set<ShownRecord>();

/** Names the attribute that the user's input goes to; validation looks at the first one that is named. */
export function registerInputValue(node: ZuxNode, name: string): void {
  node.__attrToValidate ??= name;
  noteRecords(node, name);
}

/** For what the user can change. */
export function noteRecords(node: ZuxNode, name = 'value'): void {
  node.storeModifyableEl(name);
  const target = isWithinPlainRow(node) ? null : getTarget(node, name);
  // The rows of a collection are known by their keys.
  const [path] = (target ?? '').slice(2, -1).split('.collectionModel', 1);
  if (path.endsWith('.id')) {
    editableIds.add(path);
  }
  for (const names of path ? listHolders(path) : []) {
    if (!shown.has(toPath(names))) {
      shown.set(toPath(names), look(names));
    }
  }
}

/** Those that a path leads through. */
export function listRecords(path: string): ShownRecord[] {
  return listHolders(path).map((names) => shown.get(toPath(names)) ?? look(names));
}

/** Whether the model has come to hold another record there, or null. */
export function hasGone({ names, id }: ShownRecord): boolean {
  const present = look(names);
  const isKnown = typeof id === 'string' && typeof present.id === 'string';
  return isNull(present.record) || (isKnown && present.id !== id);
}

/** Expressions for the ids that these are known by, less those that the model has none of by now. */
export function listIds(records: readonly ShownRecord[]): string[] {
  const isKnown = ({ names, id }: ShownRecord) => typeof id === 'string' && look(names).id !== null;
  return records.filter(isKnown).map(toExpression);
}

/** The same for all that the page shows, with those that have just been asked for: what comes after may change them. */
export function listShownIds(): string[] {
  return [...listIds([...shown.values()]), ...[...awaited].map(toExpression)];
}

/** Once the page shows what the model has now. */
export function showRecords(): void {
  for (const [path, former] of shown) {
    const present = look(former.names);
    const hasNewId = present.id !== undefined && present.id !== former.id;
    // While a record is asked for anew, the former one stays on the page.
    if (present.record !== undefined && (present.record !== former.record || hasNewId)) {
      shown.set(path, present);
    }
  }
}

/** For ids that have changed. Where Java hasn't sent the record yet, all else that the cache has of it is the former one's. */
export function forgetReplaced(changed: readonly string[]): void {
  const replaced = [...shown].filter(
    ([path, shownRecord]) =>
      changed.includes(`${path}.id`) &&
      hasGone(shownRecord) &&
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
  awaited.clear();
  editableIds.clear();
}

/**
 * To be called before the user changes anything, or has the model do so: whose values are these? Nobody hears of it when the
 * model can't tell.
 */
export function askForIds(): void {
  const unknown = [...shown.values()].filter(
    (each) => each.id === undefined && each.record !== undefined && !isOutOfReach(toExpression(each)),
  );
  if (unknown.length > 0 && isJavaAvailable()) {
    for (const each of unknown) {
      each.id = null;
      awaited.add(each);
    }
    askInPassing(unknown.map(toExpression), (ids) => {
      for (const each of unknown) {
        awaited.delete(each);
        each.id ??= toId(ids.get(toExpression(each)));
      }
    });
  }
}

function listHolders(path: string): Names[] {
  const names = namesOf(`#{${path}}`) ?? [];
  const holders = names.slice(1).map((_, index) => names.slice(0, index + 1));
  return holders.filter((holder) => !NO_RECORD.test(holder.at(-1) as string));
}

function look(names: Names): ShownRecord {
  const record = readAt(names);
  const id = editableIds.has(toPath([...names, 'id'])) ? null : readAt([...names, 'id']);
  // One that was sent as a whole has all that the model knows of it.
  const isUnread = record === undefined || record instanceof PartialRecord;
  const hasOnlyId = isUnread && Object.keys(record ?? {}).join() === 'id';
  return {
    names,
    record: hasOnlyId ? undefined : record,
    id: id === undefined && isUnread ? undefined : toId(id),
  };
}

function toId(id: unknown): string | null {
  return id === undefined || isNull(id) ? null : String(id);
}

const toPath = ([variable, ...steps]: Names) => variable + steps.map(spellStep).join('');
/** An index stands in brackets. */
const toExpression = ({ names }: ShownRecord) =>
  `#{${toPath([...names, 'id']).replace(/\.(\d[^.[]*)/g, "['$1']")}}`;
