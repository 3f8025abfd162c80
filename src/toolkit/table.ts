/** What a table that scripts may change says for a text of a page, which finds no member that all objects have. */
export function lookUp<Value>(table: Record<string, Value>, name: string): Value | undefined {
  return Object.getOwnPropertyDescriptor(table, name)?.value;
}
