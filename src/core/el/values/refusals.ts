import { readCache } from './local-value';

/** What the model has refused to tell, with what the cache held there. */
const refused = new Map<string, unknown>();

export function noteRefusal(expression: string): void {
  refused.set(expression, readCache(expression));
}

/** Whether it makes no sense to ask again, since nothing has been heard of it. Java logs each refusal. */
export function wasRefused(expression: string): boolean {
  return refused.has(expression) && refused.get(expression) === readCache(expression);
}
