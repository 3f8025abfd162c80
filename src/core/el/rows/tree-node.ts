import { TYPE_PROPERTY } from '../../util/markers';
import { known, type Null } from '../null-value';
import { ownMember } from '../own-member';
import { PartialRecord, rowMaps } from '../partial-record';
import { AttributeBinding } from '../resolvers/attribute';
import { isPlainPath, rowPath } from '../row-path';
import { logFine } from '../values/fine-log';
import { getLocalValue, readCache } from '../values/local-value';
import { Row } from './row';

export type DataRecord = Record<string, unknown>;

/** As the Java side has it, and gets it back. The same row is meant wherever the texts of two keys are the same. */
export type RowKey = string | number;

/** The keys of all rows, and the rows that have been fetched. */
export interface TreeNodeBindings {
  keys: RowKey[];
  providers: Record<string, DataRecord | null | undefined>;
  columnBindings?: DataRecord;
}

/** The collections in which rows have come or gone since their keys were sent, with a number for the last time. */
export const changedKeys = new WeakMap<TreeNodeBindings, number>();

export function noteChangedKeys({ treeNodeBindings }: CollectionModel): void {
  if (treeNodeBindings) {
    changedKeys.set(treeNodeBindings, qiv.vq.internal.context.getModId());
  }
}

/** A collection as the Java side sends it; `id` is the path before ".collectionModel". */
export interface CollectionModel {
  [TYPE_PROPERTY]?: string;
  id: string;
  treeNodeBindings?: TreeNodeBindings;
  columnAttributes?: DataRecord | (() => DataRecord | undefined);
}

/** The collection as it is cached now. */
export function getCachedModel(id: string): CollectionModel | undefined {
  return known(getLocalValue(`#{${id}.collectionModel}`) as CollectionModel | Null);
}

/**
 * Whether the model has the collection where its id says. A record of a user may look like one: its id would have
 * methods called, or send what is typed elsewhere.
 */
export function isAtItsPath(model: CollectionModel): boolean {
  return isPlainPath(model.id) && readCache(`#{${model.id}.collectionModel}`) === model;
}

/**
 * The collection that stands behind a row or cursor: the one it was made with, until a data change has
 * reached the cache, which may have brought another one.
 */
export function getCurrentModel(made: {
  model: CollectionModel;
  modid: number;
}): CollectionModel | undefined {
  return made.modid === qiv.vq.internal.context.getModId() ? made.model : getCachedModel(made.model.id);
}

/** Java leaves the keys or the rows out as long as it has sent none. */
export function getBindingsOf(model: CollectionModel | undefined): TreeNodeBindings {
  const bindings = known(model?.treeNodeBindings) ?? { keys: [], providers: {} };
  if (!Array.isArray(bindings.keys)) {
    bindings.keys = [];
  }
  if (!rowMaps.has(bindings.providers)) {
    const rows = known(bindings.providers);
    if (!rows || (Object.isFrozen(rows) && !Object.isFrozen(bindings))) {
      // Rows will be added to it.
      bindings.providers = { ...rows };
    }
    rowMaps.add(bindings.providers);
  }
  return bindings;
}

/** Where the row with that key stands, from an index on; otherwise -1. */
export function indexOfKey(keys: readonly RowKey[], key: RowKey, start = 0): number {
  const text = String(key);
  for (let index = start; index < keys.length; index++) {
    if (String(keys[index]) === text) {
      return index;
    }
  }
  return -1;
}

/** The cached row of that key; null when it is cached as null. One of which only single values are known isn't there. */
export function getRow(
  { providers }: TreeNodeBindings,
  key: RowKey | null | undefined,
): DataRecord | null | undefined {
  const row = key == null ? undefined : ownMember(providers, String(key));
  return row instanceof PartialRecord ? undefined : (row as DataRecord | null | undefined);
}

export class TreeNode extends Row {
  readonly [TYPE_PROPERTY] = 'vantrel.qivvq.bindings.dbf.TreeNode';
  readonly id: string;
  readonly modid = qiv.vq.internal.context.getModId();
  readonly tnb: TreeNodeBindings;
  key: RowKey | undefined;
  provider: DataRecord | null | undefined;

  constructor(
    readonly model: CollectionModel,
    readonly index: number,
  ) {
    super();
    this.id = model.id;
    this.tnb = this.getTreeNodeBindings();
    this.getProvider();
  }

  get note(): string {
    return `object with EL variable id: ${this.id} on index ${this.index}`;
  }

  getTreeNodeBindings(): TreeNodeBindings {
    return getBindingsOf(getCurrentModel(this));
  }

  getKey(): RowKey | undefined {
    this.key = this.tnb.keys[this.index];
    return this.key;
  }

  rowKey(): RowKey | undefined {
    return this.getKey();
  }

  /** The row's values. */
  getProvider(): DataRecord | null | undefined {
    this.provider = getRow(this.tnb, this.getKey());
    return this.provider;
  }

  getBindings(): DataRecord | undefined {
    return this.tnb.columnBindings;
  }

  read(property: string): unknown {
    if (property === 'bindings') {
      return new AttributeBinding(this);
    }
    if (property.toLowerCase() === 'rowkey') {
      return this.rowKey();
    }
    const provider = this.getProvider();
    return property === 'dataProvider' || !provider ? provider : ownMember(provider, property);
  }

  getAlias(compress = false): string {
    const path = rowPath(this.id, this.getKey());
    const alias = compress ? qiv.vq.internal.context.addCompressedReference(path) : path;
    logFine('TreeNode', 'getAlias', () => `alias=${alias} expanded=${path}`);
    return alias;
  }
}
