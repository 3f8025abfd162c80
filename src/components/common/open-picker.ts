import { ElementSet } from '../../platform/dom';

interface OpenPicker {
  fieldId: string;
  /** What has opened it: the one of the field's latest drawing. */
  trigger: HTMLElement;
  close(): void;
}

/** A picker covers the page, so there is never more than one. */
let current: OpenPicker | undefined;

export function setOpenPicker(picker: OpenPicker): void {
  current = picker;
}

/** Lets an open picker go on with the trigger of a field that is drawn anew. */
export function adoptPicker(fieldId: string, trigger: HTMLElement): void {
  if (current?.fieldId === fieldId) {
    current.trigger = trigger;
  }
}

/** Both buttons close the picker; the first one also sets what was chosen. */
export function bindPickerButtons(
  setButton: HTMLElement,
  cancelButton: HTMLElement,
  close: () => void,
  set: () => void,
): void {
  new ElementSet(setButton, cancelButton).tap((event, button) => {
    // Else the click that follows the touch would meet what stands behind the picker.
    event.preventDefault();
    close();
    if (button === setButton) {
      set();
    }
  });
}

/** For a field that is taken away: its open picker goes with it. */
export function leaveField(field: HTMLElement): void {
  if (current && field.contains(current.trigger)) {
    current.close();
    current = undefined;
  }
}
