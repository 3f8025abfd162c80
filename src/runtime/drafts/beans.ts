import { isDefinedBean } from '../../core';
import type { ZuxTag } from '../tags/zux-tag';
import { getPageRootNode } from '../tree/page-root';

/** The variables whose methods a page calls, by its root tag. */
const called = new WeakMap<ZuxTag, ReadonlySet<string>>();

/** Whether the names lead to a bean. These stay where they are; few have an `id`, and Java logs it when others are asked for one. */
export function isBean([variable, name, ...others]: readonly string[]): boolean {
  return name === undefined
    ? isCalled(variable)
    : variable.endsWith('Scope') && others.length === 0 && isDefinedBean(name);
}

function isCalled(variable: string): boolean {
  const page = getPageRootNode()?.tag;
  if (page && !called.has(page)) {
    called.set(page, new Set(listCalled(page)));
  }
  return page !== undefined && called.get(page)!.has(variable);
}

function listCalled(tag: ZuxTag): string[] {
  const own = [...tag.attr].flatMap(([name, text]) =>
    /Listener$|^action$|^binding$/.test(name) ? (/^#\{(\w+)\./.exec(text)?.[1] ?? []) : [],
  );
  return [...own, ...tag.children.flatMap(listCalled)];
}
