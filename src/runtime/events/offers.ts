import { type Result, resultOf } from '../../platform/dom';
import { findAt } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';
import { isValueTrue } from '../util/values';
import { News } from './late-news';

/**
 * For what the user does to a component, and what may have to wait: whether the page has locked or taken away since what
 * it offered him. A text that he has typed stays his, and rows that he has selected or moved are looked for anyway.
 */
export class Offer {
  private readonly isOffer: boolean;
  readonly news = new News();

  constructor(
    private readonly node: ZuxNode,
    private readonly type: string,
  ) {
    const isTyped = type === 'valueChange' && node.getElement()?.querySelector('input, textarea');
    this.isOffer = !isTyped && type !== 'selection' && type !== 'move' && isUsable(node, type);
  }

  isWithdrawn(): boolean {
    return this.isOffer && !isUsable(this.node, this.type);
  }

  /** When the page knows that, as far as it depends on the model. */
  whenKnown(): Result {
    return this.isOffer && isBound(this.node) ? this.news.whenTold() : resultOf(undefined);
  }
}

/** Whether the page lets the user do that to the component now, with all that it stands in. */
export function isUsable(node: ZuxNode, type: string): boolean {
  const present = findAt(node) ?? node;
  const isLocked = (name: string) => isValueTrue(present.getAttribute(name));
  // Where there is nothing to write, only links are locked by it.
  const isWritten = type === 'valueChange' || present.tag.name === 'commandLink';
  return !isLocked('disabled') && !(isWritten && isLocked('readOnly')) && isShown(present);
}

/** A popup that is open may have come from another one, which has closed. */
function isShown(node: ZuxNode, isInOpenPopup = false): boolean {
  const present = findAt(node) ?? node;
  const isClosed = present.attr.get('_isClosed');
  return (
    present.attr.get('rendered') !== false &&
    // What was tapped before the user has sent the popup away still counts.
    (isInOpenPopup || isClosed !== true) &&
    (present.parent === null || isShown(present.parent, isInOpenPopup || isClosed === false))
  );
}

/** Rows come and go as well. */
function isBound({ key, tag, parent }: ZuxNode): boolean {
  const names = ['disabled', 'readOnly', 'rendered'];
  return (
    key !== null || names.some((name) => tag.isAttributeElBound(name)) || (parent !== null && isBound(parent))
  );
}
