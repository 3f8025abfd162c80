import { quoteKey } from './quoted-text';

const PROVIDERS = '.collectionModel.treeNodeBindings.providers';

/** A row's path in the model. The key is data: it can't end its quotes or open an expression. */
export function rowPath(collection: string, key: unknown): string {
  return `${collection}${PROVIDERS}[${quoteKey(String(key))}]`;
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

interface Row {
  getAlias(compress?: boolean): string;
}

function isRow(value: unknown): value is Row {
  return typeof (value as Partial<Row> | null | undefined)?.getAlias === 'function';
}

/** The row that the path's first name stands for at this moment. A row by itself is a value, unless it is indexed. */
export function rowOf(path: string, isIndexed = false): Row | undefined {
  const dot = path.indexOf('.');
  const name = dot < 0 && isIndexed ? path : path.slice(0, Math.max(dot, 0));
  const value = name ? qiv.vq.internal.context.getVariableMapper().resolveVariable(name) : undefined;
  return isRow(value) ? value : undefined;
}

/** The path with the row's own path in place of its variable. The row gets a short name, unless it isn't wanted. */
export function expandRow(path: string, isIndexed = false, isNamed = true): string {
  const row = rowOf(path, isIndexed);
  const dot = path.indexOf('.');
  return row
    ? qiv.vq.internal.context.uncompressReference(row.getAlias(isNamed) + (dot < 0 ? '' : path.slice(dot)))
    : path;
}
