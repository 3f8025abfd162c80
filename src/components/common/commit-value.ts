import {
  isOfFormerRecord,
  isTyped,
  isUsable,
  processZuxEvent,
  requestUpdate,
  ValueChangeEvent,
  type ZuxNode,
} from '../../runtime';
import { forgetPresses } from './command-action';

/** Takes over what the user has entered, with the event for listeners when it is another value than before. */
export function commitValue(node: ZuxNode, value: unknown, event?: ValueChangeEvent): void {
  forgetPresses();
  // Validation reads the node, and the model hears of the new value only when its turn comes.
  node.setAttributeResolvedValue('value', value);
  const isChoice = node.getElement() !== null && !isTyped(node);
  if (isOfFormerRecord(node) || (isChoice && !isUsable(node, 'valueChange'))) {
    // Since he began, the model has brought another record there, or locked what he chose from.
    requestUpdate(node, 'value');
  } else {
    processZuxEvent(node, 'valueChange', 'value', value, event);
  }
}

/** Takes over a new value, and tells listeners which one it replaces. */
export function commitChange(node: ZuxNode, oldValue: unknown, newValue: unknown): void {
  commitValue(node, newValue, new ValueChangeEvent(oldValue, newValue));
}
