import { make } from '../../platform/dom';

/** Elements that are never seen: they tell what the style sheets say of a drawing's parts. */
export function createProbes(names: string[]): HTMLElement[] {
  return names.map((name) => make('div', { class: name, style: 'display:none;' }));
}
