export interface NameValuePair {
  name: string;
  value: unknown;
  '.type'?: string;
  /** True when the value is the error that reading it gave. */
  '.exception'?: boolean;
  /** True when the value names its source, for the Java side to read. */
  '.valueref'?: boolean;
}

/** The request is the Java request, or the names or pairs asked for when the cache has answered. */
export type Success<Reply = unknown> = (request: unknown, reply: Reply) => unknown;
export type Failure = (request: unknown, error: unknown) => unknown;

export type OneOrMore<T> = T | readonly T[];

export type Successes<Reply = unknown> = OneOrMore<Success<Reply>> | null;
export type Failures = OneOrMore<Failure> | null;

export function toList<T>(values: OneOrMore<T> | null | undefined): T[] {
  if (Array.isArray(values)) {
    return [...values];
  }
  return values == null ? [] : [values as T];
}

/** The pairs of a reply; what else stands there says nothing. */
export function toPairs(reply: unknown): NameValuePair[] {
  return toList(reply).filter(
    (pair): pair is NameValuePair => typeof (pair as NameValuePair | null)?.name === 'string',
  );
}

/** Calls each, whatever the others do, and reports what they throw. */
export function callEach<A extends unknown[]>(
  callbacks: readonly ((...args: A) => unknown)[],
  args: A,
  report: (index: number, error: unknown) => void,
): void {
  callbacks.forEach((callback, index) => {
    try {
      callback(...args);
    } catch (error) {
      report(index, error);
    }
  });
}
