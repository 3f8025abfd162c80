import {
  isEqual,
  isValueTrue,
  type Renderer,
  registerInputValue,
  ValueChangeEvent,
  type ZuxNode,
  ZuxNodeChangeResult,
} from '../../runtime';
import { commitValue, type Field } from '../common';
import { haveItemsChanged } from './items';

const { NONE, RERENDER } = ZuxNodeChangeResult;

/** The user's choice goes to the attribute "value". */
export const takesInput: Pick<
  Renderer,
  'createChildrenNodes' | 'updateChildren' | 'getDescendentChangeAction'
> = {
  createChildrenNodes(node) {
    registerInputValue(node, 'value');
    return false;
  },

  updateChildren(node, change) {
    const isOnlyValue = change.getSize() === 1 && change.hasChanged('value');
    // The model repeats what the user has chosen.
    return isOnlyValue && isEqual(change.getOldValue('value'), node.getAttribute('value')) ? NONE : RERENDER;
  },

  getDescendentChangeAction: (node) => (haveItemsChanged(node) ? RERENDER : NONE),
};

/** What screen readers are told of the editor besides its value. */
export function describeState(node: ZuxNode, { isReadOnly, isDisable }: Field) {
  return {
    'aria-readonly': isReadOnly ? 'true' : null,
    'aria-required': isValueTrue(node.getAttribute('required')) ? 'true' : null,
    'aria-disabled': isDisable ? 'true' : null,
  };
}

/** The keys reach and press what a tap changes. */
export function describeStop({ isReadOnly, isDisable }: Field) {
  return { tabindex: isReadOnly || isDisable ? null : 0 };
}

/** Tells the page of the user's choice. */
export function raiseValueChange(node: ZuxNode, oldValue: unknown, newValue: unknown): void {
  commitValue(node, newValue, new ValueChangeEvent(oldValue, newValue));
}
