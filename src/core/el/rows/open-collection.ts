import { noValue } from '../no-value';
import { parse } from '../parser';
import { isCollection } from '../resolvers/resolver';
import { getTerms } from '../terms';
import { getValue } from '../values/get-value';
import { readCache } from '../values/local-value';
import { type CollectionModel, isAtItsPath } from './tree-node';
import type { TreeNodeIterator } from './tree-node-iterator';

const MODEL = '.collectionModel';

/**
 * A cursor over the collection that the page has read by this expression. The rows are found again by the collection's path:
 * where it doesn't say itself, or names an index that may lead elsewhere later, it gets the path on which it was read.
 */
export function openCollection(value: unknown, expression: string): TreeNodeIterator | null {
  if (isCollection(value) && !isAtItsPath(value)) {
    const path = findPath(value, expression);
    if (path?.endsWith(MODEL)) {
      value.id = path.slice(0, -MODEL.length);
    }
  }
  return getValue(value, 'iterator') as TreeNodeIterator | null;
}

function findPath(model: CollectionModel, expression: string): string | undefined {
  try {
    const term = getTerms(expression).find((each) => readCache(`#{${each}}`) === model);
    return term && parse(`#{${term}}`).toFixedPath(qiv.vq.internal.context);
  } catch (error) {
    return noValue(error);
  }
}
