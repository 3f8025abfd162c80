import { getInfoString } from '../../core/base';
import { getData, make, setData } from '../../platform/dom';
import { applyRequiredMarker, type ZuxNode } from '../../runtime';
import { bindTrigger, commitChange, describeTrigger, type PickerField } from '../common';
import { createChoiceField } from './choice-field';
import { collectSelectItems } from './items';
import { openItemPicker } from './picker';
import { isAmong, toList } from './values';

/** Shows what is chosen; a tap on it opens the picker. */
export function createPickerField(node: ZuxNode): HTMLElement {
  const { field, items } = createChoiceField(node);
  const { fieldRoot, isReadOnly, isDisable } = field;
  const mode = isReadOnly ? '-readOnly' : '';
  const text = make('span', { class: `zux-selectManyChoice-text${mode}` });
  const button = isReadOnly ? null : describeTrigger(node, isDisable);
  const choice = make('div', { class: `zux-selectManyChoice-root${mode}`, ...button }, text);
  showChoice(choice, node.getAttribute('value'), node);
  if (!isReadOnly) {
    const icon = make('div', { class: 'zux-selectManyChoice-iconStyle' }, '...');
    choice.append(make('div', { class: 'zux-selectManyChoice-iconWrapper' }, icon));
  }
  if (isDisable) {
    fieldRoot.setAttribute('aria-disabled', 'true');
    fieldRoot.classList.add('zux-disabled');
  } else if (!isReadOnly) {
    bindTrigger(node, choice, (opened) =>
      openItemPicker(opened, items, toList(getData(choice, 'value')), setChoice),
    );
  }
  field.fieldValue.append(choice);
  applyRequiredMarker(node, field);
  return fieldRoot;
}

function setChoice(values: unknown[], { node, trigger }: PickerField): void {
  const oldValue = getData(trigger, 'value');
  showChoice(trigger, values, node);
  commitChange(node, oldValue, values);
}

function showChoice(choice: HTMLElement, value: unknown, node: ZuxNode): void {
  setData(choice, 'value', value);
  const values = toList(value);
  const key = 'zux_selectManyChoice_LABEL_SELECTED_ITEM_COUNT';
  (choice.firstElementChild as HTMLElement).textContent =
    values.length > 1
      ? getInfoString('ZUXInfoBundle', key, values.length)
      : (collectSelectItems(node).find((item) => isAmong(item.value, values))?.label ?? '');
}
