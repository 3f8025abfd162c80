/** What a record is known by. Until it is stored nobody knows it: Java gives it null, 0 or the like. */
export function readId(id: unknown): string | undefined {
  const isNamed = typeof id === 'string' || typeof id === 'number';
  return isNamed && !(Number(id) <= 0) ? String(id) : undefined;
}
