import { followElement } from '../gestures/follow-element';
import { getField, goOnIn, holdField, leaveField } from './field';
import { lockUntilPause } from './typing-pause';

/** Who has selected all of a text is about to type another one, whatever the field shows by then. */
export function isAllSelected({
  value,
  selectionStart,
  selectionEnd,
}: HTMLInputElement | HTMLTextAreaElement) {
  return value !== '' && selectionStart === 0 && selectionEnd === value.length;
}

/**
 * Draws these elements anew, or moves them. The user goes on in the field that he was in, with what he has typed, unless that
 * gives way to the model. A field that isn't there any more writes its text.
 */
export function keepTyping(elements: readonly HTMLElement[], change: () => void): void {
  const field = getField()?.element as HTMLInputElement | undefined;
  if (!field || !elements.some((element) => element.contains(field))) {
    change();
    return;
  }
  const hasFocus = document.activeElement === field;
  const findSuccessor = followElement(field) as () => HTMLInputElement | null;
  if (field.matches('select')) {
    // What is chosen is drawn from the node.
    leaveField();
  }
  const { value, selectionStart, selectionEnd, readOnly: isLocked } = field;
  const hasAll = isAllSelected(field);
  holdField(change);
  const successor = findSuccessor();
  if (!successor || successor.disabled) {
    leaveField();
    return;
  }
  goOnIn(successor, value);
  if (hasFocus) {
    successor.focus({ preventScroll: true });
  }
  if (isLocked) {
    lockUntilPause(successor);
  } else if (hasAll) {
    successor.select();
  } else if (typeof selectionStart === 'number') {
    // Not every kind of field has a caret, or tells where it is.
    successor.setSelectionRange(selectionStart, selectionEnd);
  }
}
