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
