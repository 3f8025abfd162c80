import { known, type Null } from '../../core';

/** The text of what a failure callback or a `catch` was given. Records are not dumped: they may hold typed values. */
export function messageOf(error: unknown): string {
  if (typeof error === 'object' && error !== null) {
    const { message, '.type': type } = error as { message?: string | Null; '.type'?: string };
    return known(message) ?? type ?? 'unknown error';
  }
  return String(error ?? 'unknown error');
}
