/** How high the parents and neighbours of drawings were when their room was last shared. */
const heights = new WeakMap<Element, number>();

/** Notes how high the element is; true when it was known to have another height. */
export function noteHeight(element: Element): boolean {
  const { offsetHeight } = element as HTMLElement;
  const known = heights.get(element) ?? offsetHeight;
  heights.set(element, offsetHeight);
  return known !== offsetHeight;
}
