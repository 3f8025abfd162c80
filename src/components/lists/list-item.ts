import { byId, make } from '../../platform/dom';
import { drawSubNodes, isValueFalse, isValueTrue, type ZuxNode } from '../../runtime';
import { getSelectedRowKey, readClientState } from './view-state';

/** Draws one row of a list. The list itself listens for what the user does to it. */
export function createListItem(node: ZuxNode): HTMLElement {
  const hasCaret = !isValueFalse(node.getAttribute('showLinkIcon'));
  const list = findList(node);
  const key = getRowKey(node, list);
  const isSelected = list !== null && key !== null && key === getSelectedRowKey(list.getId());
  const classes = [hasCaret ? null : 'zux-listItem-noCaret', isSelected ? 'zux-listItem-selected' : null];
  const item = make(
    'div',
    {
      tabindex: 0,
      role: hasCaret ? 'button listitem' : 'listitem',
      class: classes.filter(Boolean).join(' '),
      'data-listViewRk': key,
    },
    hasCaret ? make('div', { class: 'zux-listItem-caret' }) : null,
    ...drawSubNodes(node),
  );
  if (list?.isAttributeDefined('dividerAttribute') && readClientState(node).isHidden) {
    item.style.display = 'none';
  }
  if (list?.isAttributeDefined('value') && isValueTrue(list.getAttribute('editMode'))) {
    addHandle(item);
  }
  return item;
}

export function addHandle(item: HTMLElement): void {
  item.append(make('div', { class: 'zux-listItem-handle' }));
}

/** The list around a node. */
export function findList(node: ZuxNode): ZuxNode | null {
  let list = node.getParent();
  while (list && list.getTag().getName() !== 'listView') {
    list = list.getParent();
  }
  return list;
}

/**
 * In a list without a collection the row's place is its key. The list writes it on the element, and a row that is
 * drawn alone has it from the one that it replaces.
 */
function getRowKey(node: ZuxNode, list: ZuxNode | null): string | null {
  return list?.isAttributeDefined('value')
    ? String(node.getStampKey())
    : (byId(node.getId())?.getAttribute('data-listViewRk') ?? null);
}
