import { NULL_VALUE } from '../../core';
import { getData, make, setData } from '../../platform/dom';
import {
  extractDateFromDateObject,
  extractTimeFromDateObject,
  getTextValue,
  isDesignTime,
  isValueTrue,
  registerFocus,
  registerWriter,
  updateDate,
  updateTime,
  type ZuxNode,
} from '../../runtime';
import { labelIdOf } from '../common';
import type { InputType } from './date-texts';
import { type DateValue, raiseValueChange, thisMinute } from './value-change';

/** The web view's own control; it shows local time and is committed when it loses the focus. */
export function makeNativeControl(node: ZuxNode, type: InputType, date: Date | null): HTMLInputElement {
  const isDraft = isDesignTime();
  const disabled = isValueTrue(node.getAttribute('disabled')) ? String(node.getAttribute('disabled')) : null;
  const control = make('input', {
    class: 'zux-inputDate-content',
    type: isDraft ? 'text' : type === 'datetime' ? 'datetime-local' : type,
    'aria-labelledby': labelIdOf(node),
    disabled,
    'aria-disabled': disabled,
    'data-datetime-value': type === 'datetime' ? getTextValue(node.getAttribute('value')) : null,
  });
  control.value = isDraft ? getTextValue(node.getAttribute('value')) : date ? controlText(type, date) : '';
  setData(control, 'value', date ?? NULL_VALUE);
  let shown = control.value;
  registerFocus(control);
  registerWriter(control, () => {
    // Text that nobody has touched isn't read: of an hour that the clocks repeat it may mean the wrong one.
    if (control.value !== shown) {
      shown = control.value;
      commit(node, type, control);
    }
  });
  return control;
}

/** Only as exact as it is read again: seconds that a time showed could be changed, and the change would be lost. */
function controlText(type: InputType, date: Date): string {
  const day = extractDateFromDateObject(date);
  const time = extractTimeFromDateObject(date);
  return { date: day, time: time.slice(0, 5), datetime: `${day}T${time.slice(0, 8)}` }[type];
}

function commit(node: ZuxNode, type: InputType, control: HTMLInputElement): void {
  const oldValue = getData(control, 'value') as DateValue;
  const newValue = control.value ? changedDate(type, control, oldValue) : NULL_VALUE;
  setData(control, 'value', newValue);
  // The web view shortens texts: another one may stand for the same moment. None is not a number.
  if (Number(oldValue) !== Number(newValue)) {
    raiseValueChange(node, oldValue, newValue);
  }
}

/** What the control doesn't show stays as it was: the time of day of a date, the seconds of a time. */
function changedDate(type: InputType, control: HTMLInputElement, oldValue: DateValue): Date {
  const date = oldValue instanceof Date ? new Date(oldValue) : thisMinute();
  if (type === 'time') {
    updateTime(date, control.value);
  } else if (type === 'date') {
    updateDate(date, control.value);
  } else {
    control.setAttribute('data-datetime-value', control.value);
    const milliseconds = oldValue instanceof Date ? oldValue.getMilliseconds() : 0;
    date.setTime(new Date(control.value).setMilliseconds(milliseconds));
  }
  return date;
}
