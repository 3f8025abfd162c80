/** An older entry name: hands its arguments to what the current name holds at that moment. */
export function forwardTo<A extends unknown[]>(target: () => (...args: A) => unknown): (...args: A) => void {
  return (...args) => {
    target()(...args);
  };
}
