import { quoteKey } from './quoted-text';
import { Row } from './rows/row';

/** From a collection's path to its rows. */
export const PROVIDERS = '.collectionModel.treeNodeBindings.providers';

/** A row's path in the model. The key is data: it can't end its quotes or open an expression. */
export function rowPath(collection: string, key: unknown): string {
  return `${collection}${PROVIDERS}[${quoteKey(String(key))}]`;
}

const ROW_KEY = /(\.collectionModel\.treeNodeBindings\.providers)\.([\w\u0080-\uffff]+)/g;

/** The term with the keys of rows in quotes, which the common spelling leaves out. */
export function quoteRowKeys(term: string): string {
  return term.replace(ROW_KEY, (_text, providers, key) => `${providers}[${quoteKey(key)}]`);
}

/** Where the key begins of the innermost row that a term leads into; else -1. */
export function findRowKey(term: string): number {
  const start = term.lastIndexOf(PROVIDERS);
  return start < 0 ? start : start + PROVIDERS.length;
}

const PLAIN_PATH =
  /^[\w\u0080-\uffff]+(?:\.[\w\u0080-\uffff]+|\[(?:\d+|(["'])(?:\\[\s\S]|(?!\1|[#$]\{)[^\\])*\1)\])*$/;

/** Whether the text only leads through members, and has nothing evaluated or called. */
export function isPlainPath(text: unknown): boolean {
  return typeof text === 'string' && PLAIN_PATH.test(text);
}

/** The row that the variable stands for at this moment. */
export function rowOf(variable: string): Row | undefined {
  const value = qiv.vq.internal.context.getVariableMapper().resolveVariable(variable);
  return value instanceof Row ? value : undefined;
}

/** The path with the row's own path in place of its variable. The row gets a short name, unless it isn't wanted. */
export function expandRow(path: string, isNamed = true): string {
  const dot = path.indexOf('.');
  const variable = dot < 0 ? path : path.slice(0, dot);
  const row = rowOf(variable);
  return row
    ? qiv.vq.internal.context.uncompressReference(row.getAlias(isNamed) + path.slice(variable.length))
    : path;
}
