/*
 * Moves a cursor over a collection and asks the Java side for rows and keys that the page lacks. A
 * move first sets the position; a cached row is handed on at once, a missing one by way of
 * `fetchSet`, which merges the answer into the cached collection before the callers' callbacks
 * run. Each request for rows or keys comes with a question made beforehand, by which its answer is
 * checked against changes made in the meantime. Cursors keep their own position but share the
 * cached rows and keys.
 */
import { level, logInfoResource } from '../../base';
import { describeError, describeSource } from '../../events/describe';
import { start, startCall, stop } from '../../perf/timing';
import { DEFERRED_PROPERTY, TYPE_PROPERTY } from '../../util/markers';
import { rowNames, splitPath } from '../names';
import { known, type Null } from '../null-value';
import { setMember } from '../own-member';
import { ask } from '../values/ask';
import { cacheAnswer } from '../values/cache-result';
import { type Failures, type Success, type Successes, toList } from '../values/callbacks';
import { logFine } from '../values/fine-log';
import { noteChange, Question } from '../values/question';
import { CachedRows } from './cached-rows';
import {
  type CollectionModel,
  changedKeys,
  type DataRecord,
  getBindingsOf,
  getCachedModel,
  getRow,
  indexOfKey,
  type RowKey,
  type TreeNode,
} from './tree-node';

type Direction = 'next' | 'previous';
/**
 * Holds one entry per callback call. Both members are undefined when there was no row to move to.
 */
type RowAnswer = { name: RowKey | undefined; value: TreeNode | undefined }[];
type RowSuccesses = Successes<RowAnswer>;

const FETCH_LABEL = 'vantrel.qivvq.bindings.iterator.IteratorHandler:fetchSetRelativeTo';
const UPDATE_LABEL = 'qiv.vq.api.TreeNodeIterator.updateProviders';

/** Walks the rows of a collection, fetches those that aren't cached and changes them on the Java side. */
export class TreeNodeIterator extends CachedRows {
  readonly [TYPE_PROPERTY] = 'TreeNodeIterator';

  /** Moves to the row and hands it on, at once when it is cached. */
  fetch(index: number, success?: RowSuccesses, failure?: Failures): void {
    // An index outside the keys leaves the cursor at -1 without a key, which is how the next check
    // finds out that there is no row.
    this.setCurrentIndex(index);
    const key = this.currentKey;
    if (key == null) {
      logFine('TreeNodeIterator', 'fetch', () => 'no element found');
      this.returnProvider(undefined, undefined, failure);
      return;
    }
    const node = this.getCachedNode();
    if (node) {
      this.returnProvider(key, node, success);
    } else {
      const message = () => `no provider present for the key ${key} need to fetch the value.`;
      logFine('TreeNodeIterator', 'fetch', message);
      this.fetchProviderByKey(key, this.index, success, failure);
    }
  }

  first(success?: RowSuccesses, failure?: Failures): void {
    this.fetch(0, success, failure);
  }

  last(success?: RowSuccesses, failure?: Failures): void {
    // An empty collection gives -1 here, so the failure callbacks run.
    this.fetch(this.getTreeNodeBindings().keys.length - 1, success, failure);
  }

  next(success?: RowSuccesses, failure?: Failures): void {
    // From -1 this leads to the first row. Past the last row it puts the cursor back to -1.
    this.fetch(this.index + 1, success, failure);
  }

  previous(success?: RowSuccesses, failure?: Failures): void {
    this.fetch(this.index - 1, success, failure);
  }

  fetchProviderByKey(key: RowKey, index: number, success?: RowSuccesses, failure?: Failures): void {
    // The row is made from the key and index given here and not from the cursor, which may have
    // moved before the answer comes.
    this.fetchSet('next', index, () => this.returnProvider(key, this.makeNode(index), success), failure);
  }

  /**
   * Serves failures too: `fetch` passes its failure callbacks with neither key nor row.
   */
  returnProvider(key: RowKey | undefined, value: TreeNode | undefined, callbacks?: RowSuccesses): void {
    for (const callback of toList(callbacks)) {
      callback([{ name: key }], [{ name: key, value }]);
    }
  }

