import { NULL_VALUE } from '../../core';
import { make, setData } from '../../platform/dom';
import { expectModelDate } from '../../platform/formatting';
import {
  agent,
  applyRequiredMarker,
  getTextValue,
  isDesignTime,
  type Renderer,
  registerInputValue,
  type ZuxNode,
} from '../../runtime';
import { closePickerOf, createField, type Field } from '../common';
import { type InputType, monthTable, partsOf, textOfType } from './date-texts';
import { makeNativeControl } from './native-control';
import { makePickerTrigger } from './picker-trigger';

export const inputDate: Renderer<HTMLElement> = {
  createChildrenNodes(node) {
    registerInputValue(node, 'value');
    // The field has its own way to show a date; a converter's text couldn't be read back.
    node.converterTag = null;
    return false;
  },

  create(node) {
    const field = createField(node);
    field.fieldValue.append(makeContent(node, field));
    applyRequiredMarker(node, field);
    return field.fieldRoot;
  },

  preDestroy: ([field]) => closePickerOf(field),
};

function makeContent(node: ZuxNode, { isReadOnly, isDisable }: Field): HTMLElement {
  const type = inputTypeOf(node);
  const months = monthTable();
  const date = expectModelDate(node.getAttribute('value'));
  if (isReadOnly) {
    const text = date ? textOfType(type, partsOf(date), months) : '';
    const span = make('span', { readOnly: 'true', 'aria-readonly': 'true' }, text);
    setData(span, 'value', date ?? NULL_VALUE);
    return span;
  }
  if (agent.type !== 'Android') {
    return makeNativeControl(node, type, date);
  }
  return isDesignTime()
    ? make('span', { class: 'zux-inputDate-readOnly' }, getTextValue(node.getAttribute('value')))
    : makePickerTrigger(node, type, date, months, isDisable);
}

function inputTypeOf(node: ZuxNode): InputType {
  const type = node.getAttribute('inputType');
  return type === 'time' || type === 'datetime' ? type : 'date';
}
