import {
  acceptEvent,
  closeLayer,
  getTextValue,
  isSuccessor,
  onTap,
  openLayer,
  RecordPlace,
  registerFocus,
  registerWriter,
  type ZuxNode,
} from '../../runtime';
import { labelIdOf } from './field';

/** What a picker is open for, as it was drawn last. */
export interface PickerField {
  node: ZuxNode;
  /** What opens it. Its data "value" is what it shows. */
  trigger: HTMLElement;
  title: string;
}

/** A box over the page in which the user chooses. */
interface Picker extends PickerField {
  overlay: HTMLElement;
  box: HTMLElement;
  setButton: HTMLElement;
  cancelButton: HTMLElement;
  place: RecordPlace;
  onSet(field: PickerField): void;
}

/** A picker covers the page, so there is never more than one. */
let current: Picker | undefined;

/** A trigger is called after its field and what it shows, which may be nothing. */
export function describeTrigger(node: ZuxNode, isDisabled: boolean) {
  const id = `${node.getId()}__trigger`;
  return {
    id,
    role: 'button',
    tabindex: isDisabled ? null : 0,
    'aria-haspopup': 'dialog',
    'aria-disabled': isDisabled ? 'true' : null,
    'aria-labelledby': `${labelIdOf(node)} ${id}`,
  };
}

/** Has a tap on the trigger, or a key, open the field's picker. An open one goes on with a field that is drawn anew. */
export function bindTrigger(node: ZuxNode, trigger: HTMLElement, open: (field: PickerField) => void): void {
  onTap(trigger, (event) => {
    // The row that the field may stand in isn't meant.
    event.stopPropagation();
    // Else the click that follows the touch would take the focus from the picker.
    event.preventDefault();
    if (acceptEvent()) {
      open({ node, trigger, title: getTextValue(node.getAttribute('label')) });
    }
  });
  registerFocus(trigger);
  registerWriter(trigger);
  if (current && isSuccessor(node, current.node)) {
    Object.assign(current, { node, trigger });
    if (current.place.hasAnother()) {
      closePicker();
    }
  }
}

/** Both buttons close the picker; the first one also sets what was chosen. */
export function openPicker(opened: Omit<Picker, 'place'>): void {
  const picker = { ...opened, place: new RecordPlace(opened.node) };
  const { overlay, box, title, trigger, setButton, cancelButton, place } = picker;
  current = picker;
  const attributes = { role: 'dialog', 'aria-modal': 'true', 'aria-label': title };
  for (const [name, value] of Object.entries(attributes)) {
    box.setAttribute(name, value);
  }
  const finish = (event: Event) => {
    // Else the click that follows the touch would meet what stands behind the picker.
    event.preventDefault();
    closePicker();
  };
  onTap(cancelButton, finish);
  onTap(setButton, (event) => {
    finish(event);
    if (!place.hasAnother()) {
      picker.onSet(picker);
    }
  });
  openLayer({ screen: overlay, box, opener: trigger, dismiss: closePicker });
}

export function closePicker(): void {
  if (current) {
    const { overlay, box } = current;
    current = undefined;
    closeLayer(box);
    overlay.remove();
    box.remove();
  }
}

/** For a field that is taken away: its open picker goes with it. */
export function closePickerOf(field: HTMLElement): void {
  if (current && field.contains(current.trigger)) {
    closePicker();
  }
}
