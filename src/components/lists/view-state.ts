import {
  getClientState,
  getVolatileState,
  isSuccessor,
  setClientState,
  setVolatileState,
  type ZuxNode,
} from '../../runtime';
import { keepState, readState } from '../common';

/** What comes back with the page: of a list and of its rows. */
interface ClientState {
  scrollLeft?: number;
  scrollTop?: number;
  maxRows?: number;
  /** Which groups the user has closed or opened, by the texts of their dividers. */
  closed?: Map<string, boolean>;
  /** Of a row under a closed divider. */
  isHidden?: boolean;
}

interface VolatileState {
  selectedRowKey?: string | null;
  /** In a plain list another row may come to its place. */
  selectedItem?: ZuxNode;
}

export function readClientState(node: ZuxNode): ClientState {
  return readState<ClientState>(getClientState, node.getId());
}

/** What else is kept stays. */
export function writeClientState(node: ZuxNode, changes: ClientState): void {
  keepState(setClientState, node.getId(), { ...readClientState(node), ...changes });
}

export function isSelected(item: ZuxNode, listId: string, key: string): boolean {
  const { selectedRowKey, selectedItem } = readState<VolatileState>(getVolatileState, listId);
  return selectedItem ? isSuccessor(item, selectedItem) : key === selectedRowKey;
}

export function setSelectedRowKey(
  listId: string,
  selectedRowKey: string | null,
  selectedItem?: ZuxNode,
): void {
  keepState(setVolatileState, listId, {
    ...readState<VolatileState>(getVolatileState, listId),
    selectedRowKey,
    selectedItem,
  });
}
