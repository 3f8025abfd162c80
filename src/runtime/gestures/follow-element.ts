import { byId, getData } from '../../platform/dom';
import { findOnPage } from '../tree/successor';

const CONTROLS = '[id], [tabindex], a, input, textarea, select';

/**
 * Finds the element that takes the place of this one when its component is drawn anew: in a list that may get another
 * id. Null when there is none.
 */
export function followElement(element: HTMLElement): () => HTMLElement | null {
  const component = element.closest<HTMLElement>('.zux-node');
  const node = component && getData(component, 'zuxNode');
  if (!node) {
    return () => (element.isConnected ? element : byId(element.id));
  }
  const suffix = element.id.slice(node.getId().length);
  const index = [...component.querySelectorAll(CONTROLS)].indexOf(element);
  return () => {
    const present = findOnPage(node);
    if (!present || element.id) {
      return present && byId(present.getId() + suffix);
    }
    return present.getElement()?.querySelectorAll<HTMLElement>(CONTROLS)[index] ?? null;
  };
}
