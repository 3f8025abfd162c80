import { level } from '../../base';
import { isException, isType } from '../../util/type-tests';
import { type Names, namesOf } from '../names';
import { isNull } from '../null-value';
import { findOwnIn, isOwn } from '../own-names';
import { PartialRecord } from '../partial-record';
import { type CollectionModel, noteChangedKeys } from '../rows/tree-node';
import { type NameValuePair, toPairs } from './callbacks';
import { logFine } from './fine-log';
import { readAt, writeAt } from './model-values';
import { noteChange, Question } from './question';
import { noteRefusal } from './refusals';
import { isCacheable } from './set-local-value';

/** Writes the pairs of a reply that has just been made. */
export function cacheResult(_request: unknown, reply: unknown): void {
  const question = new Question();
  question.end();
  cacheReply(reply, question);
}

/** Writes the pairs of a reply into the cache. What has changed since the question was asked stays as it is. */
export function cacheReply(reply: unknown, question: Question): void {
  for (const pair of sortByDepth(toPairs(reply))) {
    const log = (text: string) => logFine('qiv.vq.internal.el', 'cacheResult', () => text, level.FINER);
    try {
      const names = namesOf(pair.name);
      if (!names) {
        log(`not caching complex expression [${pair.name}].`);
      } else if (!question.isOutdated(pair.name)) {
        cachePair(names, pair, question);
      }
    } catch (error) {
      log(`not caching [${pair.name}]: ${error}`);
    }
  }
}

/** An index may be read from another pair, and one value may be a part of another. */
function sortByDepth(pairs: NameValuePair[]): NameValuePair[] {
  const hasIndex = ({ name }: NameValuePair) => Number(name.includes('['));
  return pairs.sort((a, b) => hasIndex(a) - hasIndex(b) || a.name.length - b.name.length);
}

function isRowPath(names: Names): boolean {
  return names.at(-2) === 'providers' && names.at(-3) === 'treeNodeBindings';
}

/** Java may have no record for a row whose members it knows: they would have no place in a null. */
function cachePair(names: Names, pair: NameValuePair, question: Question): void {
  if (!hasFailed(pair)) {
    const isNothing = isNull(pair.value);
    if (isCacheable(pair) && !(isNothing && isRowPath(names))) {
      cacheAnswer(names, (isNothing ? readOwn(names) : undefined) ?? pair.value, question);
    }
    return;
  }
  if (readAt(names) !== undefined && !isOwn(names)) {
    // The former value may be wrong by now.
    cacheAnswer(names, undefined, question);
  }
  noteRefusal(pair.name);
}

/** What scripts have put there: where the model has nothing, that is all there is. */
function readOwn(names: Names): unknown {
  const value = findOwnIn(names).length > 0 ? readAt(names) : undefined;
  return value instanceof PartialRecord ? { ...value } : value;
}

/** Writes a value that the model has given, unless a newer one is there. Newer parts of it stay too. */
export function cacheAnswer(names: Names, value: unknown, question: Question): void {
  if (question.hasChanged(names)) {
    return;
  }
  // What scripts have put there the model never knew.
  const kept = [...question.findChangesIn(names), ...(value === undefined ? findOwnIn(names) : [])];
  const changes = kept.map((part): [Names, unknown] => [part, readAt(part)]);
  writeAt(names, value);
  if (isType(value, 'TreeBindings')) {
    // Cursors over the former one look for it.
    qiv.vq.internal.context.updateModId();
  }
  for (const [part, partValue] of changes) {
    writeAt(part, partValue);
  }
  if (changes.length > 0 && isType(value, 'TreeBindings')) {
    // Some of these may be rows that have come or gone.
    noteChangedKeys(value as CollectionModel);
  }
  noteChange(names, question, value === undefined || readAt(names) !== undefined);
}

/** Whether the pair holds an error in the place of the value. */
export function hasFailed(pair: NameValuePair): boolean {
  return pair['.exception'] === true || isException(pair.value);
}
