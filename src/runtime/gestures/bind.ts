export type GestureHandler = (event: Event, element: HTMLElement) => void;

/** What is watched for: on the element itself, or on those in it that match a selector. */
export type Delegated<T> = [handler: T] | [selector: string | null | undefined, handler: T];

/** Applications may also let a second argument say that the first one is the handler. */
export function splitArguments<T>([first, second]: Delegated<T>): { selector: string | null; handler: T } {
  return second
    ? { selector: (first as string | null | undefined) ?? null, handler: second }
    : { selector: null, handler: first as T };
}
