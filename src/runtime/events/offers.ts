import { outcomeOf, type Work } from '../../platform/dom';
import type { Entered } from '../drafts/entered-values';
import { listPlainLists } from '../drafts/records';
import { askForRows, listRowsAround } from '../rows/present-rows';
import { type BoundAttribute, listBound, readPresent } from '../tree/present-attributes';
import { findAt, isWithinPlainRow } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';
import { isEventAtWork } from '../update/critical-section';
import { isValueTrue } from '../util/values';

/**
 * For what the user does to a component, and what may have to wait: whether the model or the page has locked or taken away
 * since what it offered him, or has another record there. A text that he has typed stays his, and rows that he has selected or
 * moved are looked for anyway.
 */
export class Offer {
  private readonly canBeLocked: boolean;
  /** While the model is at work, rows may go without the page hearing of it at once. */
  private readonly unsureRows: ReturnType<typeof listRowsAround>;
  private isLocked = false;

  constructor(
    private readonly node: ZuxNode,
    private readonly type: string,
    readonly entered?: Entered | null,
  ) {
    this.canBeLocked =
      !(type === 'valueChange' && isTyped(node)) &&
      type !== 'selection' &&
      type !== 'move' &&
      isUsable(node, type);
    this.unsureRows = type !== 'valueChange' && isEventAtWork() ? listRowsAround(node) : [];
  }

  /** What he has entered before may have got no answer. Then the lock may come from that. */
  isWithdrawn(wasLost?: boolean): boolean {
    const { node, type, entered, canBeLocked, isLocked } = this;
    return entered?.place.hasAnother() || (canBeLocked && !wasLost && (isLocked || !isUsable(node, type)));
  }

  /** Has the page know what the model says of that since a method last ran. */
  *findOut(): Work<void> {
    const { node, type, entered } = this;
    const place = entered?.place;
    yield* askForRows(this.unsureRows);
    yield* place?.findOut() ?? [];
    const locks = this.canBeLocked ? listLocks(findAt(node) ?? node, type) : [];
    // For a text the ids were asked for when he began to type.
    const records = place ? [...listPlainLists(node), ...(isTyped(node) ? [] : place.listIds())] : [];
    // The model may have taken away what he has typed into.
    const former = entered?.around && !isWithinPlainRow(node) ? listBound(node, ['value']) : [];
    const values = yield* outcomeOf(readPresent([...locks, ...records, ...former]));
    this.isLocked = locks.some(
      ({ name }, index) =>
        values[index] !== undefined && isValueTrue(values[index]) === (name !== 'rendered'),
    );
  }
}

/** Whether the component's value is a text that the user types. */
export function isTyped(node: ZuxNode): boolean {
  return node.getElement()?.querySelector('input, textarea') != null;
}

/** Whether the page lets the user do that to the component now, with all that it stands in. */
export function isUsable(node: ZuxNode, type: string): boolean {
  const present = findAt(node) ?? node;
  const isLocked = (name: string) => isValueTrue(present.getAttribute(name));
  return !isLocked('disabled') && !(isWritten(present, type) && isLocked('readOnly')) && isThere(present);
}

/** Where there is nothing to write, only links are locked by `readOnly`. */
function isWritten({ tag }: ZuxNode, type: string): boolean {
  return type === 'valueChange' || tag.name === 'commandLink';
}

/** A popup that is open may have come from another one, which has closed. */
function isThere(node: ZuxNode, isInOpenPopup = false): boolean {
  const present = findAt(node) ?? node;
  const isClosed = present.attr.get('_isClosed');
  return (
    present.attr.get('rendered') !== false &&
    // What was tapped before the user has sent the popup away still counts.
    (isInOpenPopup || isClosed !== true) &&
    (present.parent === null || isThere(present.parent, isInOpenPopup || isClosed === false))
  );
}

/** Attributes that decide whether a component may be used. */
export const LOCKS = ['disabled', 'readOnly', 'rendered'];

/** What decides in the model whether it may be used. Of what it stands in, that is only whether it is there. */
export function listLocks(node: ZuxNode, type: string): BoundAttribute[] {
  const locks = listBound(node, ['disabled', 'rendered', ...(isWritten(node, type) ? ['readOnly'] : [])]);
  for (let { parent } = node; parent; { parent } = parent) {
    locks.push(...listBound(parent, ['rendered']));
  }
  return locks;
}
