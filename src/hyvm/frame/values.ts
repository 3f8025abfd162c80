const TEXT_STYLES = ['font-family', 'font-size', 'font-weight', 'color', 'font-style'];

/** The element's font and colour as the toolkit reads them. */
export function buildCssStyleString(element: Element): string {
  const style = getComputedStyle(element);
  return TEXT_STYLES.map((name) => [name, style.getPropertyValue(name)])
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}: ${value};`)
    .join('');
}

/** "25%" and "0.25" as a fraction; 1 for what is none. */
export function processPercetageAttribute(value: unknown): number {
  const text = String(value ?? '').trim();
  const isPercent = text.endsWith('%');
  const number = Number.parseFloat(text) / (isPercent ? 100 : 1);
  return number >= 0 && number <= 1 ? number : 1;
}

const usesSkin = (name: string) =>
  (qiv.vq.environment.profile?.cssResources ?? []).some((path: string) => path.indexOf(name) > 0);

export const isMirelo = () => usesSkin('Tarsel');
export const isVemi = () => usesSkin('Vemi');
