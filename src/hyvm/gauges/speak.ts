import { listen } from '../../platform/dom';
import { getTextValue, isRightToLeft, type ZuxNode } from '../../runtime';
import type { HyvGauge } from '../../toolkit/charts/gauges';
import type { DrawnNode } from '../component-node';

const STEPS: Record<string, number> = { ArrowUp: 1, ArrowDown: -1, ArrowRight: 1, ArrowLeft: -1 };

/** Says what the drawing shows. */
export function describeGauge(node: DrawnNode): void {
  const element = node.getElement();
  const gauge = gaugeOf(node);
  if (!element || !gauge) {
    return;
  }
  const { value, minValue, maxValue } = gauge.__getData();
  const isSlider = value !== null && isEditable(node);
  const text = gauge.getValueText();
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

/** The arrow keys change what a finger can, and so do screen readers, which send them. */
export function followKeys(element: HTMLElement, node: ZuxNode): void {
  listen(element, 'keydown', (event) => {
    const step = STEPS[event.key];
    if (step && element.getAttribute('role') === 'slider') {
      // Else the page would scroll, or what is around would take the key.
      event.preventDefault();
      event.stopPropagation();
      const isTurned = isRightToLeft() && !['ArrowUp', 'ArrowDown'].includes(event.key);
      gaugeOf(node as DrawnNode)?.changeByKey(isTurned ? -step : step);
    }
  });
}

function gaugeOf(node: DrawnNode): HyvGauge | null {
  return node._componentInstance as unknown as HyvGauge | null;
}
