import { getData, listen, make, setData } from '../../platform/dom';
import {
  acceptEvent,
  applyRequiredMarker,
  holdPage,
  isSameValue,
  type Renderer,
  takeDraft,
  type ZuxNode,
} from '../../runtime';
import { commitChange, type Field } from '../common';
import { createChoiceField, describeChoice, makeOption, trackFocus } from './choice-field';
import { takesOne } from './editor';
import { itemValueOf, type SelectItem } from './items';
import { labelOf, valueAmong } from './values';

/** One value by the web view's own drop-down. */
export const selectOneChoice: Renderer = {
  ...takesOne,

  create(node) {
    const { field, items } = createChoiceField(node);
    field.fieldValue.append(
      field.isReadOnly
        ? make('div', describe(node, field), labelOf(items, valueAmong(items, node)))
        : createSelect(node, field, items),
    );
    applyRequiredMarker(node, field);
    return field.fieldRoot;
  },
};

function describe(node: ZuxNode, field: Field) {
  return { ...describeChoice(node, field), 'aria-multiselectable': 'false' };
}

function createSelect(node: ZuxNode, field: Field, items: SelectItem[]): HTMLSelectElement {
  const select = make('select', describe(node, field));
  const { fieldRoot } = field;
  // Else the web view shows the first item where none is chosen, and choosing that one is no change.
  let chosenIndex = -1;
  const value = valueAmong(items, node);
  items.forEach((item, index) => {
    const isChosen = isSameValue(item.value, value);
    select.append(makeOption(item, isChosen));
    if (isChosen) {
      chosenIndex = index;
      setData(fieldRoot, '_oldValue', item.value);
    }
  });
  select.selectedIndex = chosenIndex;
  trackFocus(select);
  const choose = () => {
    const [option] = select.selectedOptions;
    if (option && acceptEvent()) {
      const value = itemValueOf(option);
      const oldValue = getData(fieldRoot, '_oldValue');
      setData(fieldRoot, '_oldValue', value);
      // It is written: a draft would take what the model makes of it for another value.
      takeDraft(node);
      commitChange(node, oldValue, value);
    }
  };
  listen(select, 'change', () => holdPage(choose));
  return select;
}
