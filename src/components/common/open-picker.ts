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

/** Takes an open picker away with the field that it belongs to. */
export function closePickerOf(field: HTMLElement): void {
  if (current && field.contains(current.trigger)) {
    current.close();
    current = undefined;
  }
}
