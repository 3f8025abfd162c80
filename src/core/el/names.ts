import type { ELContext } from './context';
import { noValue } from './no-value';
import { parse } from './parser';
import { expandRow, PROVIDERS } from './row-path';
import { commonSpelling, findMovingIndex, spellStep } from './spelling';

/** A path as the cache knows it, however it was written: the names that lead to a value, from the variable on. */
export type Names = readonly string[];

/** Of a path that is given without "#{" and "}". */
export function splitPath(context: ELContext, path: string): Names {
  return path.includes('[') ? (parse(`#{${path}}`).findNames(context) ?? [path]) : path.split('.');
}

/**
 * Where an expression leads at this moment, through the model and not by a row's variable. Undefined for one that is no
 * path, and while an index isn't known.
 */
export function namesOf(expression: string): Names | undefined {
  const { context } = qiv.vq.internal;
  try {
    const names = parse(expression).findNames(context);
    if (!names) {
      return undefined;
    }
    const [variable, ...steps] = names;
    const path = context.uncompressReference(expandRow(variable, false));
    return withoutBinding(path === variable ? names : [...splitPath(context, path), ...steps]);
  } catch (error) {
    return noValue(error);
  }
}

/** Java also knows a row's `name` as `bindings.name.inputValue` and `dataProvider.name`; the cache has one place for it. */
export function withoutBinding(names: Names): Names {
  const start = names.lastIndexOf('providers') + 2;
  if (names[start - 3] !== 'treeNodeBindings') {
    return names;
  }
  const row = names.slice(0, start);
  const [holder, name, property, ...parts] = names.slice(start);
  if (holder === 'dataProvider') {
    return [...row, ...names.slice(start + 1)];
  }
  return holder === 'bindings' && property === 'inputValue' ? [...row, name, ...parts] : names;
}

export function rowNames(collection: string, key: unknown): Names {
  return [...splitPath(qiv.vq.internal.context, collection + PROVIDERS), String(key)];
}

/** All that an expression reads, as far as its indexes are known. */
export function listReads(expression: string): Names[] {
  const parsed = parse(expression);
  const paths = [...parsed.dependentObjects(), ...parsed.dependencies()];
  return paths.map((path) => namesOf(`#{${path}}`)).filter((names) => names !== undefined);
}

/** The term of the member that a term leads to at this moment, in the common spelling. */
export function spellTarget(term: string): string {
  const spelled = commonSpelling(term);
  const names = findMovingIndex(spelled) < 0 ? undefined : namesOf(`#{${term}}`);
  return names ? names[0] + names.slice(1).map(spellStep).join('') : spelled;
}
