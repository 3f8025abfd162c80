/** Hands an error to the web view as uncaught, so that it is seen while the caller goes on. */
export function report(error: unknown): void {
  queueMicrotask(() => {
    throw error;
  });
}
