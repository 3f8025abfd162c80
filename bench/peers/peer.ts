import { KEY, type Markup } from '../row-markup';

export interface Row {
  id: string;
  name: string;
  town: string;
}

/** What is measured. An operation is over when the document shows its outcome. */
export interface Peer {
  set(rows: Row[]): unknown;
  /** Gives the rows with these ids other texts. */
  update(changed: Record<string, Row>): unknown;
  append(rows: Row[]): unknown;
  /** One row more, at this place. */
  insert(row: Row, place: number): unknown;
  /** Instead of `set` before `append`, where the rows to append must be known by then. */
  prepareAppend?(rows: Row[], more: Row[]): unknown;
  clear(): unknown;
}

declare global {
  var peer: Peer;
  var describeRow: () => Markup;
  var startPeer: (list: HTMLElement, row: Markup) => Peer;
}

/** The markup as text, with the library's own way to bind attributes and texts. */
export function write(
  markup: Markup,
  bindAttribute: (name: string, value: string) => string,
  bindText: (field: string) => string,
  rootAttributes = '',
): string {
  const attributes = Object.entries(markup.attributes).map(([name, value]) =>
    value.includes(KEY) ? bindAttribute(name, value) : `${name}="${value}"`,
  );
  const content = markup.field
    ? bindText(markup.field)
    : markup.children.map((child) => write(child, bindAttribute, bindText)).join('');
  return `<${markup.tag} ${rootAttributes} ${attributes.join(' ')}>${content}</${markup.tag}>`;
}

/** An expression for the attribute's value in the row's template. */
export function join(value: string, key: string): string {
  return value
    .split(KEY)
    .map((part) => `'${part}'`)
    .join(` + ${key} + `);
}
