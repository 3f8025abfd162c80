import {
  CORE_NAMESPACE,
  getTextValue,
  getVolatileState,
  setVolatileState,
  type ZuxNode,
  ZuxNodeStates,
  type ZuxTag,
} from '../../runtime';
import { keepState, readState } from '../common';

interface Selection {
  /** Of the panel that is shown; null when there is none. */
  resolvedSelectedItemId: string | null;
}

/** The node is asked again when the value is there. */
export function isWaitingForSelection(node: ZuxNode): boolean {
  const isWaiting =
    node.getAttribute('selectedItem') === undefined && node.getTag().isAttributeElBound('selectedItem');
  if (isWaiting) node.setState(ZuxNodeStates.INITIAL);
  return isWaiting;
}

/** Makes the selected panel the node's only child; false when it is that already. */
export function selectPanel(node: ZuxNode): boolean {
  const tag = getSelectedTag(node);
  const id = tag?.getAttribute('id') ?? null;
  const [shown] = node.getChildren();
  if (shown && readState<Selection>(getVolatileState, node.getId()).resolvedSelectedItemId === id)
    return false;
  if (shown) node.removeChild(shown);
  const panel = tag?.buildZuxNode(node, null);
  if (panel) node.addChild(panel);
  keepState(setVolatileState, node.getId(), { resolvedSelectedItemId: id } satisfies Selection);
  return true;
}

/** The first panel stands in for one that isn't there. */
function getSelectedTag(node: ZuxNode): ZuxTag | undefined {
  const panels = node.getTag().getChildren(CORE_NAMESPACE, 'panelItem');
  const selected = getTextValue(node.getAttribute('selectedItem'));
  return panels.find((panel) => panel.getAttribute('id') === selected) ?? panels[0];
}
