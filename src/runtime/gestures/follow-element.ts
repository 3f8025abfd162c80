import { byId, getData } from '../../platform/dom';
import { findOnPage, type NodePlace } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';

const PARTS = '[id], [tabindex], a, input, textarea, select';

/** Where an element stands in its component. */
export interface ElementPlace<Owner extends NodePlace = NodePlace> {
  node: Owner;
  /** What its id adds to the component's; null without an id. */
  suffix: string | null;
  index: number;
  /** Goes before the index, since others may have come or gone. */
  label: string | null;
}

/** The node of the component that the element is a part of. */
export function findComponent(element: Element): ZuxNode | null {
  const component = element.closest<HTMLElement>('.zux-node');
  return (component && getData(component, 'zuxNode')) ?? null;
}

export function findElementPlace(element: HTMLElement): ElementPlace<ZuxNode> | null {
  const node = findComponent(element);
  if (!node) {
    return null;
  }
  const label = element.getAttribute('aria-label');
  // Drawings give their shapes ids that change.
  return element.id.startsWith(node.getId())
    ? { node, suffix: element.id.slice(node.getId().length), index: -1, label }
    : {
        node,
        suffix: null,
        index: listParts(element.closest('.zux-node')!).indexOf(element),
        label,
      };
}

/** In the order in which they are read: drawings bring what is selected to the front. */
function listParts(component: Element): HTMLElement[] {
  const parts = [...component.querySelectorAll<HTMLElement>(`${PARTS}, [aria-owns]`)];
  const owned = parts.map((part) => byId(part.getAttribute('aria-owns') ?? ''));
  const raised = new Set(owned);
  return parts.flatMap((part, i) => owned[i] ?? (raised.has(part) ? [] : part));
}

/** The element in that place of the component that has come instead. */
export function elementAt(
  { suffix, index, label }: ElementPlace,
  present: ZuxNode | null,
): HTMLElement | null {
  if (!present || suffix !== null) {
    return present && byId(present.getId() + suffix);
  }
  const component = present.getElement();
  const parts = component ? listParts(component) : [];
  const isNamed = (part?: HTMLElement) => part?.getAttribute('aria-label') === label;
  return (label && [parts[index], ...parts].find(isNamed)) || (parts[index] ?? null);
}

/**
 * Finds the element that takes the place of this one when its component is drawn anew: in a list that may get another
 * id. Null when there is none.
 */
export function followElement(element: HTMLElement): () => HTMLElement | null {
  const place = findElementPlace(element);
  return place
    ? () => elementAt(place, findOnPage(place.node))
    : () => (element.isConnected ? element : byId(element.id));
}
