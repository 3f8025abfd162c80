import { isOfFormerRecord, processZuxEvent, ValueChangeEvent, type ZuxNode } from '../../runtime';

/** Takes over what the user has entered, with the event for listeners when it is another value than before. */
export function commitValue(node: ZuxNode, value: unknown, event?: ValueChangeEvent): void {
  // It was meant for another one.
  if (isOfFormerRecord(node)) {
    return;
  }
  // Validation reads the node, and the model hears of the new value only when its turn comes.
  node.setAttributeResolvedValue('value', value);
  processZuxEvent(node, 'valueChange', 'value', value, event);
}

/** Takes over a new value, and tells listeners which one it replaces. */
export function commitChange(node: ZuxNode, oldValue: unknown, newValue: unknown): void {
  commitValue(node, newValue, new ValueChangeEvent(oldValue, newValue));
}
