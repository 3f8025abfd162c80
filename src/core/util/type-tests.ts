import type { ExceptionRecord } from './exceptions';
import { EXCEPTION_FLAG_PROPERTY, TYPE_PROPERTY } from './markers';

function fieldOf(value: unknown, name: string): unknown {
  return typeof value === 'object' && value !== null ? (value as Record<string, unknown>)[name] : undefined;
}

/** Whether the value is of the named type; a Java class is found by the end of its name. */
export function isType(value: unknown, name: string): boolean {
  return String(fieldOf(value, TYPE_PROPERTY) || 'unknown').endsWith(name);
}

/** Whether the value is an exception, one of our own or one that came from the Java side. */
export function isException(value: unknown): value is ExceptionRecord {
  // Most values are texts and numbers.
  return (
    typeof value === 'object' &&
    (fieldOf(value, EXCEPTION_FLAG_PROPERTY) === true || isType(value, 'Exception'))
  );
}
