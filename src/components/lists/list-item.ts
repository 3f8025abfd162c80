import { byId, make } from '../../platform/dom';
import { drawSubNodes, isValueFalse, isValueTrue, type ZuxNode } from '../../runtime';
import { isSelected, readClientState } from './view-state';

/** Copying a row takes less time than making each one anew. */
const LINK = make(
  'div',
  { tabindex: 0, role: 'button listitem', class: 'zux-node zux-listItem' },
  make('div', { class: 'zux-listItem-caret' }),
);
const PLAIN = make('div', {
  tabindex: 0,
  role: 'listitem',
  class: 'zux-listItem-noCaret zux-node zux-listItem',
});

/** Draws one row of a list. The list itself listens for what the user does to it. */
export function createListItem(node: ZuxNode): HTMLElement {
  const pattern = isValueFalse(node.getAttribute('showLinkIcon')) ? PLAIN : LINK;
  const item = pattern.cloneNode(true) as HTMLElement;
  const list = findList(node);
  const key = getRowKey(node, list);
  if (key !== null) {
    item.setAttribute('data-listViewRk', key);
    if (list && isSelected(node, list.getId(), key)) {
      item.classList.add('zux-listItem-selected');
    }
  }
  for (const child of drawSubNodes(node)) {
    item.appendChild(child);
  }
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
