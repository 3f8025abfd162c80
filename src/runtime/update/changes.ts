/*
 * Holds what one update pass learns, in three layers: the rows of a collection, the attributes of
 * a node, and the nodes below one on the screen. The change tracker merges a node's attribute
 * records when it has several turns, then files them under the closest rendered node. From there
 * renderers read them to choose between refreshing and drawing anew.
 */
import type { CollectionChange } from '../../core';
import type { ZuxNode } from '../tree/zux-node';
import type { ZuxNodeState } from '../types';
import { getObjectValue } from '../util/values';

/** What became of a collection's rows. When the change isn't itemized, any of them may have changed. */
export class ZuxCollectionChange {
  constructor(private readonly details: CollectionChange) {}

  isItemized(): boolean {
    return this.details.itemized;
  }

  /**
   * Null means that nothing is known about single rows, while an empty list means that no row was
   * created.
   */
  getCreatedKeys(): string[] | null {
    return this.details.itemized ? (this.details.created ?? []).map(({ key }) => key) : null;
  }

  getDeletedKeys(): string[] | null {
    return this.details.itemized ? (this.details.deleted ?? []) : null;
  }

  getUpdatedKeys(): string[] | null {
    return this.details.itemized ? (this.details.updated ?? []) : null;
  }

  getDirtiedKeys(): string[] | null {
    return this.details.itemized ? (this.details.dirtied ?? []) : null;
  }
}

/** Which of a node's attributes have changed, with their old values. */
export class ZuxAttributeChange {
  private readonly oldValues = new Map<string, unknown>();
  private collectionChanges: Map<string, ZuxCollectionChange> | null = null;

  getChangedAttributeNames(): string[] {
    return [...this.oldValues.keys()];
  }

  hasChanged(name: string): boolean {
    return this.oldValues.has(name);
  }

  getSize(): number {
    return this.oldValues.size;
  }

  /** What the node's `getAttribute` gave before. */
  getOldValue(name: string): unknown {
    // An unchanged name and an old value of undefined both give undefined here; `hasChanged` tells
    // them apart.
    const value = this.oldValues.get(name);
    return value === undefined ? undefined : getObjectValue(value);
  }

  isCollectionChange(name: string): boolean {
    return this.collectionChanges?.has(name) ?? false;
  }

  getCollectionChange(name: string): ZuxCollectionChange | null {
    return this.collectionChanges?.get(name) ?? null;
  }

  __addChangedAttribute(name: string, oldValue: unknown, collectionChange?: ZuxCollectionChange): void {
    this.oldValues.set(name, oldValue);
    if (collectionChange) {
      this.collectionChanges ??= new Map();
      this.collectionChanges.set(name, collectionChange);
    }
  }

  /**
   * Earlier old values overwrite the ones here: if a value went from 1 to 2 and then to 3, this
   * record held 2 and now reports 1, which the page still shows.
   */
  __addEarlierChange({ oldValues }: ZuxAttributeChange): void {
    for (const [name, oldValue] of oldValues) {
      this.oldValues.set(name, oldValue);
    }
  }
}

/** What has changed below a node that is on the screen. */
export class ZuxDescendentChanges {
  private readonly changes = new Map<ZuxNode, { previousState: ZuxNodeState; change: ZuxAttributeChange }>();

  getAffectedNodes(): ZuxNode[] {
    return [...this.changes.keys()];
  }

  getChanges(node: ZuxNode): ZuxAttributeChange | undefined {
    return this.changes.get(node)?.change;
  }

  getPreviousNodeState(node: ZuxNode): ZuxNodeState | undefined {
    return this.changes.get(node)?.previousState;
  }

  /**
   * A second report replaces the first, so the caller must pass the state from before both and the
   * merged attributes.
   */
  __addZuxNode(node: ZuxNode, previousState: ZuxNodeState, change: ZuxAttributeChange): void {
    this.changes.set(node, { previousState, change });
  }
}
