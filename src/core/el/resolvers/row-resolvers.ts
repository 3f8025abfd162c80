/*
 * Lets expressions read and write collections and their rows. A collection answers from its own
 * members first and then from its column attributes, and makes a new cursor whenever its iterator
 * is read. A row reads by its own method, while writes go to its provider, apart from two members
 * that the row object holds itself.
 */
import { level } from '../../base';
import { Performance } from '../../perf/logger';
import { snapshot, trace } from '../../perf/timing';
import { IllegalArgumentException } from '../../util/exceptions';
import { ownMember, setMember } from '../own-member';
import { type CollectionModel, type DataRecord, isAtItsPath, TreeNode } from '../rows/tree-node';
import { TreeNodeIterator } from '../rows/tree-node-iterator';
import { BaseELResolver, isCollection, refuseWrite } from './resolver';

const TIMING_LABEL = 'qiv.vq.internal.el.TreeBindingsELResolver';

export class TreeBindingsELResolver extends BaseELResolver<CollectionModel> {
  isResolvable(base: unknown): base is CollectionModel {
    return isCollection(base);
  }

  protected read(model: CollectionModel, property: string): unknown {
    // A member that is null or undefined on the model gives way to the column attribute of the
    // same name.
    return property === 'iterator'
      ? makeIterator(model)
      : (ownMember(model, property) ?? ownMember(getColumnAttributes(model), property));
  }

  protected write(model: CollectionModel, property: string, value: unknown): void {
    if (property === 'iterator') {
      refuseWrite();
    }
    // A collection at its path takes new values just for members it already has. A record that
    // merely looks like a collection may get new ones.
    if (ownMember(model, property) === undefined && isAtItsPath(model)) {
      throw new IllegalArgumentException('value is not a AttributeBindings object');
    }
    setMember(model, property, value);
  }
}

function makeIterator(model: CollectionModel): TreeNodeIterator | null {
  if (!isAtItsPath(model)) {
    return null;
  }
  try {
    const iterator = new TreeNodeIterator(model, 0);
    if (Performance.isLoggable(level.FINER)) {
      snapshot(TIMING_LABEL, `resolved iterator with ${iterator.getCachedRowCount(0)} rows cached.`);
    }
    return iterator;
  } catch (error) {
    // The expression then reads null, just as for a record that isn't at its path, instead of
    // failing as a whole.
    trace(TIMING_LABEL, `resolving the iterator resulted in an exception: ${error}`);
    return null;
  }
}

function getColumnAttributes(model: CollectionModel): DataRecord {
  const { columnAttributes } = model;
  // A function is called with the model as its `this`. Null or undefined becomes an empty record,
  // so the lookup after it needs no check.
  return (typeof columnAttributes === 'function' ? columnAttributes.call(model) : columnAttributes) ?? {};
}

export class TreeNodeELResolver extends BaseELResolver<TreeNode> {
  isResolvable(base: unknown): base is TreeNode {
    return base instanceof TreeNode;
  }

  protected read(row: TreeNode, property: string): unknown {
    return row.read(property);
  }

  protected write(row: TreeNode, property: string, value: unknown): void {
    if (property === 'bindings' || property === 'dataProvider') {
      // These two belong to the row object, so they are replaced there and not looked for in the
      // row's data.
      Object.assign(row, { [property]: value });
    } else {
      setMember(row.getProvider() ?? {}, property, value);
    }
  }
}
