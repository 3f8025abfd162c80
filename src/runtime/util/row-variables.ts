/*
 * Keeps variables as data on elements, so that expressions below them can be read later, when the
 * variables themselves may be gone. Storing marks the holder with a class, and restoring finds the
 * holders by that class, from the inside out. The list that restoring returns has to go to the
 * teardown afterwards, or the variables stay set.
 */
import { addVariable, removeVariable } from '../../core';
import { type ElementLike, elementOf, getData, setData } from '../../platform/dom';
import { warn } from '../render/deprecated';

export interface RowVariable {
  name: string;
  value: unknown;
}

declare module '../../platform/dom/element-data' {
  interface ElementData {
    zuxVar: RowVariable;
  }
}

/** Keeps a variable on the element, for what happens below it later. */
export function storeVariable(like: ElementLike, name: string, value: unknown): void {
  const element = elementOf(like);
  if (element) {
    setData(element, 'zuxVar', { name, value });
    element.classList.add('zuxVar');
  }
}

/** Sets the variables kept on the element and around it. Of equal names the outermost one stays. */
export function restoreContext(element: Element): RowVariable[] {
  const variables: RowVariable[] = [];
  // `closest` begins with the element itself, so each further search has to start at the parent;
  // otherwise it would find the same holder for ever.
  for (
    let holder = element.closest('.zuxVar');
    holder;
    holder = holder.parentElement?.closest('.zuxVar') ?? null
  ) {
    const variable = getData(holder, 'zuxVar');
    if (variable) {
      variables.push(variable);
      addVariable(variable.name, variable.value);
    }
  }
  return variables;
}

export function tearDownContext(variables: RowVariable[]): void {
  for (const { name } of variables) {
    removeVariable(name);
  }
}

/** The older names. */
export function restoreVariables(elements: ElementLike): RowVariable[] {
  warn('zux.restoreVariables', 'qiv.vq.internal.zux.restoreContext (which takes an element)');
  // A single element isn't a list, and `Array.from` would make an empty one of it.
  const list = elements instanceof Element ? [elements] : Array.from(elements);
  return list.flatMap(restoreContext);
}

export function cleanVariables(variables: RowVariable[]): void {
  warn('zux.cleanVariables', 'qiv.vq.internal.zux.tearDownContext');
  tearDownContext(variables);
}
