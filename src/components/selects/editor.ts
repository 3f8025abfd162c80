import { make } from '../../platform/dom';
import {
  acceptEvent,
  findComponent,
  isEqual,
  isOfFormerRecord,
  isSameValue,
  isValueTrue,
  onTap,
  type Renderer,
  registerInputValue,
  requestUpdate,
  type ZuxNode,
  ZuxNodeChangeResult,
} from '../../runtime';
import type { Field } from '../common';
import { haveItemsChanged, itemValueOf } from './items';
import { valueAmong } from './values';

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
    const isRepeated = isOnlyValue && isEqual(change.getOldValue('value'), node.getAttribute('value'));
    return isRepeated && !isOfFormerRecord(node) ? NONE : RERENDER;
  },

  getDescendentChangeAction: (node) => (haveItemsChanged(node) ? RERENDER : NONE),
};

/** For a choice of one item. As a converter writes them, the values of several may read alike. */
export const takesOne: typeof takesInput = {
  ...takesInput,

  updateChildren(node, change) {
    const result = takesInput.updateChildren!(node, change);
    return result === NONE && node.getConverter() && !isValueChosen(node) ? RERENDER : result;
  },
};

/** Where the value has no item, none is chosen. A select that is only read has no items. */
function isValueChosen(node: ZuxNode): boolean {
  const items = [...(node.getElement()?.querySelectorAll<HTMLElement>('.zux-selectItem') ?? [])];
  const value = valueAmong(
    items.map((item) => ({ value: itemValueOf(item) })),
    node,
  );
  const isOf = (item: HTMLElement) => isSameValue(itemValueOf(item), value);
  const chosen = items.find((item) => item.matches('.zux-selected, :checked'));
  return chosen ? isOf(chosen) : items.length > 0 && !items.some(isOf);
}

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

export function makeCheckbox(node: ZuxNode, field: Field, labelId: string): HTMLElement {
  const attributes = { class: 'checkbox', role: 'checkbox', 'aria-labelledby': labelId };
  return make(
    'div',
    { ...attributes, ...describeState(node, field), ...describeStop(field) },
    make('div', { class: 'img-check' }),
  );
}

/** Has a tap on what matches the selector choose it, where the user may. */
export function chooseOnTap(
  { isReadOnly, isDisable }: Field,
  area: HTMLElement,
  selector: string,
  choose: (element: HTMLElement) => void,
): void {
  if (!isReadOnly && !isDisable) {
    onTap(area, selector, (event, element) => {
      // The row that the select may stand in isn't meant.
      event.stopPropagation();
      if (acceptEvent()) {
        const node = findComponent(area);
        if (node && !area.isConnected) {
          // What has been drawn anew under the finger doesn't show the choice.
          requestUpdate(node, '_choice');
        }
        choose(element);
      }
    });
  }
}
