import {
  askInPassing,
  hasAnswer,
  isJavaAvailable,
  isNull,
  isOutOfReach,
  namesOf,
  PartialRecord,
  readAt,
  spellStep,
  spellTarget,
} from '../../core';
import { findAt, isWithinPlainRow } from '../tree/successor';
import { getTarget } from '../tree/write-attribute';
import type { ZuxNode } from '../tree/zux-node';

/** A record on the way to a value, with its `id` as far as that is known. */
interface Holder {
  names: readonly string[];
  id: unknown;
}

/** These lead to what a page or a collection has, and are no records themselves. */
const NO_RECORD = /^bindings$|Scope$|^collectionModel$|^treeNodeBindings$|^providers$/;

/**
 * Where a component's value belongs: its path, and the records that it leads through. A record is known by its `id`; without
 * that the place decides.
 */
export class RecordPlace {
  private readonly path: string | null;
  private readonly holders: Holder[];

  constructor(
    private readonly node: ZuxNode,
    private readonly name = 'value',
  ) {
    // A row of a plain list is found again with its component.
    this.path = isWithinPlainRow(node) ? null : findPath(node, name);
    this.holders = this.path ? listHolders(this.path) : [];
  }

  /** For who is about to enter something: asks which records these are, where the page hasn't read that. */
  ask(): void {
    // The rows of a collection are known by their keys.
    const unknown = this.holders.filter(({ names }) => isUnread(names) && names.at(-2) !== 'providers');
    const expressions = unknown.map(({ names }) => toExpression([...names, 'id']));
    const asked = expressions.filter((expression) => !(hasAnswer(expression) || isOutOfReach(expression)));
    if (asked.length > 0 && isJavaAvailable()) {
      askInPassing(asked, (ids) => {
        for (const [index, holder] of unknown.entries()) {
          holder.id ??= toId(ids.get(expressions[index]));
        }
      });
    }
  }

  /** Whether the model has come to hold another record there, or none. */
  isLeft(): boolean {
    const present = findAt(this.node);
    const isElsewhere = this.path ? findPath(present ?? this.node, this.name) !== this.path : !present;
    return isElsewhere || this.holders.some(hasGone);
  }
}

/** For what the user begins to change: whom it is meant for is asked for at once. */
export function noteRecord(node: ZuxNode): RecordPlace {
  const place = new RecordPlace(node);
  place.ask();
  return place;
}

/** As it is at this moment: an index may be a value itself. */
function findPath(node: ZuxNode, name: string): string | null {
  const target = getTarget(node, name);
  return target && spellTarget(target.slice(2, -1));
}

function listHolders(path: string): Holder[] {
  const names = namesOf(`#{${path}}`) ?? [];
  const holders: Holder[] = [];
  for (let end = 1; end < names.length; end++) {
    const holder = names.slice(0, end);
    if (!NO_RECORD.test(holder.at(-1) as string)) {
      holders.push({ names: holder, id: toId(readAt([...holder, 'id'])) });
    }
  }
  return holders;
}

function hasGone({ names, id }: Holder): boolean {
  const present = toId(readAt([...names, 'id']));
  return isNull(readAt(names)) || (id !== undefined && present !== undefined && present !== id);
}

/** A record that was sent as a whole has all that the model knows of it. */
function isUnread(names: readonly string[]): boolean {
  const record = readAt(names);
  return record === undefined || (record instanceof PartialRecord && record.id === undefined);
}

/** A record that is new to the model has none yet. */
function toId(id: unknown): string | undefined {
  return id === undefined || isNull(id) ? undefined : String(id);
}

function toExpression([variable, ...steps]: string[]): string {
  return `#{${variable}${steps.map(spellStep).join('')}}`;
}
