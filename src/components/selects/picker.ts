import { getInfoString } from '../../core/base';
import { ElementSet, getData, make, setData } from '../../platform/dom';
import { bindPickerButtons } from '../common';
import type { SelectItem } from './items';

declare module '../../platform/dom/element-data' {
  interface ElementData {
    itemValue: unknown;
  }
}

const PICKER = 'zux-selectManyChoice-picker';

/** Lets the user tick items over the page, and hands over the values at Set; returns how to close it before. */
export function openPicker(
  title: string,
  items: SelectItem[],
  chosen: unknown[],
  onSet: (values: unknown[]) => void,
): () => void {
  const rows = items.map((item) => makeRow(item, chosen.includes(item.value)));
  const setButton = makeButton('set');
  const cancelButton = makeButton('cancel');
  const overlay = make('div', { class: `${PICKER}-modalOverlay`, id: `${PICKER}-modalOverlay` });
  const box = make(
    'div',
    { class: `${PICKER}-wrapper`, id: `${PICKER}-wrapper` },
    make('div', { class: `${PICKER}-label` }, title),
    make('div', { class: `${PICKER}-inner-container` }, ...rows),
    setButton,
    cancelButton,
  );
  const close = () => {
    overlay.remove();
    box.remove();
  };
  new ElementSet(...rows).tap((_event, row) => {
    markOf(row).style.display = isTicked(row) ? 'none' : '';
  });
  bindPickerButtons(setButton, cancelButton, close, () =>
    onSet(rows.filter(isTicked).map((row) => getData(row, 'itemValue'))),
  );
  document.body.append(overlay, box);
  return close;
}

function makeRow({ label, value }: SelectItem, isChosen: boolean): HTMLElement {
  const row = make(
    'div',
    { class: `${PICKER}-item` },
    make('div', { class: `${PICKER}-item-centered-label` }, label),
    make('div', { class: `${PICKER}-item-checkmark`, style: isChosen ? null : 'display: none' }),
  );
  setData(row, 'itemValue', value);
  return row;
}

function markOf(row: HTMLElement): HTMLElement {
  return row.lastElementChild as HTMLElement;
}

function isTicked(row: HTMLElement): boolean {
  return markOf(row).style.display !== 'none';
}

function makeButton(name: 'set' | 'cancel'): HTMLElement {
  const key = `zux_selectManyChoice_LABEL_BUTTON_${name.toUpperCase()}`;
  return make('div', { class: `${PICKER}-button-${name}` }, getInfoString('ZUXInfoBundle', key));
}
