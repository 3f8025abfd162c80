import { type ElementSet, listen } from '../../platform/dom';

export type GestureHandler = (event: Event, element: HTMLElement) => void;

/** Recognisers take a selector for delegated handlers first; without it what follows stands in its place. */
export type Delegated<T> =
  [selector: string | null | undefined, handler: T] | [handler: T, none?: false | null];

export function splitArguments<T>([first, second]: Delegated<T>): { selector: string | null; handler: T } {
  return second
    ? { selector: (first as string | null | undefined) ?? null, handler: second as T }
    : { selector: null, handler: first as T };
}

/** Binds the handler to each element, or to the elements in it that match. */
export function bindAll(
  elements: ElementSet,
  types: string[],
  selector: string | null,
  handler: GestureHandler,
): void {
  for (const element of elements) {
    for (const type of types) {
      listen(element, type, selector, handler);
    }
  }
}
