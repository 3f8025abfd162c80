import { NULL_VALUE } from '../../core';
import { make } from '../../platform/dom';
import { findOnPage, type ZuxNode } from '../../runtime';
import { bindTrigger, describeTrigger } from '../common';
import { type InputType, partsOf, textOfType } from './date-texts';
import { openDatePicker } from './picker';
import { raiseValueChange, thisMinute } from './value-change';

/** Shows the value and opens the picker, which offers the present when there is none. */
export function makePickerTrigger(
  node: ZuxNode,
  type: InputType,
  value: Date | null,
  months: readonly string[],
  isDisabled: boolean,
): HTMLElement {
  const oldValue = node.getAttribute('value') === undefined ? undefined : (value ?? NULL_VALUE);
  const trigger = make(
    'div',
    { class: 'zux-inputDate-trigger-dateTime', ...describeTrigger(node, isDisabled) },
    make(
      'span',
      { class: 'zux-inputDate-text', id: 'zux-inputDate-trigger-text' },
      value ? textOfType(type, partsOf(value), months) : '',
    ),
    make('div', { class: 'zux-inputDate-triggerIconStyleWrapper' }),
    make('div', { class: 'zux-inputDate-triggerIconStyle' }),
  );
  let committedDate = value;
  const commit = (date: Date) => {
    committedDate = date;
    // The field may have been rendered anew since the picker was opened.
    const present = findOnPage(node);
    const text = present?.getElement()?.querySelector('.zux-inputDate-text');
    if (present && text) {
      text.textContent = textOfType(type, partsOf(date), months);
      raiseValueChange(present, oldValue, date);
    }
  };
  if (!isDisabled) {
    bindTrigger(node, trigger, (field) =>
      openDatePicker(field, type, committedDate ?? thisMinute(), months, commit),
    );
  }
  return trigger;
}
