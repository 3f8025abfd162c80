import { commonSpelling, findMovingIndex, getTerms, namesOf, parse } from '../../core';
import { listBound } from '../tree/present-attributes';
import { findAt, isInPlainRow, isWithinPlainRow } from '../tree/successor';
import { getTarget } from '../tree/write-attribute';
import type { ZuxNode } from '../tree/zux-node';
import { askForIds, isReplaced, listIds, listRecords, type ShownRecord } from './shown-records';

/** Where the user sees a component's value: the records that lead to it. What he enters there is meant for these. */
export class RecordPlace {
  /** Null in the row of a plain list, which is found again with its component, and where no path leads. */
  private readonly target: string | null;
  private readonly records: readonly ShownRecord[];
  /** Where the value stands, if it is one of a list itself. */
  private readonly place: string | undefined;

  constructor(
    private readonly node: ZuxNode,
    name = 'value',
  ) {
    const target = isWithinPlainRow(node) ? null : getTarget(node, name);
    this.target = target && parse(target).isPath() ? target : null;
    this.records = this.target ? listRecords(this.target) : [];
    this.place = this.findPlace();
    askForIds();
  }

  /**
   * Expressions for what tells whether these are still the same: their ids, what an index is by now, and the plain lists,
   * whose rows are known by their places alone on the Java side.
   */
  listQuestions(): string[] {
    const terms = this.target ? getTerms(this.target) : [];
    const indexed = terms.some(isMoving) ? terms : [];
    return [...listIds(this.records), ...indexed.map((term) => `#{${term}}`), ...listPlainLists(this.node)];
  }

  /** Whether the model has come to hold another record there, or null. */
  hasAnother(): boolean {
    const place = this.findPlace();
    const hasMoved = place !== this.place && Boolean(place && this.place);
    return this.target ? hasMoved || this.records.some(isReplaced) : !findAt(this.node);
  }

  /** Unknown as long as its index is. */
  private findPlace(): string | undefined {
    return this.target?.endsWith(']}') ? namesOf(this.target)?.join('\n') : undefined;
  }
}

/** Whether it has an index that is a value itself. */
const isMoving = (term: string) => findMovingIndex(commonSpelling(term)) >= 0;

/** Those in whose rows the node stands. */
function listPlainLists(node: ZuxNode): string[] {
  const { parent } = node;
  const lists = isInPlainRow(node) ? listBound(parent as ZuxNode, ['value']) : [];
  return [...lists.map(({ expression }) => expression), ...(parent ? listPlainLists(parent) : [])];
}
