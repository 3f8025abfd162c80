import { addVariable, getLocalValue, openCollection, TreeNodeIterator, withRowVariable } from '../../core';
import type { ZuxNode } from '../tree/zux-node';
import { type StampKey, ZuxNodeStates } from '../types';
import { isDesignTime } from '../util/design-time';
import { isComing } from './coming-rows';
import { createIterator, type RowIterator } from './iterators';

/** Whether the collection is there. A node whose collection isn't known yet waits for it; null has no rows. */
export function hasCollection(node: ZuxNode): boolean {
  if (isDesignTime()) {
    node.setAttributeResolvedValue('value', [{}, {}, {}]);
  }
  const value = node.getAttribute('value');
  if (value === undefined) {
    node.setState(ZuxNodeStates.INITIAL);
  }
  return value !== undefined && value !== null;
}

/** A record isn't a list, whatever length it names. */
export function rowsOf(node: ZuxNode): RowIterator {
  const value = node.getAttribute('value');
  return createIterator(cursorOf(node) ?? (Array.isArray(value) ? value : []));
}

/** The cursor over the node's collection; null for a plain list. */
export function cursorOf(node: ZuxNode): TreeNodeIterator | null {
  const value = node.getAttribute('value');
  return value instanceof TreeNodeIterator ? renewCursor(value) : null;
}

/** After any change of the model the node's cursor looks its collection up for each step. */
function renewCursor(cursor: TreeNodeIterator): TreeNodeIterator {
  const isOld = cursor.modid !== qiv.vq.internal.context.getModId();
  const expression = `#{${cursor.id}.collectionModel}`;
  const collection = isOld ? getLocalValue(expression) : undefined;
  return (collection ? openCollection(collection, expression) : null) ?? cursor;
}

/** What is done for a row, while the row variable stands for it; true ends the walk. */
export type RowStep = (key: StampKey, row: unknown, index: number) => boolean | void;

/** Runs the step for the rows that are to be seen, from an index on. One that isn't known at the moment is null. */
export function walkRows(node: ZuxNode, step: RowStep, start = 0): boolean {
  const rows = rowsOf(node);
  return withVariable(node, () => {
    let index = start;
    for (const key of node.childNodes.getRowKeys().slice(start)) {
      if (isComing(node, key)) {
        continue;
      }
      const isListed = rows.setCurrentRowKey(key);
      const row = isListed ? rows.getCurrentRow() : null;
      setRow(node, row ?? (isListed ? rows.getCurrentRow(true) : null) ?? null);
      if (step(isListed ? rows.getRowKey() : key, row ?? null, index++)) {
        return true;
      }
    }
    return false;
  });
}

/** The same for the rows with these keys, as far as they are there; those to be fetched again only when wanted. */
export function walkRowsWithKeys(
  node: ZuxNode,
  keys: Iterable<StampKey>,
  step: (key: StampKey, row: unknown) => boolean | void,
  withStale = false,
): boolean {
  const rows = rowsOf(node);
  return withVariable(node, () => {
    for (const key of keys) {
      const row = key !== null && rows.setCurrentRowKey(key) ? rows.getCurrentRow(withStale) : undefined;
      if (row !== undefined) {
        setRow(node, row);
        if (step(key, row)) {
          return true;
        }
      }
    }
    return false;
  });
}

function withVariable(node: ZuxNode, walk: () => boolean): boolean {
  const name = node.tag.getAttribute('var');
  return name ? withRowVariable(name, walk) : walk();
}

function setRow(node: ZuxNode, row: unknown): void {
  const name = node.tag.getAttribute('var');
  if (name) {
    addVariable(name, row);
  }
}
