import { commitChange } from '../../components/common';
import { listen } from '../../platform/dom';
import { noteRecord, type RecordPlace, requestUpdate, type ZuxNode } from '../../runtime';
import type { HyvValueChangeEvent } from '../../toolkit';
import type { HostCallback } from '../../toolkit/interaction/events/component-event';
import type { DrawnNode } from '../component-node';
import { describeGauge } from './speak';

/** The records that the user has begun to set something for. */
const touched = new WeakMap<ZuxNode, RecordPlace>();

export function watchTouches(element: HTMLElement, node: ZuxNode): void {
  listen(element, 'pointerdown', () => touched.set(node, noteRecord(node)));
  listen(element, 'keydown', () => touched.delete(node));
}

/** Writes what the user sets into the model, unless that has come to hold another record meanwhile. */
export function createGaugeCallback(node: DrawnNode): HostCallback {
  return (event) => {
    if (event.getType() !== 'valueChange') {
      return;
    }
    const change = event as HyvValueChangeEvent;
    const [oldValue, newValue] = [change.getOldValue(), change.getNewValue()];
    if (touched.get(node)?.isLeft()) {
      requestUpdate(node, 'value');
    } else if (oldValue !== newValue) {
      commitChange(node, oldValue, newValue);
      describeGauge(node);
    }
  };
}
