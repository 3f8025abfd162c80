import { namesOf } from '../names';
import { type NameValuePair, type OneOrMore, toList } from './callbacks';
import { Question } from './question';
import { isCallback, setLocalValue } from './set-local-value';

/** What scripts have set on the page alone: the model doesn't know it, and no method changes it. */
const own = new Question();
own.end();

/** The published way to write into the cache only. */
export const setOwnValue: typeof setLocalValue = (...args: unknown[]) => {
  const [pairs, success] = args;
  if (isCallback(success)) {
    for (const { name } of toList(pairs as OneOrMore<NameValuePair>)) {
      const names = namesOf(name);
      if (names) own.addChange(names);
    }
  }
  (setLocalValue as (...args: unknown[]) => void)(...args);
};

export function isOwnValue(term: string): boolean {
  const names = namesOf(`#{${term}}`);
  return names !== undefined && own.hasChanged(names);
}
