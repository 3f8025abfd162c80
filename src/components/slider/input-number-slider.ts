import { make } from '../../platform/dom';
import {
  applyRequiredMarker,
  findComponent,
  getTextValue,
  getUnconvertedValue,
  type Renderer,
  registerInputValue,
  type ZuxNode,
} from '../../runtime';
import { createField } from '../common';
import { followKeys, followPointer } from './follow-pointer';
import type { Range } from './range';
import { Slider } from './slider';

export interface SliderNode extends ZuxNode, Range {
  /** The value that the knob shows. */
  _currentValue: number;
  /** The value before the current tap or drag. */
  _oldValue: number;
  /** Shows the offered value nearest to this one. An application's component with a `create` of its own hasn't it. */
  setValue?(value: number): void;
}

/** A track gets another width also when it is shown again, or with what stands beside it. */
const widths = new ResizeObserver((changes) => {
  for (const { target } of changes) {
    const node = findComponent(target) as SliderNode | null;
    node?.setValue?.(node._currentValue);
  }
});

export const inputNumberSlider: Renderer<HTMLElement> = {
  createChildrenNodes(node) {
    registerInputValue(node, 'value');
    return false;
  },

  create(node: SliderNode) {
    const field = createField(node);
    node._min = readNumber(node.getAttribute('minimum')) ?? 0;
    node._max = readNumber(node.getAttribute('maximum')) ?? 100;
    const step = readNumber(node.getAttribute('stepSize')) ?? 1;
    node._step = step > 0 ? step : 1;
    node._currentValue = readNumber(getUnconvertedValue(node)) ?? node._min;

    const slider = new Slider(node, field.isReadOnly);
    node.setValue = (value) => slider.place(value);
    widths.observe(slider.track);
    if (!field.isReadOnly && !field.isDisable) {
      followPointer(node, slider);
      followKeys(node, slider);
    }
    field.fieldValue.append(make('div', { class: 'container' }, slider.track));
    if (field.isDisable) field.fieldValue.append(make('div', { class: 'disable' }));
    applyRequiredMarker(node, field);
    return field.fieldRoot;
  },

  init(_field, node: SliderNode) {
    node.setValue?.(node._currentValue);
  },
};

function readNumber(value: unknown): number | null {
  const text = getTextValue(value).trim();
  return text && Number.isFinite(Number(text)) ? Number(text) : null;
}
