import { byId, getData, make } from '../../platform/dom';
import type { ZuxNode } from '../../runtime';
import { bindTrigger, labelIdOf } from '../common';
import { type InputType, partsOf, textOfType } from './date-texts';
import { openDatePicker } from './picker';
import { nullMarker, raiseValueChange, thisMinute } from './value-change';

/** Shows the value and opens the picker, which offers the present when there is none. */
export function makePickerTrigger(
  node: ZuxNode,
  type: InputType,
  value: Date | null,
  months: readonly string[],
  isDisabled: boolean,
): HTMLElement {
  const fieldId = node.getId();
  const oldValue = node.getAttribute('value') === undefined ? undefined : (value ?? nullMarker);
  const triggerId = `${fieldId}::trigger`;
  const trigger = make(
    'div',
    {
      id: triggerId,
      role: 'button',
      tabindex: 0,
      class: 'zux-inputDate-trigger-dateTime',
      // An empty one is still called by its label.
      'aria-labelledby': `${labelIdOf(node)} ${triggerId}`,
    },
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
    const field = byId(fieldId);
    const text = field?.querySelector('.zux-inputDate-text');
    if (field && text) {
      text.textContent = textOfType(type, partsOf(date), months);
      raiseValueChange(getData(field, 'zuxNode') as ZuxNode, oldValue, date);
    }
  };
  if (!isDisabled) {
    bindTrigger(node, trigger, (field) =>
      openDatePicker(field, type, committedDate ?? thisMinute(), months, commit),
    );
  }
  return trigger;
}
