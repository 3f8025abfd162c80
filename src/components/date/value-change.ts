import type { NULL_VALUE } from '../../core';
import type { ZuxNode } from '../../runtime';
import { commitChange } from '../common';

/** A date, or none, as in events and element data. */
export type DateValue = Date | typeof NULL_VALUE;

/** Where choosing begins without a date: now, to the minute, since a time is entered without its seconds. */
export function thisMinute(): Date {
  const now = Date.now();
  return new Date(now - (now % 60_000));
}

/** Tells the page of a new value; an old one is undefined when the input has no value attribute. */
export function raiseValueChange(node: ZuxNode, oldValue: DateValue | undefined, newValue: DateValue): void {
  commitChange(node, oldValue && eventValue(oldValue), eventValue(newValue));
}

function eventValue(value: DateValue): unknown {
  return value instanceof Date ? value.toISOString() : value;
}
