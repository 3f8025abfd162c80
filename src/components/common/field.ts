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
  const id = labelIdOf(node);
  const text = getTextValue(node.getAttribute('label'));
  // What isn't shown still names the editor.
  const fieldLabel = isSimple
    ? make('div', { class: 'field-label', id, 'aria-label': text || null, 'aria-hidden': 'true' })
    : make('div', { class: 'field-label' }, make('label', { id }, text));
  const fieldValue = make('div', { class: 'field-value' });
  return {
    fieldRoot: make('div', { class: isSimple ? 'field zux-simple' : 'field' }, fieldLabel, fieldValue),
    fieldLabel,
    fieldValue,
    isReadOnly: isValueTrue(node.getAttribute('readOnly')),
    isDisable: isValueTrue(node.getAttribute('disabled')),
  };
}

/** The id of what holds the field's name, to which its editors point with "aria-labelledby". */
export function labelIdOf(node: ZuxNode): string {
  return `${node.getId()}::lbl`;
}
