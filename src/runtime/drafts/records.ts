import {
  askInPassing,
  getTerms,
  isJavaAvailable,
  isNull,
  namesOf,
  notifyDataChangeListeners,
  PartialRecord,
  parse,
  readAt,
  readCache,
  removeCacheVariable,
  setLocalValue,
  spellTarget,
  wasRefused,
} from '../../core';
import { Deferred, outcomeOf, type Result, type Work } from '../../platform/dom';
import { cursorOf } from '../rows/walk-rows';
import { type BoundAttribute, listBound, readPresent } from '../tree/present-attributes';
import { findAt, isInPlainRow, isInRow, isWithinPlainRow } from '../tree/successor';
import { getTarget } from '../tree/write-attribute';
import type { ZuxNode } from '../tree/zux-node';
import { readId } from '../util/record-id';
import { isBean } from './beans';

/** A record that a value stands in, as the page shows it. The model may have another one there by now. */
interface ShownRecord {
  readonly term: string;
  /** Whom its `id` names: empty for nobody, undefined as long as the page hasn't asked. */
  id: string | undefined;
  /** While it has asked. */
  answer?: Result<unknown>;
}

/** What a page has leads to records. */
const NO_RECORD = /(Scope|\bbindings(\.\w+)?)$|\.collectionModel\b/;
/** Behind a list, or a collection, whose rows are known by their keys. */
const MEMBER_OF_LIST = /^(\[[^'"]|\.collectionModel\b)/;

/** Those whose values the user can change, by their terms. */
const shown = new Map<string, ShownRecord>();

/** Names the attribute that the user's input goes to; validation looks at the first one that is named. */
export function registerInputValue(node: ZuxNode, name: string): void {
  node.__attrToValidate ??= name;
  noteRecords(node, name);
}

/** For what the user can change. */
export function noteRecords(node: ZuxNode, name = 'value'): void {
  node.storeModifyableEl(name);
  for (const record of listRecords(node, name)) {
    shown.set(record.term, record);
  }
}

/** Where the user sees a component's value. What he enters there is meant for the records that it stands in. */
export class RecordPlace {
  private readonly records: readonly ShownRecord[];

  constructor(
    private readonly node: ZuxNode,
    name = 'value',
  ) {
    this.records = listRecords(node, name);
    askForIds();
  }

  /** Whether the model surely has another record there by now, or none. */
  hasAnother(): boolean {
    const { node, records } = this;
    return records.some(isReplaced) || (!findAt(node) && (isWithinPlainRow(node) || !isListed(node)));
  }

  /** Where the model has told of somebody before it has answered who stood there. */
  *findOut(): Work<void> {
    for (const { term, answer } of this.records) {
      if (answer && readPresentId(term)) {
        yield* outcomeOf(answer);
      }
    }
  }

  /** Whether an `id` or a row's key would tell of another one. */
  isKnown(): boolean {
    return this.records.some(({ id }) => id) || isInRow(this.node);
  }

  /** What tells of another one where the model has been silent. */
  listIds(): { expression: string }[] {
    const known = this.records.filter(({ id }) => id);
    return known.map((record) => ({ expression: toExpression(record) }));
  }
}

/** None in the row of a plain list, which is found again with its component. */
function listRecords(node: ZuxNode, name: string): ShownRecord[] {
  const target = isWithinPlainRow(node) ? null : getTarget(node, name);
  const path = target && parse(target);
  const isRecord = (term: string) =>
    !NO_RECORD.test(term) && !MEMBER_OF_LIST.test(String(path).slice(term.length));
  const terms = path ? path.listHolders().filter(isRecord) : [];
  return terms.map((term) => shown.get(term) ?? { term, id: readPresentId(term) });
}

/** Whether its collections still have the rows that it stands in: one may only not be drawn any more. */
function isListed({ key, parent }: ZuxNode): boolean {
  const keys = parent && cursorOf(parent)?.getTreeNodeBindings().keys.map(String);
  return !parent || ((key === null || !keys || keys.includes(String(key))) && isListed(parent));
}

/** Those in whose rows the node stands: the Java side knows these by their places alone. */
export function listPlainLists(node: ZuxNode): BoundAttribute[] {
  const { parent } = node;
  return parent
    ? [...(isInPlainRow(node) ? listBound(parent, ['value']) : []), ...listPlainLists(parent)]
    : [];
}

function isReplaced({ term, id }: ShownRecord): boolean {
  const present = readPresentId(term);
  return isNull(readMember(term)) || Boolean(id && present !== undefined && present !== id);
}

/** Once the page shows what the model has now. While a record is asked for anew, the former one stays there. */
export function followPage(): void {
  for (const { term, id } of shown.values()) {
    const present = readPresentId(term);
    const isAwaited = Object.keys(readMember(term) ?? {}).join() === 'id';
    if (present !== undefined && present !== id && !isAwaited) {
      shown.set(term, { term, id: present });
    }
  }
}

/** What the page itself writes, an `id` or an index, tells of no other record. */
export function noteWritten(target: string): void {
  for (const record of shown.values()) {
    if (record.id && getTerms(toExpression(record)).includes(target.slice(2, -1))) {
      record.id = '';
    }
  }
}

/** Expressions for the ids of all that the page shows: a method may bring others. */
export function listIds(): string[] {
  const known = [...shown.values()].filter(({ id }) => id !== undefined);
  return known.map(toExpression).filter((expression) => !wasRefused(expression));
}

/** To be called when a script's own method has run: plain beans don't tell whom it has brought. */
export function askForOthers(): void {
  readPresent(listIds().map((expression) => ({ expression })));
}

/** Where only an `id` is news, all else that the cache has of the record is the former one's. */
export function forgetReplaced(changed: readonly string[]): void {
  for (const record of shown.values()) {
    const { term } = record;
    const told = changed.filter((other) => other.startsWith(`${term}.`));
    if (told.join() === `${term}.id` && isReplaced(record)) {
      const path = spellTarget(term);
      const id = { name: `#{${path}.id}`, value: readCache(`#{${path}.id}`) };
      removeCacheVariable(path);
      setLocalValue(id, () => {}, null);
      notifyDataChangeListeners(path, {});
    }
  }
}

export function clearRecords(): void {
  shown.clear();
}

/** To be called before the user changes anything, or has the model do so: whose values are these? */
export function askForIds(): void {
  const unknown = [...shown.values()].filter((record) => record.id === undefined && canTellId(record));
  if (unknown.length > 0 && isJavaAvailable()) {
    const answer = new Deferred();
    for (const record of unknown) {
      Object.assign(record, { id: '', answer });
    }
    askInPassing(unknown.map(toExpression), (ids) => {
      for (const record of unknown) {
        record.id ||= readId(ids.get(toExpression(record))) ?? '';
      }
      answer.resolve(undefined);
    });
  }
}

/** A record that was sent as a whole has all that the model knows of it. */
function canTellId(record: ShownRecord): boolean {
  const isUnread = readMember(record.term) instanceof PartialRecord && !wasRefused(toExpression(record));
  // Beans needn't be looked at again.
  return isUnread && !(isBean(namesOf(`#{${record.term}}`) ?? []) && shown.delete(record.term));
}

function readPresentId(term: string): string | undefined {
  const id = readMember(term, 'id');
  return id === undefined ? undefined : (readId(id) ?? '');
}

/** What the cache has there, or has of it. */
function readMember(term: string, ...steps: string[]): unknown {
  const names = namesOf(`#{${term}}`);
  return names && readAt([...names, ...steps]);
}

const toExpression = ({ term }: ShownRecord) => `#{${term}.id}`;
