/*
 * Builds a link that leads to the node's address. When disabled it becomes a span without one, so
 * there is nothing to follow, but it keeps its role and is marked as disabled.
 */
import { make } from '../../platform/dom';
import { getTextValue, isValueTrue, type ZuxNode } from '../../runtime';
import { createLinkText, linkName } from './link-text';
import { linkUrl } from './link-url';

export function createGoLink(node: ZuxNode): HTMLElement {
  const text = getTextValue(node.getAttribute('text'));
  // Rendered ahead of the choice, because both forms hold the same children.
  const children = node.renderSubNodes();
  if (isValueTrue(node.getAttribute('disabled'))) {
    const attributes = { role: 'link', 'aria-disabled': 'true', 'aria-label': linkName(node, text) };
    return make('span', attributes, createLinkText(text), ...children);
  }
  const attributes = { role: 'link', href: linkUrl(node, 'url'), 'aria-label': linkName(node, '') };
  return make('a', attributes, text, ...children);
}