  nextSet(success?: Successes, failure?: Failures): void {
    // The cursor stays where it is, and the callbacks get the answer of the request instead of a
    // row.
    this.fetchSet('next', this.index, success, failure);
  }

  refresh(success?: Successes, failure?: Failures): void {
    this.nextSet(success, failure);
  }

  previousSet(success?: Successes, failure?: Failures): void {
    this.fetchSet('previous', this.index, success, failure);
  }

  /** Caches the rows next to the one at the index; the Java side decides how many. */
  fetchSet(direction: Direction, index: number, success?: Successes, failure?: Failures): void {
    const model = getCachedModel(this.id);
    if (!model) {
      throw new Error(`#{${this.id}.collectionModel} is not cached`);
    }
    const key = model.treeNodeBindings?.keys[index];
    // Made before the request goes out, since it has to notice what changes from now on.
    const question = new Question();
    let isOver = true;
    const stopTiming = startCall(FETCH_LABEL);
    const merge = (_request: unknown, rows: unknown) => {
      start(UPDATE_LABEL);
      // Another answer may have brought the collection anew.
      this.updateProviders(getCachedModel(this.id) ?? model, rows as Record<string, DataRecord>, question);
      stop(UPDATE_LABEL);
      // The answer may have been too old for the very row that was asked for. The request is then
      // repeated from where that row stands now, with the same callbacks.
      const missing = this.findOutdated(key, question);
      if (missing >= 0) {
        isOver = false;
        this.fetchSet(direction, missing, success, failure);
      }
    };
    // `merge` runs first and may clear `isOver`. The callers then hear nothing of this round, and
    // the repeated request answers them.
    const successes = toList(success).map(
      (callback): Success =>
        (...answer) =>
          isOver && callback(...answer),
    );
    const report = (request: unknown, error: unknown) => {
      const label = 'TreeNodeIterator.fetchSet';
      const problem = `${describeSource(request)} ${describeError(error)}`;
      logInfoResource('QIVInfoBundle', level.WARNING, label, 'MSG_UNABLE_TO_FETCH_SET', problem);
    };
    ask(
      question,
      (...callbacks) => this.invoke('fetchSetRelativeTo', [direction, key], ...callbacks),
      [stopTiming, merge, ...successes],
      [stopTiming, report, ...toList(failure)],
    );
  }

  /** Where the row stands, when it has come too old to be of use; otherwise -1. */
  private findOutdated(key: RowKey | undefined, question: Question): number {
    const bindings = getBindingsOf(getCachedModel(this.id));
    // Asks again just for a row that is still missing, whose keys aren't in doubt and which has
    // changed since the question. Without that last condition a row that Java leaves out would be
    // requested without end.
    const isOutdated =
      key !== undefined &&
      getRow(bindings, key) === undefined &&
      !changedKeys.has(bindings) &&
      question.hasChanged(rowNames(this.id, key));
    return isOutdated ? bindings.keys.indexOf(key) : -1;
  }

  /** What has changed since the question was asked stays as it is. */
  updateProviders(
    model: CollectionModel | undefined,
    rows?: Record<string, DataRecord> | Null,
    question?: Question,
  ): void {
    // Logs and returns without throwing, so the callbacks that follow a merge still run.
    if (!model?.treeNodeBindings) {
      const label = 'TreeNodeIterator.updateProviders';
      const key = 'MSG_ERROR_TREENODEITERATOR_UPDATE_PROVIDERS';
      logInfoResource('QIVInfoBundle', level.SEVERE, label, key);
      return;
    }
    // A deferred mark is taken out, so that it isn't stored as a row. An answer that is null as a
    // whole becomes an empty record, and nothing is written.
    const { [DEFERRED_PROPERTY]: _placeholder, ...arrived } = known(rows) ?? {};
    const { providers } = getBindingsOf(model);
    // Without a dispute the rows go straight into the providers. Otherwise each one is cached
    // together with the question, so that newer values can be kept.
    const isSafe = !question || question.isUndisputed();
    for (const [key, row] of Object.entries(arrived)) {
      if (isSafe) {
        setMember(providers, key, row);
      } else {
        cacheAnswer(rowNames(this.id, key), row, question);
      }
    }
  }

