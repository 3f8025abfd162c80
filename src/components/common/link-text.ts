import { make } from '../../platform/dom';
import { getTextValue, type ZuxNode } from '../../runtime';

/** Assistive technology reads the link's own name, so the text that shows it is hidden from it. */
export function createLinkText(text: string): HTMLElement | null {
  return text ? make('label', { role: 'presentation', 'aria-hidden': 'true' }, text) : null;
}

export function linkName(node: ZuxNode, text: string): string | null {
  return getTextValue(node.getAttribute('shortDesc')) || text || null;
}
