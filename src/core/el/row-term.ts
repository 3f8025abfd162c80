import type { ParsedExpression } from './parsed-expression';
import { rowPath } from './row-path';
import { type RowKey, TreeNode } from './rows/tree-node';
import { commonSpelling } from './spelling';

/**
 * What a path reads in a row of a collection. Lists have thousands of these and hardly one is ever asked for, so each
 * is written only then; the row may have another key by that time.
 */
export interface RowTerm {
  collection: string;
  key: RowKey | undefined;
  /** As written, from the row's variable on. */
  path: string;
}

/** The term of an expression that is one path in the row that its variable stands for at this moment. */
export function findRowTerm({ tokens }: ParsedExpression): RowTerm | undefined {
  const [{ index, path }] = tokens;
  if (tokens.length > 1 || path.length < 2) {
    return undefined;
  }
  const row = qiv.vq.internal.context.getVariableMapper().resolveVariable(path[0]);
  return row instanceof TreeNode ? { collection: row.id, key: row.getKey(), path: index } : undefined;
}

export function writeRowTerm({ collection, key, path }: RowTerm): string {
  return commonSpelling(rowPath(collection, key) + path.slice(path.indexOf('.')));
}
