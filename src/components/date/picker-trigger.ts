import { NULL_VALUE } from '../../core';
import { getData, make, setData } from '../../platform/dom';
import { whenZoneChanges, type ZuxNode } from '../../runtime';
import { bindTrigger, closePicker, describeTrigger, type PickerField } from '../common';
import { type InputType, partsOf, textOfType } from './date-texts';
import { openDatePicker } from './picker';
import { type DateValue, raiseValueChange, thisMinute } from './value-change';

// What was chosen there would be taken for a time of the new zone.
whenZoneChanges(closePicker);

/** Shows the value and opens the picker, which offers the present when there is none. */
export function makePickerTrigger(
  node: ZuxNode,
  type: InputType,
  value: Date | null,
  months: readonly string[],
  isDisabled: boolean,
): HTMLElement {
  const trigger = make(
    'div',
    { class: 'zux-inputDate-trigger-dateTime', ...describeTrigger(node, isDisabled) },
    make(
      'span',
      {
        class: `zux-inputDate-text${type === 'datetime' ? '' : ' zux-figure'}`,
        id: 'zux-inputDate-trigger-text',
      },
      value ? textOfType(type, partsOf(value), months) : '',
    ),
    make('div', { class: 'zux-inputDate-triggerIconStyleWrapper' }),
    make('div', { class: 'zux-inputDate-triggerIconStyle' }),
  );
  setData(trigger, 'value', node.getAttribute('value') === undefined ? undefined : (value ?? NULL_VALUE));
  const commit = (date: Date, present: PickerField) => {
    const oldValue = getData(present.trigger, 'value') as DateValue | undefined;
    setData(present.trigger, 'value', date);
    (present.trigger.firstElementChild as HTMLElement).textContent = textOfType(type, partsOf(date), months);
    raiseValueChange(present.node, oldValue, date);
  };
  if (!isDisabled) {
    bindTrigger(node, trigger, (field) => {
      const shown = getData(trigger, 'value');
      openDatePicker(field, type, shown instanceof Date ? shown : thisMinute(), months, commit);
    });
  }
  return trigger;
}
