/** The list of elements that applications get and hand over. For them the page runtime adds the gestures to it. */
export class ElementSet extends Array<HTMLElement> {
  /** What `map`, `filter` and `slice` make is a plain array. */
  static override get [Symbol.species](): ArrayConstructor {
    return Array;
  }
}

/** An element or anything that wraps one as its first member. */
export type ElementLike = HTMLElement | ArrayLike<HTMLElement>;

/** The element itself, or the first member of its wrapper; null when there is none. */
export function elementOf<E extends HTMLElement>(element: E): E;
export function elementOf(like: ElementLike | null | undefined): HTMLElement | null;
export function elementOf(like: ElementLike | null | undefined): HTMLElement | null {
  if (!like) return null;
  // Forms and selects have members too, so being an element comes first.
  if (like instanceof Element) return like;
  // A text has members as well.
  return typeof like === 'string' ? null : (like[0] ?? null);
}

/** The part of a component that matches: its element itself or, where an application has put a frame around, one in that. */
export function findPart(element: HTMLElement, selector: string): HTMLElement | null {
  return element.matches(selector) ? element : element.querySelector<HTMLElement>(selector);
}

/** Ids hold ":" and ".", which selectors would misread. */
export function byId<E extends HTMLElement = HTMLElement>(id: string): E | null {
  return document.getElementById(id) as E | null;
}
