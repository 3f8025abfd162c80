/** What can scroll the element, from the inside out. */
export function findScrollAreas(element: Element): Element[] {
  const areas: Element[] = [];
  for (let area: Element | null = element; area; area = area.parentElement) {
    if (/auto|scroll/.test(getComputedStyle(area).overflowY)) {
      areas.push(area);
    }
  }
  return areas;
}
