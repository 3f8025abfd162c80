import { getInfoString } from '../../core/base';
import { getData, make, setData } from '../../platform/dom';
import { applyRequiredMarker, findOnPage, type ZuxNode } from '../../runtime';
import { bindTrigger, describeTrigger } from '../common';
import { createChoiceField } from './choice-field';
import { raiseValueChange } from './editor';
import { collectSelectItems } from './items';
import { openItemPicker } from './picker';
import { isAmong, toList } from './values';

const CHOICE = 'zux-selectManyChoice-root';

/** Shows what is chosen; a tap on it opens the picker. */
export function createPickerField(node: ZuxNode): HTMLElement {
  const { field, items } = createChoiceField(node);
  const { fieldRoot, isReadOnly, isDisable } = field;
  const mode = isReadOnly ? '-readOnly' : '';
  const text = make('span', { class: `zux-selectManyChoice-text${mode}` });
  const button = isReadOnly ? null : describeTrigger(node, isDisable);
  const choice = make('div', { class: `${CHOICE}${mode}`, ...button }, text);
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
      openItemPicker(opened, items, toList(getData(choice, 'value')), (values) => setChoice(node, values)),
    );
  }
  field.fieldValue.append(choice);
  applyRequiredMarker(node, field);
  return fieldRoot;
}

/** The field may have been drawn anew since the picker was opened. */
function setChoice(opener: ZuxNode, values: unknown[]): void {
  const node = findOnPage(opener);
  const choice = node?.getElement()?.querySelector<HTMLElement>(`.${CHOICE}`);
  if (node && choice) {
    const oldValue = getData(choice, 'value');
    showChoice(choice, values, node);
    raiseValueChange(node, oldValue, values);
  }
}

function showChoice(choice: HTMLElement, value: unknown, node: ZuxNode): void {
  setData(choice, 'value', value);
  updateText(choice.firstElementChild as HTMLElement, value, node);
}

function updateText(text: HTMLElement, value: unknown, node: ZuxNode): void {
  const values = toList(value);
  const key = 'zux_selectManyChoice_LABEL_SELECTED_ITEM_COUNT';
  text.textContent =
    values.length > 1
      ? getInfoString('ZUXInfoBundle', key, values.length)
      : (collectSelectItems(node).find((item) => isAmong(item.value, values))?.label ?? '');
}
