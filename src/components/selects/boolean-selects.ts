import { ElementSet, make } from '../../platform/dom';
import { acceptEvent, applyRequiredMarker, getTextValue, isValueTrue, type ZuxNode } from '../../runtime';
import { createField, type Field, labelIdOf } from '../common';
import { describeState, raiseValueChange } from './editor';

export function createSelectBooleanCheckbox(node: ZuxNode): HTMLElement {
  const field = createField(node);
  const textId = `${node.getId()}::txt`;
  const text = getTextValue(node.getAttribute('text'));
  const hasLabel = getTextValue(node.getAttribute('label')) && !isValueTrue(node.getAttribute('simple'));
  const box = make(
    'div',
    {
      class: 'checkbox',
      role: 'checkbox',
      'aria-checked': String(isOn(node)),
      'aria-labelledby': hasLabel ? labelIdOf(node) : textId,
      ...describeState(node, field),
    },
    make('div', { class: 'img-check' }),
  );
  field.fieldValue.append(box);
  if (text) {
    field.fieldValue.append(make('div', { class: 'checkbox-text', id: textId }, text));
  }
  return finish(node, field);
}

export function createSelectBooleanSwitch(node: ZuxNode): HTMLElement {
  const field = createField(node);
  const onLabel = getTextValue(node.getAttribute('onLabel')) || 'ON';
  const offLabel = getTextValue(node.getAttribute('offLabel')) || 'OFF';
  const control = field.isReadOnly
    ? make('div', { class: 'readOnlyLabel' }, isOn(node) ? onLabel : offLabel)
    : make(
        'div',
        { class: 'switch' },
        make('label', { class: 'label-on', 'aria-hidden': 'true' }, onLabel),
        make('label', { class: 'label-off', 'aria-hidden': 'true' }, offLabel),
        make('div', {
          class: 'switch-button',
          role: 'checkbox',
          'aria-checked': String(isOn(node)),
          'aria-labelledby': labelIdOf(node),
          ...describeState(node, field),
        }),
      );
  field.fieldValue.append(control);
  return finish(node, field);
}

function isOn(node: ZuxNode): boolean {
  return isValueTrue(node.getAttribute('value'));
}

/** Shows the state on the field, and lets a tap on the control, or on the text beside it, change it. */
function finish(node: ZuxNode, field: Field): HTMLElement {
  const { fieldRoot, fieldValue, isReadOnly, isDisable } = field;
  fieldRoot.classList.add(isOn(node) ? 'on' : 'off');
  applyRequiredMarker(node, field);
  if (!isReadOnly && !isDisable) {
    new ElementSet(...(fieldValue.children as HTMLCollectionOf<HTMLElement>)).tap((event) => {
      // The row that the select may stand in isn't meant.
      event.stopPropagation();
      if (acceptEvent()) {
        const isOnNow = !isOn(node);
        fieldRoot.classList.toggle('on', isOnNow);
        fieldRoot.classList.toggle('off', !isOnNow);
        raiseValueChange(node, !isOnNow, isOnNow);
      }
    });
  }
  return fieldRoot;
}