  /** Asks for the keys of all rows. */
  getKeys(success?: Success, failure?: Failures): void {
    // Remembered for comparison when the answer arrives, since keys may change while the request
    // is open.
    const change = this.getChangeOfKeys();
    const question = new Question();
    const names = splitPath(qiv.vq.internal.context, `${this.id}.collectionModel.treeNodeBindings.keys`);
    const update = (_request: unknown, keys: unknown) => {
      // What it stands in may have come anew meanwhile, without it.
      if (Array.isArray(keys) && getCachedModel(this.id) && !question.hasChanged(names)) {
        this.updateKeys(keys);
        noteChange(names, question);
        // More rows may have come or gone since the request.
        if (this.getChangeOfKeys() === change) {
          // The mark goes away if it is the one from the time of the request. Had it been 4 then
          // and 5 now, the answer would miss the latest change and the keys would stay in doubt.
          changedKeys.delete(this.getTreeNodeBindings());
        }
      }
    };
    ask(
      question,
      (...callbacks) => this.invoke('getKeys', [], ...callbacks),
      [update, ...toList(success)],
      toList(failure),
    );
  }

  updateKeys(keys: RowKey[]): void {
    try {
      // Throws when the collection is no longer cached or doesn't take new keys. The error is
      // logged, so a caller doesn't learn of it.
      getCachedModel(this.id)!.treeNodeBindings!.keys = keys;
    } catch (error) {
      const key = 'MSG_ERROR_TREENODEITERATOR_UPDATE_KEYS';
      logInfoResource('QIVInfoBundle', level.SEVERE, 'TreeNodeIterator.updateKeys', key, this.id, error);
    }
  }

  /** Moves to the row here and on the Java side. */
  setCurrentRowWithKey(key: RowKey, success?: Successes, failure?: Failures): void {
    // Searches the present keys, whereas `setCurrentRowKey` goes by those known when the cursor
    // was made. For an unknown key nothing is sent and neither callback runs.
    const position = indexOfKey(this.getTreeNodeBindings().keys, key);
    if (position < 0) {
      const message = () => 'unable to find the key to set the current row to.';
      logFine('TreeNodeIterator', 'setCurrentRowWithKey', message);
      return;
    }
    this.setCurrentIndex(position);
    // Sends the key as it stands in the list, which `setCurrentIndex` has just stored.
    this.invoke('setCurrentRowWithKey', [this.currentKey], success, failure);
  }

  createRow(first: unknown, second: unknown, success?: Successes, failure?: Failures): void {
    // The current key tells Java where the cursor stands. The keys and rows in the page aren't
    // touched here.
    this.invoke('create', [this.currentKey, first, second], success, failure);
  }

  /** Goes on to the row that followed the removed one, or back to the last one. */
  removeCurrentRow(success?: Successes, failure?: Failures): void {
    // Kept before the cursor moves on, because the request has to name the removed row and not the
    // one after it.
    const key = this.currentKey;
    const { keys } = this.getTreeNodeBindings();
    const position = key == null ? -1 : keys.indexOf(key);
    if (position >= 0) {
      keys.splice(position, 1);
      // The row that followed has slid into the same index. Behind the last row the index drops by
      // one: with index 2 and two keys left it becomes 1, and with none left -1.
      this.setCurrentIndex(Math.min(this.index, keys.length - 1));
    }
    this.invoke('removeRowWithKey', [key], success, failure);
  }

  private invoke(method: string, params: unknown[], success?: Successes, failure?: Failures): void {
    const handler = 'vantrel.qivvq.bindings.iterator.IteratorHandler';
    // The collection's id goes before the other parameters and the callbacks come last, also when
    // they are undefined.
    qiv.vq.api.invokeMethod(handler, method, this.id, ...params, success, failure);
  }
}
