import { make } from '../../platform/dom';
import { getTextValue, isValueTrue, type ZuxNode } from '../../runtime';

/** The frame of a form field; its maker fills `fieldValue`. */
export interface Field {
  fieldRoot: HTMLDivElement;
  fieldLabel: HTMLDivElement;
  fieldValue: HTMLDivElement;
  isReadOnly: boolean;
  isDisable: boolean;
}

export function createField(node: ZuxNode): Field {
  const isSimple = isValueTrue(node.getAttribute('simple'));
  // Also where it isn't shown it names the editor.
  const attributes = { id: labelIdOf(node), hidden: isSimple ? '' : null };
  const label = make('label', attributes, getTextValue(node.getAttribute('label')));
  const fieldLabel = make('div', { class: 'field-label' }, label);
  const fieldValue = make('div', { class: 'field-value' });
  return {
    fieldRoot: make('div', { class: isSimple ? 'field zux-simple' : 'field' }, fieldLabel, fieldValue),
    fieldLabel,
    fieldValue,
    isReadOnly: isValueTrue(node.getAttribute('readOnly')),
    isDisable: isValueTrue(node.getAttribute('disabled')),
  };
}

/** The id of the field's label element, which its editors name in "aria-labelledby". */
export function labelIdOf(node: ZuxNode): string {
  return `${node.getId()}::lbl`;
}
