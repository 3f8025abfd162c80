import { namesOf, spellTarget } from '../../core';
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
   * Expressions for what tells whether these are still the same, and where they stand. The rows of plain lists are known by
   * that alone on the Java side.
   */
  listQuestions(): string[] {
    return [...listIds(this.records), ...listPlainLists(this.node)];
  }

  /** Whether the model has come to hold another record there, or null. */
  hasAnother(): boolean {
    const present = findAt(this.node);
    const isElsewhere = this.path ? findPath(present ?? this.node, this.name) !== this.path : !present;
    return isElsewhere || this.records.some(isReplaced);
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
