/** The client or volatile state of a node. Between two views there is no place for it: then none is found or kept. */
export function readState<State extends object>(
  get: (nodeId: string) => unknown,
  nodeId: string,
): Partial<State> {
  try {
    return (get(nodeId) as State | undefined) ?? {};
  } catch {
    return {};
  }
}

export function keepState(
  set: (nodeId: string, state: unknown) => void,
  nodeId: string,
  state: object,
): void {
  try {
    set(nodeId, state);
  } catch {
    // It would be gone with the next view anyway.
  }
}
