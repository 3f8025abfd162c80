import { getInfoString } from '../../core/base';
import { make } from '../../platform/dom';
import { onTap } from '../../runtime';
import { openPicker, type PickerField } from '../common';
import type { SelectItem } from './items';
import { isAmong } from './values';

const PICKER = 'zux-selectManyChoice-picker';

/** Lets the user tick items over the page, and hands over the values at Set. */
export function openItemPicker(
  field: PickerField,
  items: SelectItem[],
  chosen: unknown[],
  onSet: (values: unknown[], field: PickerField) => void,
): void {
  const rows = items.map(({ label, value }) => makeRow(label, isAmong(value, chosen)));
  const setButton = makeButton('set');
  const cancelButton = makeButton('cancel');
  const overlay = make('div', { class: `${PICKER}-modalOverlay`, id: `${PICKER}-modalOverlay` });
  const box = make(
    'div',
    { class: `${PICKER}-wrapper`, id: `${PICKER}-wrapper` },
    make('div', { class: `${PICKER}-label` }, field.title),
    make(
      'div',
      {
        class: `${PICKER}-inner-container`,
        role: 'listbox',
        'aria-multiselectable': 'true',
        'aria-label': field.title,
      },
      ...rows,
    ),
    setButton,
    cancelButton,
  );
  openPicker({
    ...field,
    overlay,
    box,
    setButton,
    cancelButton,
    onSet: (present) =>
      onSet(
        items.filter((_item, index) => isTicked(rows[index])).map(({ value }) => value),
        present,
      ),
  });
}

function makeRow(label: string, isChosen: boolean): HTMLElement {
  const row = make(
    'div',
    { class: `${PICKER}-item`, role: 'option', tabindex: '0' },
    make('div', { class: `${PICKER}-item-centered-label` }, label),
    make('div', { class: `${PICKER}-item-checkmark` }),
  );
  tick(row, isChosen);
  onTap(row, () => tick(row, !isTicked(row)));
  return row;
}

function tick(row: HTMLElement, isChosen: boolean): void {
  (row.lastElementChild as HTMLElement).style.display = isChosen ? '' : 'none';
  row.setAttribute('aria-selected', String(isChosen));
}

function isTicked(row: HTMLElement): boolean {
  return row.getAttribute('aria-selected') === 'true';
}

function makeButton(name: 'set' | 'cancel'): HTMLElement {
  const key = `zux_selectManyChoice_LABEL_BUTTON_${name.toUpperCase()}`;
  return make(
    'div',
    { class: `${PICKER}-button-${name}`, role: 'button', tabindex: '0' },
    getInfoString('ZUXInfoBundle', key),
  );
}
