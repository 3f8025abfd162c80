import { make } from '../../platform/dom';
import { acceptEvent, agent, applyRequiredMarker, type Renderer, type ZuxNode } from '../../runtime';
import { closePickerOf, commitChange } from '../common';
import { createChoiceField, describeChoice, makeOption, trackFocus } from './choice-field';
import { takesInput } from './editor';
import { itemValueOf } from './items';
import { createPickerField } from './picker-field';
import { isAmong, labelsOf, toList } from './values';

/** Several values: by the web view's own control, on Android by a picker. */
export const selectManyChoice: Renderer<HTMLElement> = {
  ...takesInput,

  create: (node) => (agent.type === 'Android' ? createPickerField(node) : createNativeField(node)),

  preDestroy: ([field]) => closePickerOf(field),
};

function createNativeField(node: ZuxNode): HTMLElement {
  const { field, items } = createChoiceField(node);
  const attributes = { ...describeChoice(node, field), 'aria-multiselectable': 'true' };
  const values = toList(node.getAttribute('value'));
  if (field.isReadOnly) {
    field.fieldValue.append(make('div', attributes, labelsOf(items, values)));
  } else {
    const select = make('select', { ...attributes, multiple: 'multiple' });
    select.append(...items.map((item) => makeOption(item, isAmong(item.value, values))));
    trackFocus(select, field.isDisable ? undefined : commitOnBlur(node, select));
    field.fieldValue.append(select);
  }
  applyRequiredMarker(node, field);
  return field.fieldRoot;
}

/** Every blur commits, also one that has changed nothing: then the value stays, with what no item stands for. */
function commitOnBlur(node: ZuxNode, select: HTMLSelectElement): () => void {
  const readChosen = () => [...select.selectedOptions].map(itemValueOf);
  let shown = node.getAttribute('value');
  let formerlyChosen = readChosen();
  return () => {
    const oldValue = node.getAttribute('value');
    const chosen = readChosen();
    const isTouched =
      chosen.length !== formerlyChosen.length || chosen.some((value) => !formerlyChosen.includes(value));
    // Some web views also blur what is drawn anew: that must not take back what the model has just brought.
    if (acceptEvent() && (isTouched || oldValue === shown)) {
      formerlyChosen = chosen;
      shown = isTouched ? chosen : toList(oldValue);
      commitChange(node, oldValue, shown);
    }
  };
}
