import { getInfoString } from '../../core/base';
import { make } from '../../platform/dom';
import {
  arrangeChildren,
  drawSubNodes,
  isValueFalse,
  isValueTrue,
  type Renderer,
  withUpkeep,
  type ZuxNode,
} from '../../runtime';
import { isSelected, readClientState } from './view-state';

/** Copying a row takes less time than making each one anew. */
const LINK = make(
  'div',
  { tabindex: 0, role: 'button listitem' },
  make('div', { class: 'zux-listItem-caret' }),
);
const PLAIN = make('div', {
  tabindex: 0,
  role: 'listitem',
  class: 'zux-listItem-noCaret',
});

/** Made with the first one, when the user's language is known. */
let handlePattern: HTMLElement | undefined;
const HANDLE = ':scope > .zux-listItem-handle';

/** A list may get its rows later. */
const CONTROLS = 'a[href], input, textarea, select, [tabindex]:not(.zux-listItem-handle), [role=list]';

/** One row of a list. The list itself listens for what the user does to it. */
export const listItem: Renderer<HTMLElement> = {
  create: withUpkeep(createListItem, {
    arrange(item, node) {
      arrangeChildren(item, node, undefined, item.querySelector(HANDLE));
      leadByArrow(item, node.getId());
    },
  }),
};

function createListItem(node: ZuxNode): HTMLElement {
  const pattern = isValueFalse(node.getAttribute('showLinkIcon')) ? PLAIN : LINK;
  const item = pattern.cloneNode(true) as HTMLElement;
  const list = findList(node);
  const key = getRowKey(node, list);
  if (key !== null) {
    item.setAttribute('data-listViewRk', key);
    if (list && isSelected(node, list.getId(), key)) {
      markSelected(item, true);
    }
  }
  for (const child of drawSubNodes(node)) {
    item.appendChild(child);
  }
  leadByArrow(item, node.getId());
  if (list?.isAttributeDefined('dividerAttribute') && readClientState(node).isHidden) {
    item.style.display = 'none';
  }
  if (list?.isAttributeDefined('value') && isValueTrue(list.getAttribute('editMode'))) {
    addHandle(item, node.getId());
  }
  return item;
}

export function addHandle(item: HTMLElement, id: string): void {
  handlePattern ??= make('div', {
    class: 'zux-listItem-handle',
    role: 'button',
    tabindex: 0,
    'aria-label': getInfoString('ZUXInfoBundle', 'zux_listView_MOVE_ROW'),
  });
  const handle = handlePattern.cloneNode() as HTMLElement;
  handle.id = `${id}::move`;
  // The whole row would bring the handle's own name along.
  const contentIds = [...item.children].flatMap((child) => child.id || []);
  handle.setAttribute('aria-labelledby', [handle.id, ...contentIds].join(' '));
  item.append(handle);
  holdControls(item);
}

export function removeHandle(item: HTMLElement): void {
  item.querySelector(HANDLE)?.remove();
  const arrow = item.querySelector(':scope > .zux-listItem-caret');
  if (!arrow?.role) {
    item.setAttribute('role', (arrow ? LINK : PLAIN).getAttribute('role') as string);
    item.tabIndex = 0;
  }
}

/** What is in a button doesn't exist for some screen readers: where the row holds controls, the arrow is what leads on. */
function leadByArrow(item: HTMLElement, id: string): void {
  const arrow =
    item.querySelector(CONTROLS) &&
    item.querySelector<HTMLElement>(':scope > .zux-listItem-caret:not([role])');
  if (!arrow) {
    return;
  }
  arrow.setAttribute('role', 'button');
  arrow.setAttribute('aria-labelledby', id);
  arrow.tabIndex = 0;
  holdControls(item);
}

function holdControls(item: HTMLElement): void {
  item.setAttribute('role', 'listitem');
  item.removeAttribute('tabindex');
}

/** Shows it, and says so. */
export function markSelected(row: Element | null, isSelected: boolean): void {
  row?.classList.toggle('zux-listItem-selected', isSelected);
  if (isSelected) {
    row?.setAttribute('aria-current', 'true');
  } else {
    row?.removeAttribute('aria-current');
  }
}

/** The list around a node. */
export function findList(node: ZuxNode): ZuxNode | null {
  let list = node.getParent();
  while (list && list.getTag().getName() !== 'listView') {
    list = list.getParent();
  }
  return list;
}

/** In a list without a collection the row's place is its key, once the list has numbered them. */
export function getRowKey(node: ZuxNode, list: ZuxNode | null): string | null {
  const key = list?.isAttributeDefined('value') ? node.getStampKey() : node.getAttribute('_place');
  return key === undefined ? null : String(key);
}
