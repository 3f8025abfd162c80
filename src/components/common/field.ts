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
  const isDisable = isValueTrue(node.getAttribute('disabled'));
  // Also in a frame of an application, which has the classes of the tag.
  const classes = `field${isSimple ? ' zux-simple' : ''}${isDisable ? ' zux-disabled' : ''}`;
  return {
    fieldRoot: make('div', { class: classes }, fieldLabel, fieldValue),
    fieldLabel,
    fieldValue,
    isReadOnly: isValueTrue(node.getAttribute('readOnly')),
    isDisable,
  };
}

/** The id of what holds the field's name, to which its editors point with "aria-labelledby". */
export function labelIdOf(node: ZuxNode): string {
  return `${node.getId()}::lbl`;
}
