import { NULL_FLAG_PROPERTY } from '../util/markers';

/** Reads as the Java side's own null does: in a text it is nothing. */
export const NULL_VALUE = Object.freeze({ [NULL_FLAG_PROPERTY]: true });

/** Whether the value is null, the page's own or the Java side's. */
export function isNull(value: unknown): boolean {
  return (
    value === null ||
    (typeof value === 'object' && (value as Record<string, unknown>)[NULL_FLAG_PROPERTY] === true)
  );
}
