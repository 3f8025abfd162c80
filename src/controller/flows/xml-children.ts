import { getNodeText } from '../util/xml-util';

// Elements go by local name, whatever their namespace or prefix.

export function childrenOf(parent: Element | null, name: string): Element[] {
  return [...(parent?.children ?? [])].filter((child) => child.localName === name);
}

/** The last child of that name: where one is meant and several stand, the last one counts. */
export function childOf(parent: Element | null, name: string): Element | null {
  return childrenOf(parent, name).pop() ?? null;
}

export function childText(parent: Element | null, name: string): string | null {
  return getNodeText(childOf(parent, name));
}
