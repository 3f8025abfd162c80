import { readCache } from '../../core';
import { isOfPage } from '../tree/page-root';
import { findOnPage, isSuccessor } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';
import { isSameValue } from '../util/same-value';
import type { Around } from './around-typed';
import type { RecordPlace } from './records';

/** A value that the user has entered and the model doesn't have. */
export interface Entered {
  readonly node: ZuxNode;
  readonly name: string;
  readonly value: unknown;
  /** What the component's listeners hear that it replaces, unless that is what the model has. */
  readonly former?: unknown;
  /** The record that it was entered for. */
  readonly place: RecordPlace;
  around?: Around | null;
  /** Of one that the model hasn't taken: it stays for correction until the model has another value than now. */
  readonly refusal?: {
    readonly reason: string;
    /** Undefined as long as it can't be read. */
    modelValue: unknown;
    /** The model hasn't judged it: it may just be sent again. */
    readonly isLost: boolean;
  };
  /** Whether a method has brought the term's value anew since it was refused. */
  readonly isToldAnew?: (term: string) => boolean;
}

/** The latest last. */
const entered = new Set<Entered>();

/** Keeps the attribute's value as the user sees it, whatever the model says. */
export function keepEntered(kept: Entered): void {
  if (isOfPage(kept.node)) {
    entered.add(kept);
  }
}

/** With the page it is over. */
export function clearEntered(): void {
  entered.clear();
}

/** The latest of what has been entered there. The node may have been made anew since. */
export function findEntered(node: ZuxNode, name: string): Entered | undefined {
  return listEntered(node, name).pop();
}

/**
 * Ends with the first of what has been entered there, since its turn to be sent has come, and with what the model hasn't
 * taken before, whose refusal it answers with.
 */
export function releaseEntered(node: ZuxNode, name: string): Entered['refusal'] {
  const list = listEntered(node, name);
  const refused = list.filter(({ refusal }) => refusal);
  for (const kept of [...refused, list.find(({ refusal }) => !refusal)]) {
    entered.delete(kept as Entered);
  }
  return refused.at(-1)?.refusal;
}

/** Less what was meant for records that have given way, which is dropped. */
function listEntered(node: ZuxNode, name: string): Entered[] {
  return [...entered].filter((kept) => {
    const isThere = kept.name === name && isSuccessor(node, kept.node);
    return isThere && !(kept.place.hasAnother() && entered.delete(kept));
  });
}

/**
 * Drops a refused value when the model has got another one since. Where no `id` tells one record from another, the same one is
 * another one's once a method has brought it.
 */
export function dropOvertaken(kept: Entered, expression: string): boolean {
  const { refusal, place } = kept;
  const modelValue = readCache(expression);
  if (!refusal || modelValue === undefined) {
    return false;
  }
  refusal.modelValue ??= modelValue;
  const isToldAnew = !refusal.isLost && !place.isKnown() && kept.isToldAnew?.(expression.slice(2, -1));
  return (isToldAnew || !isSameValue(modelValue, refusal.modelValue)) && entered.delete(kept);
}

/** What the model hasn't taken, for whatever reason. What the user has entered there since comes anyway. */
export function listUntaken(): Entered[] {
  return [...entered].filter(
    (kept) => kept.refusal && findEntered(findOnPage(kept.node) ?? kept.node, kept.name) === kept,
  );
}
