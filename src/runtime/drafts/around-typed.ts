import { readCache } from '../../core';
import type { UserAction } from '../events/component-action';
import { ValueChangeEvent } from '../events/event-objects';
import { isCommandAtWork } from '../indicator/answer-due';
import { listBound } from '../tree/present-attributes';
import type { ZuxNode } from '../tree/zux-node';
import { ZuxAttributeChange } from '../update/changes';
import { getObjectValue, getTextValue } from '../util/values';
import { findEntered } from './entered-values';

/**
 * Who types while a command of his is at work may begin in a text that it then takes away, as "Add" does for the next record.
 * Only what he has typed since is meant. The field itself stays as it is meanwhile: amid a word that the keyboard composes it
 * would get the rest twice.
 */
export type Around = readonly [before: string, after: string];

/** For what he is about to type: null where that replaces something, or where the model has nothing to take away. */
export function findAround(field: HTMLInputElement, node: ZuxNode, { inputType }: InputEvent): Around | null {
  const { value, type, selectionEnd } = field;
  // A keyboard selects the word that it goes on composing.
  const isReplaced = !inputType.includes('Composition') && String(getSelection()) !== '';
  // In a field for numbers a second point is left out.
  const isReadable = type !== 'number' || /^\d+$/.test(value);
  const [bound] = listBound(node, ['value']);
  // It may still empty the field, or has done so and the page has yet to show it.
  const isOverdue = bound && (isCommandAtWork() || !getObjectValue(readCache(bound.expression)));
  const isInModel = getTextValue(node.getAttribute('value')) && !findEntered(node, 'value')?.refusal;
  if (isReplaced || !isReadable || !isOverdue || !isInModel) {
    return null;
  }
  // Where the field doesn't tell, the finger has mostly landed behind the text.
  const caret = selectionEnd ?? value.length;
  return [value.slice(0, caret), value.slice(caret)];
}

/** What he has typed; null when he has changed what was around. */
export function findWithin(text: string | null, around?: Around | null): string | null {
  if (text === null || !around) {
    return null;
  }
  const [before, after] = around;
  const typed = text.slice(before.length, text.length - after.length);
  return before + typed + after === text ? typed : null;
}

/**
 * Whether his first key has only added something. To a word at the caret that the keyboard takes up again this is one letter; a
 * suggestion replaces it.
 */
export function isAdded(typed: string, { data }: InputEvent): boolean {
  return data == null || typed.length <= 1 || typed.length === data.length;
}

/** What he has entered, less what the model has taken away since. The field still shows that. */
export function leaveOutAround(action: UserAction, modelValue: unknown): UserAction {
  const { node, value, event, around } = action;
  if (!around || modelValue === undefined) {
    return action;
  }
  const typed = findWithin(String(value), around);
  const present = getObjectValue(modelValue);
  // A number can't be emptier than 0.
  const isTaken = !present && (present !== 0 || /[1-9]/.test(around.join('')));
  if (typed === null || !isTaken) {
    return action;
  }
  const change = new ZuxAttributeChange();
  change.__addChangedAttribute('value', value);
  node.setAttributeResolvedValue('value', typed);
  node.refresh(change, null);
  const former = getTextValue(node.getConverter()?.getAsString(present) ?? present);
  return { ...action, value: typed, event: event && new ValueChangeEvent(former, typed) };
}
