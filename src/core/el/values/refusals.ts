import { getTerms } from '../terms';
import { readCache } from './local-value';

/** What the model has refused to tell, with what the cache held there. */
const refused = new Map<string, unknown>();

export function noteRefusal(expression: string): void {
  refused.set(expression, readCache(expression));
}

/** Whether it makes no sense to ask again, since nothing has been heard of what it hangs on. Java logs each refusal. */
export function wasRefused(expression: string): boolean {
  const names = getTerms(expression).map((term) => `#{${term}}`);
  return names.some((name) => refused.has(name) && refused.get(name) === readCache(name));
}
