import { make, setData } from '../../platform/dom';
import { getTextValue, registerBlur, registerFocus, type ZuxNode } from '../../runtime';
import { createField, type Field, labelIdOf } from '../common';
import { describeState } from './editor';
import { collectSelectItems, type SelectItem } from './items';

/** The field of a drop-down. Without items it is disabled. */
export function createChoiceField(node: ZuxNode): { field: Field; items: SelectItem[] } {
  const field = createField(node);
  const items = collectSelectItems(node);
  field.isDisable ||= items.length === 0;
  return { field, items };
}

export function describeChoice(node: ZuxNode, field: Field) {
  return {
    class: 'selectItemsContainer',
    role: 'listbox',
    'aria-labelledby': labelIdOf(node),
    ...describeState(node, field),
    disabled: field.isDisable ? 'true' : null,
  };
}

export function makeOption(item: SelectItem, isChosen: boolean): HTMLOptionElement {
  const option = make(
    'option',
    {
      class: 'zux-selectItem',
      role: 'option',
      value: getTextValue(item.value),
      selected: isChosen ? 'true' : null,
      'aria-selected': String(isChosen),
    },
    item.label,
  );
  setData(option, 'labelValue', item);
  return option;
}

/** A tap anywhere else takes the focus from the select, before the tapped component acts. */
export function trackFocus(select: HTMLSelectElement, onBlur?: () => void): void {
  registerFocus(select);
  registerBlur(select, onBlur);
}
