import { findAt } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';
import { isValueTrue } from '../util/values';

/**
 * For what the user does to a component, and what may have to wait: the answer tells then whether the page has locked or
 * taken away since what it offered him. A text that he has typed stays his, and rows that he has selected or moved are
 * looked for anyway.
 */
export function watchOffer(node: ZuxNode, type: string): () => boolean {
  const isTyped = type === 'valueChange' && node.getElement()?.querySelector('input, textarea');
  const isOffer = !isTyped && type !== 'selection' && type !== 'move' && isUsable(node, type);
  return () => isOffer && !isUsable(node, type);
}

function isUsable(node: ZuxNode, type: string): boolean {
  const present = findAt(node) ?? node;
  const isLocked = (name: string) => isValueTrue(present.getAttribute(name));
  // Where there is nothing to write, only links are locked by it.
  const isWritten = type === 'valueChange' || present.tag.name === 'commandLink';
  return !isLocked('disabled') && !(isWritten && isLocked('readOnly')) && isShown(present);
}

function isShown(node: ZuxNode): boolean {
  const present = findAt(node) ?? node;
  return (
    present.attr.get('rendered') !== false &&
    // What was tapped before the user has sent the popup away still counts.
    present.attr.get('_isClosed') !== true &&
    (present.parent === null || isShown(present.parent))
  );
}
