import {
  isValueTrue,
  type Renderer,
  registerInputValue,
  ValueChangeEvent,
  type ZuxNode,
} from '../../runtime';
import { commitValue, type Field } from '../common';

/** The user's choice goes to the attribute "value". */
export const takesInput: Pick<Renderer, 'createChildrenNodes'> = {
  createChildrenNodes(node) {
    registerInputValue(node, 'value');
    return false;
  },
};

/** What screen readers are told of the editor besides its value. */
export function describeState(node: ZuxNode, { isReadOnly, isDisable }: Field) {
  return {
    'aria-readonly': isReadOnly ? 'true' : null,
    'aria-required': isValueTrue(node.getAttribute('required')) ? 'true' : null,
    'aria-disabled': isDisable ? 'true' : null,
  };
}

/** Tells the page of the user's choice. */
export function raiseValueChange(node: ZuxNode, oldValue: unknown, newValue: unknown): void {
  commitValue(node, newValue, new ValueChangeEvent(oldValue, newValue));
}
