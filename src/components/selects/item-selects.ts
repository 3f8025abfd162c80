import { make, setData } from '../../platform/dom';
import { applyRequiredMarker, isSameValue, type ZuxNode } from '../../runtime';
import { commitChange, createField, type Field, labelIdOf } from '../common';
import { chooseOnTap, describeState, describeStop, makeCheckbox } from './editor';
import { collectSelectItems, itemValueOf, type SelectItem } from './items';
import { isAmong, labelOf, labelsOf, toList, valueAmong } from './values';

const ITEM = 'zux-selectItem';
const CHOSEN = 'zux-selected';

export function createSelectOneButton(node: ZuxNode): HTMLElement {
  const field = createField(node);
  const items = collectSelectItems(node);
  const isVertical = node.getAttribute('layout') === 'vertical';
  field.fieldRoot.classList.toggle('vertical', isVertical);
  const width = isVertical ? null : `width: ${99 / items.length}%`;
  const attributes = { role: 'listbox', 'aria-multiselectable': 'false' };
  return fillSingleSelect(node, field, attributes, items, ({ label }) =>
    make('div', { role: 'option', style: width, ...describeStop(field) }, label),
  );
}

export function createSelectOneRadio(node: ZuxNode): HTMLElement {
  const field = createField(node);
  const items = collectSelectItems(node);
  return fillSingleSelect(node, field, { role: 'radiogroup' }, items, ({ label }) =>
    make(
      'div',
      { role: 'radio', ...describeStop(field) },
      make('div', { class: 'radio' }, label, make('div', { class: 'checkmark' })),
    ),
  );
}

function fillSingleSelect(
  node: ZuxNode,
  field: Field,
  attributes: Record<string, string>,
  items: SelectItem[],
  makeItem: (item: SelectItem) => HTMLElement,
): HTMLElement {
  const editor = make('div', {
    class: field.isReadOnly ? 'readOnlyLabel' : 'selectItemsContainer',
    'aria-labelledby': labelIdOf(node),
    ...attributes,
    ...describeState(node, field),
  });
  const value = valueAmong(items, node);
  if (field.isReadOnly) {
    editor.textContent = labelOf(items, value);
  } else {
    for (const item of items) {
      editor.append(toItem(makeItem(item), item, isSameValue(item.value, value)));
    }
    chooseOnTap(field, editor, `.${ITEM}`, (item) => {
      const former = editor.querySelector<HTMLElement>(`.${CHOSEN}`);
      if (former) {
        mark(former, false);
      }
      mark(item, true);
      commitChange(node, former ? itemValueOf(former) : undefined, itemValueOf(item));
    });
  }
  field.fieldValue.append(editor);
  applyRequiredMarker(node, field);
  return field.fieldRoot;
}

export function createSelectManyCheckbox(node: ZuxNode): HTMLElement {
  const field = createField(node);
  const items = collectSelectItems(node);
  const value = node.getAttribute('value') ?? null;
  // Here null is a value like others, which an item may stand for.
  const values = value === null ? [null] : toList(value);
  field.fieldValue.append(
    field.isReadOnly
      ? make('div', { class: 'readOnlyLabel' }, labelsOf(items, values))
      : createCheckboxes(node, field, items, values),
  );
  applyRequiredMarker(node, field);
  return field.fieldRoot;
}

function createCheckboxes(node: ZuxNode, field: Field, items: SelectItem[], values: unknown[]): HTMLElement {
  const checkboxes = items.map((item, index) => {
    const textId = `${node.getId()}:${index}::txt`;
    const box = makeCheckbox(node, field, textId);
    const text = make('div', { class: 'checkbox-text', id: textId }, item.label);
    return toItem(make('div', null, box, text), item, isAmong(item.value, values));
  });
  const attributes = { class: 'selectItemsContainer', role: 'group', 'aria-labelledby': labelIdOf(node) };
  const container = make('div', attributes, ...checkboxes);
  const readValues = () =>
    checkboxes.filter((checkbox) => checkbox.classList.contains(CHOSEN)).map(itemValueOf);
  chooseOnTap(field, container, `.${ITEM}`, (checkbox) => {
    const formerValues = readValues();
    mark(checkbox, !checkbox.classList.contains(CHOSEN));
    commitChange(node, formerValues, readValues());
  });
  return container;
}

function toItem(element: HTMLElement, item: SelectItem, isChosen: boolean): HTMLElement {
  element.classList.add(ITEM);
  mark(element, isChosen);
  setData(element, 'labelValue', item);
  return element;
}

/** Shows whether the item is chosen, and says so: in a list of checkboxes its box does. */
function mark(item: HTMLElement, isChosen: boolean): void {
  item.classList.toggle(CHOSEN, isChosen);
  const speaker = item.hasAttribute('role') ? item : (item.firstElementChild as HTMLElement);
  const state = speaker.getAttribute('role') === 'option' ? 'aria-selected' : 'aria-checked';
  speaker.setAttribute(state, String(isChosen));
}
