import { warnOnce } from '../../core/base';
import { Collection } from './collection';
import { describeFailure } from './wire';

/** Settings and what lies in the scopes: pages, and the runtime itself, ask for these whether they are set or not. */
const OPTIONAL =
  /^#\{(\w+Scope\.\w+|((preference|device|validation)Scope|applicationScope\.configuration)\..+)\}$/;

/** A member that an expression can't read by itself: one that the bean's class brings, or one that isn't there. */
export function readMember(holder: object, name: string, expression: string): unknown {
  const warn = (problem: string) => warnOnce('zux', 'model', `${expression}: ${problem}`);
  if (name in holder && !(name in Object.prototype)) {
    try {
      return (holder as Record<string, unknown>)[name] ?? null;
    } catch (error) {
      warn(describeFailure(error));
    }
  } else if (!OPTIONAL.test(expression)) {
    const hint = holder instanceof Collection ? ' Bind lists to its "collectionModel".' : '';
    warn(`There is no "${name}".${hint}`);
  }
  return null;
}
