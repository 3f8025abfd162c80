import { isDefinedBean } from '../../core';
import type { ZuxTag } from '../tags/zux-tag';
import { getPageRootNode } from '../tree/page-root';

/** Whether the names lead to a bean. These stay where they are; few have an `id`, and Java logs it when others are asked for one. */
export function isBean([variable, name, ...others]: readonly string[]): boolean {
  const page = getPageRootNode()?.tag;
  return name === undefined
    ? page !== undefined && callsMethod(page, `#{${variable}.`)
    : variable.endsWith('Scope') && others.length === 0 && isDefinedBean(name);
}

/** Records have none that pages call. */
function callsMethod({ attr, children }: ZuxTag, start: string): boolean {
  const isCall = ([name, text]: [string, string]) =>
    /Listener$|^action$|^binding$/.test(name) && text.startsWith(start);
  return [...attr].some(isCall) || children.some((child) => callsMethod(child, start));
}
