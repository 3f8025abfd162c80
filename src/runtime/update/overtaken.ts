import { type CollectionChangeDetails, getReplacedRecords, spellTarget } from '../../core';
import { isModelAtWork } from '../indicator/wait';
import { getModelValue } from '../tree/converter';
import { dropEntered, findEntered } from '../tree/entered-values';
import { getTarget } from '../tree/write-attribute';
import type { ZuxNode } from '../tree/zux-node';
import { isSameValue } from '../util/same-value';
import { getObjectValue } from '../util/values';
import { clearFaults } from '../validation/faults';

/** Where the model has put other records, which the page doesn't show yet. */
let replaced: string[] = [];

export function noteReplaced(details: CollectionChangeDetails): void {
  // What the user has set off mostly brings the same record with another state.
  const isSure = !isModelAtWork();
  for (const [term, record] of getReplacedRecords(details)) {
    if (isSure || record === 'another') {
      replaced.push(spellTarget(term));
    }
  }
  for (const { node } of dropEntered((kept) => isOfFormerRecord(kept.node, kept.name))) {
    clearFaults(node);
  }
}

/** Brings the page to show them. */
export function showReplaced(update: () => void): void {
  const { length } = replaced;
  try {
    update();
  } finally {
    replaced = replaced.slice(length);
  }
}

/**
 * Whether the page has yet to show that another record stands where the attribute's value belongs. What the user has
 * entered there was meant for the former one.
 */
export function isOfFormerRecord(node: ZuxNode, name: string): boolean {
  const path = replaced.length > 0 ? findPlace(node, name) : null;
  return path !== null && replaced.some((term) => leadsInto(path, term));
}

/** Whether the path leads through the term to something within it. */
export function leadsInto(path: string, term: string): boolean {
  return path.startsWith(term) && /[.[]/.test(path[term.length]);
}

/** Where the attribute's value belongs at this moment. */
export function findPlace(node: ZuxNode, name: string): string | null {
  const target = getTarget(node, name);
  return target && spellTarget(target.slice(2, -1));
}

/** Whether the model has come to hold something else there than the former value, however it is written. */
export function isOvertaken(node: ZuxNode, formerValue: unknown): boolean {
  const [former, present] = [formerValue, getModelValue(node)].map(toComparable);
  return isOfFormerRecord(node, 'value') || !(findEntered(node, 'value') || isSameValue(former, present));
}

/** A date that has been entered here comes back as the model's record. An empty text is no value there. */
function toComparable(value: unknown): unknown {
  return value instanceof Date ? { time: value.getTime() } : (getObjectValue(value) ?? '');
}
