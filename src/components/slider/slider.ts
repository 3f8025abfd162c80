import { make } from '../../platform/dom';
import { isRightToLeft, isValueTrue } from '../../runtime';
import { labelIdOf } from '../common';
import type { SliderNode } from './input-number-slider';
import { fractionOf, snap } from './range';

/** The track with its knob. Positions are pixels from the end where the line of text starts. */
export class Slider {
  readonly knob: HTMLElement;
  private readonly knobBox: HTMLElement;
  private readonly filled = make('div', { class: 'selected' });
  readonly track: HTMLElement;

  constructor(
    private readonly node: SliderNode,
    isReadOnly: boolean,
  ) {
    const id = node.getId();
    const { _min, _max, _step, _currentValue } = node;
    this.knob = make('div', { class: 'valve', ...(isReadOnly ? null : knobRole(node)) });
    this.knobBox = make('div', { class: 'valve-background', id: `${id}::valveBg` }, this.knob);
    this.track = make(
      'div',
      {
        class: 'slider',
        id: `${id}::slider`,
        'data-min': _min,
        'data-max': _max,
        step: _step,
        'data-value': _currentValue,
      },
      this.knobBox,
      this.filled,
    );
  }

  get width(): number {
    return this.track.offsetWidth;
  }

  get position(): number {
    return Number.parseFloat(this.filled.style.width) || 0;
  }

  /** Moves the knob's centre, whatever value stands there. */
  set position(position: number) {
    const side = isRightToLeft() ? 'right' : 'left';
    this.knobBox.style[side] = `${position - this.knobBox.offsetWidth / 2}px`;
    this.filled.style.width = `${position}px`;
  }

  /** Takes the offered value nearest to this one. */
  set value(value: number) {
    const offered = snap(value, this.node);
    this.node._currentValue = offered;
    this.track.setAttribute('data-value', String(offered));
    if (this.knob.hasAttribute('role')) this.knob.setAttribute('aria-valuenow', String(offered));
  }

  /** Takes the value and moves the knob to it. */
  place(value: number): void {
    this.value = value;
    this.position = fractionOf(this.node._currentValue, this.node) * this.width;
  }
}

function knobRole(node: SliderNode): Record<string, string | number | null> {
  const flag = (name: string) => (isValueTrue(node.getAttribute(name)) ? 'true' : null);
  const isDisabled = flag('disabled');
  return {
    id: `${node.getId()}::knob`,
    role: 'slider',
    tabindex: isDisabled ? null : 0,
    'aria-labelledby': labelIdOf(node),
    'aria-orientation': 'horizontal',
    'aria-valuemin': node._min,
    'aria-valuemax': node._max,
    'aria-valuenow': node._currentValue,
    'aria-disabled': isDisabled,
    'aria-required': flag('required'),
  };
}
