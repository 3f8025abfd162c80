import { stringify } from '../../util/stringify';
import { known, type Null } from '../null-value';
import { logFine } from '../values/fine-log';
import { getLocalValue } from '../values/local-value';
import {
  type CollectionModel,
  changedKeys,
  type DataRecord,
  getBindingsOf,
  getCurrentModel,
  getRow,
  indexOfKey,
  type RowKey,
  TreeNode,
  type TreeNodeBindings,
} from './tree-node';

/** Walks the cached rows of a collection. At -1 it stands before the first row. */
export class CachedRows {
  /** While a row lives, the browser keeps its compiled code for rows; this one outlives emptied lists. */
  private static keptNode?: TreeNode;
  readonly id: string;
  readonly modid = qiv.vq.internal.context.getModId();
  /** The rows as they were known when the cursor was made. */
  readonly treeNodeBindings: TreeNodeBindings;
  currentKey: RowKey | null | undefined = null;

  constructor(
    readonly model: CollectionModel,
    public index: number,
  ) {
    this.id = model.id;
    this.treeNodeBindings = getBindingsOf(model);
  }

  getTreeNodeBindings(): TreeNodeBindings {
    const model = getCurrentModel(this);
    return model === this.model ? this.treeNodeBindings : getBindingsOf(model);
  }

  /** Defined while rows have come or gone and nobody has asked for the present keys; another one for each change. */
  getChangeOfKeys(): number | undefined {
    return changedKeys.get(this.getTreeNodeBindings());
  }

  setCurrentIndex(index: number): void {
    const { keys } = this.getTreeNodeBindings();
    const isRow = index >= 0 && index < keys.length;
    this.index = isRow ? index : -1;
    this.currentKey = isRow ? keys[index] : undefined;
  }

  getCurrentIndex(): number {
    return this.index;
  }

  getCurrentKey(): RowKey | null | undefined {
    return this.currentKey;
  }

  getCurrentRow(): DataRecord | null | undefined {
    return getRow(this.getTreeNodeBindings(), this.currentKey);
  }

  hasNext(): boolean {
    return this.index < this.getTreeNodeBindings().keys.length - 1;
  }

  hasPrevious(): boolean {
    return this.index > 0;
  }

  /** Moves to the row among those known when the cursor was made. */
  setCurrentRowKey(key: RowKey): boolean {
    const { keys } = this.treeNodeBindings;
    // Of a long list rows are mostly asked for in their order.
    const ahead = indexOfKey(keys, key, this.index + 1);
    const position = ahead < 0 ? indexOfKey(keys, key) : ahead;
    if (position < 0) {
      return false;
    }
    this.index = position;
    this.currentKey = keys[position];
    return true;
  }

  /** How many rows from `start` on are cached without a gap. */
  getCachedRowCount(start: number): number {
    const bindings = this.getTreeNodeBindings();
    const { keys } = bindings;
    if (start < 0) {
      return 0;
    }
    let end = start;
    while (end < keys.length && getRow(bindings, keys[end]) != null) {
      end++;
    }
    return end - start;
  }

  getRangeSize(): number {
    return known(getLocalValue(`#{${this.id}.IterBinding.RangeSize}`) as number | Null) ?? 0;
  }

  /** Moves to the row when it is cached. */
  localFetch(index: number): TreeNode | undefined {
    const before = this.index;
    this.setCurrentIndex(index);
    const row = this.getCachedNode();
    if (!row) {
      this.setCurrentIndex(before);
    }
    return row;
  }

  localFirst(): TreeNode | undefined {
    return this.localFetch(0);
  }

  localLast(): TreeNode | undefined {
    return this.localFetch(this.getTreeNodeBindings().keys.length - 1);
  }

  localNext(): TreeNode | undefined {
    return this.localFetch(this.index + 1);
  }

  localPrevious(): TreeNode | undefined {
    return this.localFetch(this.index - 1);
  }

  /** The current row, when it is cached; one that is stored as null counts. */
  getCachedNode(): TreeNode | undefined {
    const node = this.makeNode(this.index);
    if (node.provider === undefined) {
      return undefined;
    }
    const message = () => `we have a provider for key ${node.key} = ${stringify(node.provider)}`;
    logFine('TreeNodeIterator', 'fetch', message);
    return node;
  }

  /** The current row, when it is only to be fetched again. While rows have come or gone, it may have gone too. */
  getStaleNode(): TreeNode | undefined {
    return this.getChangeOfKeys() === undefined ? this.makeNode(this.index) : undefined;
  }

  protected makeNode(index: number): TreeNode {
    CachedRows.keptNode ??= new TreeNode({ id: '' }, -1);
    return new TreeNode(getCurrentModel(this) ?? this.model, index);
  }
}
