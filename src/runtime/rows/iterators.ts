import { getRow, TreeNodeIterator } from '../../core';
import type { StampKey } from '../types';

/** One way to walk over a plain list and over the cached rows of a collection. */
export interface RowIterator {
  next(): unknown;
  hasNext(): boolean;
  isTreeNodeIterator(): boolean;
  /** How many rows can be walked now. */
  getAvailableCount(): number;
  getTotalCount(): number;
  getRowKey(): StampKey;
  /** The row that `next` or `setCurrentRowKey` has moved to; when wanted, also one that is to be fetched again. */
  getCurrentRow(withStale?: boolean): unknown;
  /** The row after this one comes next; -1 starts again. */
  setCurrentIndex(index: number): void;
  setCurrentRowKey(key: string | number): boolean;
}

/** Takes a list, or the cursor that a collection's attribute holds. */
export function createIterator(collection: unknown): RowIterator {
  return collection instanceof TreeNodeIterator
    ? new TreeNodeIteratorAdapter(collection)
    : new ArrayIterator(collection as ArrayLike<unknown>);
}

export class ArrayIterator implements RowIterator {
  private position = -1;
  private readonly length: number;

  constructor(private readonly list: ArrayLike<unknown>) {
    this.length = list.length;
  }

  next(): unknown {
    return this.hasNext() ? this.list[++this.position] : undefined;
  }

  hasNext(): boolean {
    return this.position + 1 < this.length;
  }

  isTreeNodeIterator(): boolean {
    return false;
  }

  getAvailableCount(): number {
    return this.length;
  }

  getTotalCount(): number {
    return this.length;
  }

  getRowKey(): StampKey {
    if (this.position < 0) {
      return null;
    }
    const item = this.list[this.position] as { rowKey?: unknown } | null | undefined;
    return typeof item?.rowKey === 'function' ? item.rowKey() : this.position;
  }

  getCurrentRow(): unknown {
    return this.list[this.position];
  }

  setCurrentIndex(index: number): void {
    this.position = index;
  }

  setCurrentRowKey(key: string | number): boolean {
    const isHere = () => String(this.getRowKey()) === String(key);
    // Few rows have a key of their own.
    this.position = Number(key) < this.length ? Number(key) : -1;
    if (isHere()) {
      return true;
    }
    this.position = -1;
    while (!isHere() && this.hasNext()) {
      this.next();
    }
    return isHere();
  }
}

class TreeNodeIteratorAdapter implements RowIterator {
  /** While an adapter lives, the browser keeps its compiled code for them. */
  static readonly kept = new TreeNodeIteratorAdapter({} as TreeNodeIterator);
  private hasStarted = false;

  constructor(private readonly cursor: TreeNodeIterator) {}

  next(): unknown {
    const row = this.hasStarted ? this.cursor.localNext() : this.cursor.localFirst();
    this.hasStarted ||= row !== undefined;
    return row;
  }

  hasNext(): boolean {
    const bindings = this.cursor.getTreeNodeBindings();
    const next = this.hasStarted ? this.cursor.getCurrentIndex() + 1 : 0;
    return getRow(bindings, bindings.keys[next]) !== undefined;
  }

  isTreeNodeIterator(): boolean {
    return true;
  }

  getAvailableCount(): number {
    return this.cursor.getCachedRowCount(0);
  }

  getTotalCount(): number {
    return this.cursor.treeNodeBindings.keys.length;
  }

  getRowKey(): StampKey {
    return this.hasStarted ? (this.cursor.getCurrentKey() ?? null) : null;
  }

  getCurrentRow(withStale = false): unknown {
    return this.cursor.getCachedNode() ?? (withStale ? this.cursor.getStaleNode() : undefined);
  }

  setCurrentIndex(index: number): void {
    this.cursor.setCurrentIndex(index);
    this.hasStarted = index !== -1;
  }

  setCurrentRowKey(key: string | number): boolean {
    const isFound = this.cursor.setCurrentRowKey(key);
    this.hasStarted ||= isFound;
    return isFound;
  }
}
