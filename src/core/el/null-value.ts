import { NULL_FLAG_PROPERTY } from '../util/markers';

/** Reads as the Java side's own null does: in a text it is nothing. */
export const NULL_VALUE = Object.freeze({ [NULL_FLAG_PROPERTY]: true });

/** How a null comes from the Java side: as it is, or in a form of its own. */
export type Null = null | { '.null': boolean };

/** What the Java side has sent, or nothing when that is a null. */
export function known<T>(value: T | Null | undefined): NonNullable<T> | undefined {
  return value === undefined || isNull(value) ? undefined : (value as NonNullable<T>);
}

/** Whether the value is null, the page's own or the Java side's. */
export function isNull(value: unknown): boolean {
  return (
    value === null ||
    (typeof value === 'object' && (value as Record<string, unknown>)[NULL_FLAG_PROPERTY] === true)
  );
}
