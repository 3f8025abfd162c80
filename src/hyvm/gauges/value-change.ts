import { commitChange } from '../../components/common';
import type { HyvValueChangeEvent } from '../../toolkit';
import type { HostCallback } from '../../toolkit/interaction/events/component-event';
import type { DrawnNode } from '../component-node';
import { describeGauge } from './speak';

/** Writes what the user sets into the model. */
export function createGaugeCallback(node: DrawnNode): HostCallback {
  return (event) => {
    if (event.getType() !== 'valueChange') {
      return;
    }
    const change = event as HyvValueChangeEvent;
    const [oldValue, newValue] = [change.getOldValue(), change.getNewValue()];
    node._shownData = null;
    if (oldValue !== newValue) {
      commitChange(node, oldValue, newValue);
      describeGauge(node);
    }
  };
}
