import { type ElementLike, ElementSet, elementOf, getData } from '../../platform/dom';
import { leaveField } from '../drafts/field';
import { ChildNodes } from '../tree/child-nodes';

/** Lets the components save their state: that of the element itself, then those below it. */
export function processPreDestroy(like: ElementLike): void {
  const element = elementOf(like);
  if (element) {
    leaveField(element);
  }
  callMarked(like, 'zux-has-predestroy', 'preDestroy');
}

export function processDestroy(like: ElementLike): void {
  callMarked(like, 'zux-has-destroy', 'destroy');
}

/** Takes elements that stand side by side out of the document. */
export function removeSiblings(elements: readonly HTMLElement[]): void {
  // Most rows hold nothing that must hear of it, and asking each takes as long as removing them.
  if (elements[0]?.parentElement?.querySelector('.zux-has-predestroy, .zux-has-destroy')) {
    elements.forEach(processPreDestroy);
    elements.forEach(processDestroy);
  }
  for (const element of elements) {
    element.remove();
  }
}

/** Takes a component's element out of the document; false when the element is none of a component. */
export function removeZuxDomNode(like: ElementLike): boolean {
  const element = elementOf(like);
  if (!element || !getData(element, 'zuxNode')) {
    return false;
  }
  processPreDestroy(element);
  processDestroy(element);
  element.remove();
  return true;
}

/**
 * For a page that has gone. Whoever waits for an answer that never comes holds on to his component, which isn't to keep
 * the whole page.
 */
export function separateComponents(page: HTMLElement): void {
  // From the last one on, which takes half the time.
  for (const element of [...page.querySelectorAll('.zux-node')].reverse()) {
    const node = getData(element, 'zuxNode');
    if (node) {
      node.childNodes = new ChildNodes();
      node.element = null;
    }
    element.remove();
  }
}

function callMarked(like: ElementLike, mark: string, operation: 'preDestroy' | 'destroy'): void {
  const root = elementOf(like);
  if (!root) {
    return;
  }
  const below = [...root.querySelectorAll<HTMLElement>(`.${mark}`)];
  for (const element of root.classList.contains(mark) ? [root, ...below] : below) {
    const node = getData(element, 'zuxNode');
    try {
      node?.getTypeHandler()?.[operation]?.(new ElementSet(element), node);
    } catch (error) {
      qiv.vq.internal.zux.errorHandlerImpl(null, error);
    }
  }
}
