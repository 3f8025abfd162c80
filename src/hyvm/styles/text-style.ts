export const TEXT_STYLES = ['font-family', 'font-size', 'font-weight', 'color', 'font-style'];

/** The element's font and colour as the toolkit reads them. */
export function buildCssStyleString(element: Element): string {
  const style = getComputedStyle(element);
  return TEXT_STYLES.map((name) => [name, style.getPropertyValue(name)])
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}: ${value};`)
    .join('');
}
