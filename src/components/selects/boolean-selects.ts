import { make } from '../../platform/dom';
import { applyRequiredMarker, getTextValue, isValueTrue, type ZuxNode } from '../../runtime';
import { commitChange, createField, type Field, labelIdOf } from '../common';
import { chooseOnTap, describeState, describeStop, makeCheckbox } from './editor';

export function createSelectBooleanCheckbox(node: ZuxNode): HTMLElement {
  const field = createField(node);
  const textId = `${node.getId()}::txt`;
  const text = getTextValue(node.getAttribute('text'));
  const hasLabel = getTextValue(node.getAttribute('label')) && !isValueTrue(node.getAttribute('simple'));
  field.fieldValue.append(makeCheckbox(node, field, hasLabel || !text ? labelIdOf(node) : textId));
  if (text) {
    field.fieldValue.append(make('div', { class: 'checkbox-text', id: textId }, text));
  }
  return finish(node, field);
}

export function createSelectBooleanSwitch(node: ZuxNode): HTMLElement {
  const field = createField(node);
  const [onLabel, offLabel] = ['onLabel', 'offLabel'].map((name) => getTextValue(node.getAttribute(name)));
  const control = field.isReadOnly
    ? make('div', { class: 'readOnlyLabel' }, isOn(node) ? onLabel || 'ON' : offLabel || 'OFF')
    : make(
        'div',
        { class: 'switch' },
        makePosition('on', onLabel),
        makePosition('off', offLabel),
        make('div', {
          class: 'switch-button',
          role: 'checkbox',
          'aria-labelledby': labelIdOf(node),
          ...describeState(node, field),
          ...describeStop(field),
        }),
      );
  field.fieldValue.append(control);
  return finish(node, field);
}

/** The text of a position stands beside the switch when the page has named it. */
function makePosition(position: 'on' | 'off', label: string): HTMLElement {
  const attributes = { class: `label-${position}`, 'aria-hidden': 'true', hidden: label ? null : '' };
  return make('label', attributes, label || position.toUpperCase());
}

function isOn(node: ZuxNode): boolean {
  return isValueTrue(node.getAttribute('value'));
}

/** Shows the state on the field, and lets a tap on the control, or on the text beside it, change it. */
function finish(node: ZuxNode, field: Field): HTMLElement {
  const { fieldRoot, fieldValue } = field;
  const show = (isOnNow: boolean) => {
    fieldRoot.classList.toggle('on', isOnNow);
    fieldRoot.classList.toggle('off', !isOnNow);
    fieldRoot.querySelector('[role=checkbox]')?.setAttribute('aria-checked', String(isOnNow));
  };
  show(isOn(node));
  applyRequiredMarker(node, field);
  chooseOnTap(field, fieldValue, '*', () => {
    const isOnNow = !isOn(node);
    show(isOnNow);
    commitChange(node, !isOnNow, isOnNow);
  });
  return fieldRoot;
}
