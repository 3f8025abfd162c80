import { getArrowStep } from '../../components/common';
import { listen } from '../../platform/dom';
import { getTextValue, type ZuxNode } from '../../runtime';
import type { HyvGauge } from '../../toolkit/charts/gauges';
import { type DrawnNode, placeOf } from '../component-node';

/** Says what the drawing shows. */
export function describeGauge(node: DrawnNode): void {
  const element = placeOf(node);
  const gauge = gaugeOf(node);
  if (!element || !gauge) {
    return;
  }
  const { value, minValue, maxValue } = gauge.__getData();
  const isSlider = value !== null && isEditable(node);
  const text = gauge.__getValueText();
  const attributes = {
    role: isSlider ? 'slider' : value === null ? 'img' : 'meter',
    tabindex: isSlider ? '0' : null,
    'aria-label': getTextValue(node.getAttribute('shortDesc')) || text || null,
    'aria-valuemin': String(minValue),
    'aria-valuemax': String(maxValue),
    'aria-valuenow': value === null ? null : String(value),
    'aria-valuetext': text || null,
  };
  for (const [name, given] of Object.entries(attributes)) {
    if (given === null) {
      element.removeAttribute(name);
    } else {
      element.setAttribute(name, given);
    }
  }
}

/** Whether a finger could change its value. */
export function isEditable(node: DrawnNode): boolean {
  return node._optionsObj.readOnly === false && node.getTag().getName() !== 'ledGauge';
}

/** The arrow keys change what a finger can. */
export function followKeys(element: HTMLElement, node: ZuxNode): void {
  listen(element, 'keydown', (event) => {
    const step = getArrowStep(event.key);
    if (step && element.getAttribute('role') === 'slider') {
      // Else the page would scroll, or what is around would take the key.
      event.preventDefault();
      event.stopPropagation();
      gaugeOf(node as DrawnNode)?.__changeByKey(step);
    }
  });
}

function gaugeOf(node: DrawnNode): HyvGauge | null {
  return node._componentInstance as unknown as HyvGauge | null;
}
