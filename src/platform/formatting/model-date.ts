import { asDate, parseDate } from '../../core';
import { warnOnce } from '../../core/base';

/**
 * The date that a model value stands for, be it a date, a text or the Java side's record; null when it is none.
 * A text without a time is that calendar day wherever the user is, not midnight in Greenwich.
 */
export function readModelDate(value: unknown): Date | null {
  const date = typeof value === 'string' ? readText(value) : asDate(value);
  return date && Number.isNaN(date.getTime()) ? null : date;
}

/** For a place that shows dates alone. */
export function expectModelDate(value: unknown): Date | null {
  const date = readModelDate(value);
  if (!date && value && typeof value === 'string') {
    warnOnce('zux', 'date', `"${value}" is read as no date, but 2026-12-24 and 2026-12-24T08:30 are.`);
  }
  return date;
}

function readText(text: string): Date {
  const date = new Date(parseDate(text));
  const hasNoTime = /^\d{4}(-\d\d(-\d\d)?|\d{4})?$/.test(text);
  return hasNoTime ? new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate()) : date;
}
