import { getTerms, namesOf, spellTarget } from '../../core';
import { listBound } from '../tree/present-attributes';
import { findAt, isInPlainRow, isWithinPlainRow } from '../tree/successor';
import { getTarget } from '../tree/write-attribute';
import type { ZuxNode } from '../tree/zux-node';
import { askForIds, isReplaced, listIds, listRecords, type ShownRecord } from './shown-records';

/**
 * Where the user sees a component's value: its path, and the records that it leads through. What he enters there is meant
 * for these.
 */
export class RecordPlace {
  private readonly path: string | null;
  private readonly records: readonly ShownRecord[];

  constructor(
    private readonly node: ZuxNode,
    private readonly name = 'value',
  ) {
    // A row of a plain list is found again with its component.
    this.path = isWithinPlainRow(node) ? null : findPath(node, name);
    this.records = this.path ? listRecords(`#{${this.path}}`) : [];
    askForIds();
  }

  /**
   * Expressions for what tells whether these are still the same, and where they stand: what an index is by now, and the plain
   * lists, whose rows are known by that alone on the Java side.
   */
  listQuestions(): string[] {
    const target = this.path === null ? null : getTarget(this.node, this.name);
    const indexes = (target ? getTerms(target) : []).filter(
      (term) => !this.path?.startsWith(spellTarget(term)),
    );
    return [...listIds(this.records), ...indexes.map((term) => `#{${term}}`), ...listPlainLists(this.node)];
  }

  /** Whether the model has come to hold another record there, or null. */
  hasAnother(): boolean {
    const present = findAt(this.node);
    if (!this.path) {
      return !present;
    }
    const path = findPath(present ?? this.node, this.name);
    return path === this.path ? this.records.some(isReplaced) : !this.hasMovedTo(path);
  }

  /** Whether its record stands there now, and an index has followed it. */
  private hasMovedTo(path: string | null): boolean {
    const id = this.records.at(-1)?.id;
    return Boolean(id && path && listRecords(`#{${path}}`).at(-1)?.id === id);
  }
}

/** As it is at this moment: an index may be a value itself. Texts around an expression lead nowhere. */
function findPath(node: ZuxNode, name: string): string | null {
  const target = getTarget(node, name);
  return target && namesOf(target) ? spellTarget(target.slice(2, -1)) : null;
}

/** Those in whose rows the node stands. */
function listPlainLists(node: ZuxNode): string[] {
  const { parent } = node;
  const lists = isInPlainRow(node) ? listBound(parent as ZuxNode, ['value']) : [];
  return [...lists.map(({ expression }) => expression), ...(parent ? listPlainLists(parent) : [])];
}
