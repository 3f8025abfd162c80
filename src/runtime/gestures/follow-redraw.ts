import { getData } from '../../platform/dom';
import { findOnPage } from '../tree/successor';
import { runWhenFree } from '../update/critical-section';

/**
 * Called when the user has acted on the element. That may have ended what kept its field from being drawn anew: then
 * his choice has gone to the old element, and the new one is to show it.
 */
export function followRedraw(element: HTMLElement): void {
  const field = element.isConnected ? null : element.closest<HTMLElement>('.zux-node');
  const node = field && getData(field, 'zuxNode');
  if (node?.__attrToValidate) {
    runWhenFree(() => findOnPage(node)?.rerenderNode());
  }
}
