import { isNull, showDate } from '../../core';
import { level, logInfoResource } from '../../core/base';
import type { ZuxNode } from '../tree/zux-node';

export function isValueTrue(value: unknown): boolean {
  return value === true || value === 'true' || value === 1 || value === '1';
}

export function isValueFalse(value: unknown): boolean {
  return value === false || value === 'false' || value === 0 || value === '0';
}

export function isFiniteNumber(value: unknown): boolean {
  return Number.isFinite(Number.parseFloat(String(value)));
}

/** The value, with null in place of an object that stands for the model's null. */
export function getObjectValue(value: unknown): unknown {
  if (typeof value !== 'object' || value === null || !isNull(value)) {
    return value ?? null;
  }
  logInfoResource('ZUXInfoBundle', level.INFO, 'getObjectValue', 'MSG_UNHANDLED_NULL');
  return null;
}

/** What to show of a value: nothing for one that is missing. */
export function getTextValue(value: unknown): string {
  const object = getObjectValue(value);
  return object === null ? '' : toText(showDate(object));
}

function toText(value: unknown): string {
  try {
    return String(value);
  } catch {
    // A record may have a member of that name, which is no method.
    return String({});
  }
}

/** The different expressions in a text. */
export function getElsFromString(text: string | null | undefined): string[] {
  return [...new Set((text ?? '').match(/[#$]\{.*?\}/g))];
}

export function applyRequiredMarker(node: ZuxNode, field: { fieldRoot: HTMLElement }): void {
  if (isValueTrue(node.getAttribute('showRequired')) || isValueTrue(node.getAttribute('required'))) {
    field.fieldRoot.classList.add('required');
  }
}
