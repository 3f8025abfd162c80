/**
 * Stands in the cache for a record or list of which the model has only told single members. They can be read; the
 * whole is yet to be asked for.
 */
export class PartialRecord {
  [name: string]: unknown;
}
