import { keyOf, namesOf } from '../names';
import { type NameValuePair, type OneOrMore, toList } from './callbacks';
import { isCallback, setLocalValue } from './set-local-value';
import { addVariable, setVariable } from './variables';

/** What scripts have set on the page alone: the model doesn't know it, and no method changes it. */
const own = new Set<string>();

function noteOwn(expression: string): void {
  const names = namesOf(expression);
  if (names) own.add(keyOf(names));
}

/** The published ways for scripts to do so. */
export const forScripts = {
  addVariable(name: string, value: unknown): void {
    noteOwn(`#{${name}}`);
    addVariable(name, value);
  },

  setVariable(name: string, value: unknown): void {
    noteOwn(`#{${name}}`);
    setVariable(name, value);
  },

  setLocalValue: ((...args: unknown[]) => {
    const [pairs, success] = args;
    if (isCallback(success)) {
      for (const { name } of toList(pairs as OneOrMore<NameValuePair>)) noteOwn(name);
    }
    (setLocalValue as (...args: unknown[]) => void)(...args);
  }) as typeof setLocalValue,
};

export function isOwnValue(term: string): boolean {
  const names = namesOf(`#{${term}}`);
  const key = names && keyOf(names);
  return key !== undefined && [...own].some((known) => key.startsWith(known));
}
