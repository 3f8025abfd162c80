/*
 * Builds a link that runs a command instead of leading somewhere. Its own click is swallowed, so
 * that "#" never changes the address, and the action hangs on the tap alone.
 */
import { listen, make } from '../../platform/dom';
import { enableSwipe, enableTapHold, getTextValue, isValueTrue, type ZuxNode } from '../../runtime';
import { actOnTap } from './command-action';
import { createLinkText, linkName } from './link-text';
import { followFinger } from './pressed-look';

export function createCommandLink(node: ZuxNode): HTMLElement {
  const isTrue = (name: string) => isValueTrue(node.getAttribute(name));
  const text = getTextValue(node.getAttribute('text'));
  const link = make(
    'a',
    { role: 'link', 'aria-label': linkName(node, text), ...stateAttributes(isTrue) },
    createLinkText(text),
    ...node.renderSubNodes(),
  );
  listen(link, 'click', (event) => {
    event.stopPropagation();
    event.preventDefault();
  });
  // Read again at each tap. Unlike a button, a link is also idle when it is read only.
  const isActive = () => !isTrue('disabled') && !isTrue('readOnly');
  actOnTap(link, node, isActive);
  if (isActive()) followFinger(link);
  enableSwipe(link);
  enableTapHold(link);
  return link;
}

/**
 * Disabled wins where both are set, and neither state gets an address.
 */
function stateAttributes(isTrue: (name: string) => boolean): Record<string, string> {
  if (isTrue('disabled')) return { 'aria-disabled': 'true' };
  if (isTrue('readOnly')) return { 'aria-readonly': 'true' };
  return { href: '#' };
}
