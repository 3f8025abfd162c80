/** A table that holds its own names alone: a text from a page finds no member that all objects have. */
export function createTable<Value>(values: Record<string, Value>): Record<string, Value | undefined> {
  return Object.assign(Object.create(null), values);
}
