import { warnOnce } from '../../core/base';
import { Collection } from './collection';
import { describeFailure } from './wire';

/** Settings, what lies in the scopes, and ids outside of lists: pages, or the runtime itself, ask for them anyway. */
const OPTIONAL =
  /^#\{(\w+Scope\.\w+|[\w.]+\.id|((preference|device|validation)Scope|applicationScope\.configuration)\..+)\}$/;

/** What one row of a collection lacks, or fails with, most others do as well. */
const ROW = /\.collectionModel\.treeNodeBindings\.providers\[(["']).*?\1\]/g;

/** A member that an expression can't read by itself: one that the bean's class brings, or one that isn't there. */
export function readMember(holder: object, name: string, expression: string): unknown {
  const warn = (problem: string) =>
    warnOnce('zux', 'model', `${expression.replace(ROW, '[row]')}: ${problem}`);
  if (name in holder && !(name in Object.prototype)) {
    try {
      return (holder as Record<string, unknown>)[name] ?? null;
    } catch (error) {
      warn(describeFailure(error));
    }
  } else if (!OPTIONAL.test(expression)) {
    warn(`There is no "${name}".${hintFor(holder, name)}`);
  }
  return null;
}

function hintFor(holder: object, name: string): string {
  if (holder instanceof Collection) {
    return ' Bind lists to its "collectionModel".';
  }
  return Array.isArray(holder) && name === 'collectionModel' ? ' A plain list is bound without it.' : '';
}
