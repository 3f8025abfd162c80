import { CLICK_DELAY } from '../../core/base/times.data';
import { make } from '../../platform/dom';
import { followMessages, withdrawUnread } from '../messages/message-box';
import { findOnPage, isSuccessor } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';
import { getTextValue } from '../util/values';

/** What is wrong with the value that the user has entered there. */
interface Fault {
  node: ZuxNode;
  text: string;
  value: string;
}

const CONTROL =
  'input, textarea, select, [aria-haspopup], [role=slider], [role=checkbox], [role=radiogroup], [role=listbox]';

let faults: Fault[] = [];

/** Tells it at the field too. When the user has read the message, he goes on there. */
export function addFault(node: ZuxNode, text: string): void {
  const fault = { node, text, value: getTextValue(node.getAttribute('value')) };
  clearFaults(node);
  faults.push(fault);
  const element = findOnPage(node)?.getElement();
  if (element) {
    mark(element, fault);
  }
  followMessages(() => {
    const control = findOnPage(node)?.getElement()?.querySelector<HTMLElement>(CONTROL);
    return (
      (control?.tabIndex === 0 ? control : control?.querySelector<HTMLElement>('[tabindex="0"]')) ?? null
    );
  });
}

/** Those of one component, or all. */
export function clearFaults(node?: ZuxNode): void {
  const isOver = (fault: Fault) => !node || isSuccessor(node, fault.node);
  for (const fault of faults.filter(isOver)) {
    const element = findOnPage(fault.node)?.getElement();
    const text = element?.querySelector<HTMLElement>('.zux-fault');
    if (text) {
      // What stands below mustn't move while it is touched.
      text.hidden = true;
      setTimeout(() => text.hidden && text.remove(), CLICK_DELAY);
    }
    const control = element?.querySelector('[aria-invalid]');
    control?.removeAttribute('aria-invalid');
    control?.removeAttribute('aria-describedby');
  }
  faults = faults.filter((fault) => !isOver(fault));
}

/**
 * For a component with a new value: what the user has yet to read about the one that he has corrected is over. Where a script
 * has taken that out of the field, he has entered another one.
 */
export function forgetFault(node: ZuxNode, values: readonly unknown[]): void {
  const former = faults.find((fault) => isSuccessor(node, fault.node));
  clearFaults(node);
  const isCorrected = values.some((value) => getTextValue(value) === former?.value);
  for (const text of (isCorrected && former?.text.split('\n')) || []) {
    // The same may be wrong elsewhere.
    if (!faults.some((fault) => fault.text.split('\n').includes(text))) {
      withdrawUnread(text);
    }
  }
}

/** For a component that has been drawn anew. */
export function markAgain(element: HTMLElement, node: ZuxNode): void {
  const fault = faults.find((each) => isSuccessor(node, each.node));
  if (fault) {
    mark(element, fault);
  }
}

function mark(element: HTMLElement, { node, text }: Fault): void {
  const control = element.querySelector(CONTROL);
  const id = `${node.getId()}::fault`;
  control?.setAttribute('aria-invalid', 'true');
  control?.setAttribute('aria-describedby', id);
  const former = element.querySelector('.zux-fault');
  // The message names the field, which here says itself what it is.
  const label = `${getTextValue(node.getAttribute('label'))}: `;
  const shown = make(
    'div',
    { id, class: 'zux-fault' },
    text.startsWith(label) ? text.slice(label.length) : text,
  );
  if (former) {
    former.replaceWith(shown);
  } else {
    // Within the value the label would stand level with both.
    element.querySelector('.field-value')?.after(shown);
  }
}
