/** What a record is known by. Until it is stored nobody knows it: Java gives it null, 0 or the like. */
export function readId(id: unknown): string | undefined {
  const isNamed = typeof id === 'string' || typeof id === 'number';
  return isNamed && !(Number(id) <= 0) ? String(id) : undefined;
}

/** Whether the id surely names another record. What the phone has called "new-1" may have a number since it was stored. */
export function isOtherId(id: string, former: string): boolean {
  const isStored = Number.isNaN(Number(former)) && Number(id) > 0;
  return id !== former && !isStored;
}
