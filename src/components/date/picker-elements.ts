import { make } from '../../platform/dom';

const columns = ['first', 'second', 'third'];
const valueNames = ['month', 'day', 'year'];

export function makePickerElements() {
  const dateTitle = make('span', { class: 'zux-inputDate-picker-dateTab-text' });
  const timeTitle = make('span', { class: 'zux-inputDate-picker-timeTab-text' });
  const dateTab = makeButton('zux-inputDate-picker-dateTab-selected', dateTitle);
  const timeTab = makeButton('zux-inputDate-picker-timeTab', timeTitle);
  const increments = columns.map((column) => makeStepper(column, 'increment'));
  const values = valueNames.map((name) =>
    makeCell(`zux-inputDate-datePicker-${name}-text`, { 'aria-live': 'polite' }),
  );
  const decrements = columns.map((column) => makeStepper(column, 'decrement'));
  const rows = [increments, values, decrements];
  for (const row of rows) {
    row[2].classList.add('zux-inputDate-datePicker-lastCol');
  }
  const setButton = makeButton('zux-inputDate-picker-setButton', makeButtonText('Set'));
  const cancelButton = makeButton('zux-inputDate-picker-cancelButton', makeButtonText('Cancel'));
  return {
    overlay: make('div', { class: 'zux-inputDate-picker-modalOverlay' }),
    box: make(
      'div',
      { class: 'zux-inputDate-picker-wrapper', id: 'zux-inputDate-picker-wrapper' },
      dateTab,
      timeTab,
      make(
        'table',
        { class: 'zux-inputDate-datePicker-inner-container', role: 'presentation' },
        ...rows.map((cells) => make('tr', {}, ...cells)),
      ),
      setButton,
      cancelButton,
    ),
    dateTab,
    dateTitle,
    timeTab,
    timeTitle,
    increments,
    values,
    decrements,
    setButton,
    cancelButton,
  };
}

function makeButton(name: string, text: HTMLElement): HTMLElement {
  return make('div', { role: 'button', tabindex: '0', class: name }, text);
}

function makeButtonText(text: string): HTMLElement {
  return make('span', { class: 'zux-inputDate-picker-button-text' }, text);
}

function makeStepper(column: string, kind: 'increment' | 'decrement'): HTMLElement {
  const names = `zux-inputDate-datePicker-${column}Column-${kind} zux-inputDate-${kind}Button`;
  return makeCell(names, { role: 'button', tabindex: '0' });
}

function makeCell(names: string, attributes: Record<string, string>): HTMLElement {
  return make('td', { class: `zux-inputDate-datePicker-col ${names}`, ...attributes });
}
