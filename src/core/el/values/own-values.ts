import { namesOf } from '../names';
import { type NameValuePair, type OneOrMore, toList } from './callbacks';
import { Question } from './question';
import { isCallback, setLocalValue } from './set-local-value';
import { addVariable, setVariable } from './variables';

/** What scripts have set on the page alone: the model doesn't know it, and no method changes it. */
const own = new Question();
own.end();

function noteOwn(expression: string): void {
  const names = namesOf(expression);
  if (names) own.addChange(names);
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
  return names !== undefined && own.hasChanged(names);
}
