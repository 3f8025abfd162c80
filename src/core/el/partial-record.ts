/** The rows of collections: maps that are known as a whole, though the model may have more rows than are there. */
export const rowMaps = new WeakSet<object>();

/**
 * Stands in the cache for a record or list of which the model has only told single members. They can be read; the
 * whole is yet to be asked for.
 */
export class PartialRecord {
  [name: string]: unknown;
}
