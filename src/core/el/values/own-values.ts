import { namesOf } from '../names';
import { isOwn, noteOwn } from '../own-names';
import { type NameValuePair, type OneOrMore, toList } from './callbacks';
import { isCallback, setLocalValue } from './set-local-value';
import { addVariable, setVariable } from './variables';

/** The published ways for scripts to do so. */
export const forScripts = {
  addVariable(name: string, value: unknown): void {
    noteOwn([name]);
    addVariable(name, value);
  },

  setVariable(name: string, value: unknown): void {
    noteOwn([name]);
    setVariable(name, value);
  },

  setLocalValue: ((...args: unknown[]) => {
    const [pairs, success] = args;
    if (isCallback(success)) {
      for (const { name } of toList(pairs as OneOrMore<NameValuePair>)) noteOwn(namesOf(name));
    }
    (setLocalValue as (...args: unknown[]) => void)(...args);
  }) as typeof setLocalValue,
};

export function isOwnValue(term: string): boolean {
  const names = namesOf(`#{${term}}`);
  return names !== undefined && isOwn(names);
}
