import { CHOICE_LIMIT, CHOICE_LOOK_EVERY } from '../../core/base/times.data';
import { listen, make, setData } from '../../platform/dom';
import {
  getTextValue,
  holdPage,
  pauseUIChanges,
  registerFocus,
  registerWriter,
  resumeUIChanges,
  type ZuxNode,
} from '../../runtime';
import { createField, type Field, labelIdOf } from '../common';
import { describeState } from './editor';
import { collectSelectItems, type SelectItem } from './items';

/** The field of a drop-down. Without items it is disabled. */
export function createChoiceField(node: ZuxNode): { field: Field; items: SelectItem[] } {
  const field = createField(node);
  const items = collectSelectItems(node);
  field.isDisable ||= items.length === 0;
  return { field, items };
}

export function describeChoice(node: ZuxNode, field: Field) {
  return {
    id: `${node.getId()}__choice`,
    class: 'selectItemsContainer',
    role: 'listbox',
    'aria-labelledby': labelIdOf(node),
    ...describeState(node, field),
    disabled: field.isDisable ? 'true' : null,
  };
}

export function makeOption(item: SelectItem, isChosen: boolean): HTMLOptionElement {
  const option = make(
    'option',
    {
      class: 'zux-selectItem',
      role: 'option',
      value: getTextValue(item.value),
      selected: isChosen ? 'true' : null,
      'aria-selected': String(isChosen),
    },
    item.label,
  );
  setData(option, 'labelValue', item);
  return option;
}

/** A tap anywhere else takes the focus from the select, before the tapped component acts. */
export function trackFocus(select: HTMLSelectElement, onBlur?: () => void): void {
  holdPageWhileOpen(select);
  registerFocus(select);
  registerWriter(select, onBlur && (() => holdPage(onBlur)));
}

/** Drawn anew, a select would close the list in which the user is choosing. */
function holdPageWhileOpen(select: HTMLSelectElement): void {
  let opening: AbortController | undefined;
  const close = () => opening?.abort();
  const open = () => {
    if (opening && !opening.signal.aborted) {
      return;
    }
    opening = new AbortController();
    const { signal } = opening;
    pauseUIChanges();
    signal.addEventListener('abort', resumeUIChanges);
    watchList(select, signal, close);
    // A phone's list takes the focus from the whole web view, and gives it back when it is left.
    listen(select, 'blur', () => document.hasFocus() && close(), signal);
    if (select.multiple) {
      return;
    }
    listen(select, 'change', close, signal);
    // What reaches the page after this press comes when the list has closed without a choice.
    const options = { capture: true, signal };
    setTimeout(() => {
      for (const type of ['focus', 'pointerdown', 'keydown']) {
        window.addEventListener(type, close, options);
      }
    });
  };
  listen(select, 'mousedown', open);
  listen(select, 'keydown', ({ key }) => [' ', 'Enter', 'ArrowDown', 'ArrowUp'].includes(key) && open());
}

const tellsOpen = CSS.supports('selector(:open)');

/** No event tells that the user has left the list without a choice, or that the select has gone with its page. */
function watchList(select: HTMLSelectElement, signal: AbortSignal, close: () => void): void {
  const begin = Date.now();
  let wasOpen = false;
  const look = () => {
    const isOpen = tellsOpen && select.matches(':open');
    // Not every web view knows. There the page goes on after a while, whatever the user does.
    const isLeft = !isOpen && (wasOpen || Date.now() - begin > CHOICE_LIMIT);
    wasOpen = isOpen;
    if (isLeft || !select.isConnected) {
      close();
    }
  };
  // The browser opens the list first.
  setTimeout(look);
  const timer = setInterval(look, CHOICE_LOOK_EVERY);
  signal.addEventListener('abort', () => clearInterval(timer));
}
