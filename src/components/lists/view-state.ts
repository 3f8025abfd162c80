import {
  getClientState,
  getVolatileState,
  setClientState,
  setVolatileState,
  type ZuxNode,
} from '../../runtime';

/** What comes back with the page: of a list and of its rows. */
interface ClientState {
  scrollLeft?: number;
  scrollTop?: number;
  maxRows?: number;
  /** Of a row under a closed divider. */
  isHidden?: boolean;
}

interface VolatileState {
  selectedRowKey?: string | null;
}

export function readClientState(node: ZuxNode): ClientState {
  return read<ClientState>(getClientState, node.getId());
}

/** What else is kept stays. */
export function writeClientState(node: ZuxNode, changes: ClientState): void {
  write(setClientState, node.getId(), { ...readClientState(node), ...changes });
}

/** The key of the selected row as text. */
export function getSelectedRowKey(listId: string): string | null {
  return read<VolatileState>(getVolatileState, listId).selectedRowKey ?? null;
}

export function setSelectedRowKey(listId: string, selectedRowKey: string | null): void {
  write(setVolatileState, listId, { ...read<VolatileState>(getVolatileState, listId), selectedRowKey });
}

/** Between two views there is no place for state. A list that is drawn then does without. */
function read<State extends object>(get: (id: string) => unknown, id: string): Partial<State> {
  try {
    return (get(id) as State | undefined) ?? {};
  } catch {
    return {};
  }
}

function write(set: (id: string, state: unknown) => void, id: string, state: object): void {
  try {
    set(id, state);
  } catch {
    // It would be gone with the next view anyway.
  }
}
