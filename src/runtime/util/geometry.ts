/** Distances on the page, in pixels. */

export function getBrowserViewportScrollLeft(): number {
  // Rounding is left out: on a scaled display this can be a fraction.
  return window.scrollX;
}

export function getBrowserViewportScrollTop(): number {
  return window.scrollY;
}

export function getElementLeft(element: Element): number {
  // A client rect counts from the viewport, so the scroll is added to get a place on the page: 30
  // from the viewport's edge, scrolled by 200 and without a root border, is 230.
  return element.getBoundingClientRect().left - document.documentElement.clientLeft + window.scrollX;
}

export function getElementTop(element: Element): number {
  return element.getBoundingClientRect().top - document.documentElement.clientTop + window.scrollY;
}

/** From the element's right edge to the document's. */
export function getElementRight(element: HTMLElement): number {
  // With a document 1000 wide, an element at 200 that is 300 wide leaves 500.
  return document.documentElement.offsetWidth - getElementLeft(element) - element.offsetWidth;
}

export function getComputedStyle(element: Element): CSSStyleDeclaration {
  return window.getComputedStyle(element);
}

export function isAncestor(ancestor: Node, node: Node | null | undefined): boolean {
  // `contains` also holds for the node itself, so that case is taken out first.
  return node != null && ancestor !== node && ancestor.contains(node);
}

export function isAncestorOrSelf(ancestor: Node, node: Node | null | undefined): boolean {
  return node != null && ancestor.contains(node);
}
