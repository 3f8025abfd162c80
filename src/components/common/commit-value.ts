import { processZuxEvent, type ValueChangeEvent, type ZuxNode } from '../../runtime';

/** Takes over what the user has entered, with the event for listeners when it is another value than before. */
export function commitValue(node: ZuxNode, value: unknown, event?: ValueChangeEvent): void {
  // Validation reads the node, and the model hears of the new value only when its turn comes.
  node.setAttributeResolvedValue('value', value);
  processZuxEvent(node, 'valueChange', 'value', value, event);
}
