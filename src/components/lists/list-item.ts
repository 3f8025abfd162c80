import { getInfoString } from '../../core/base';
import { make } from '../../platform/dom';
import {
  arrangeChildren,
  drawSubNodes,
  focusInto,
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

/** Made with the first one, when the texts are there. */
let handlePattern: HTMLElement | undefined;

/** Controls deep in these may come or go when the editing ends, after the row has been asked what leads on. */
const drawnInEditing = new WeakSet<HTMLElement>();

const HANDLE = ':scope > .zux-listItem-handle';
const ARROW = ':scope > .zux-listItem-caret';
/** A list may get its rows later. */
const CONTROLS =
  'a[href], input, textarea, select, [tabindex]:not(.zux-listItem-caret, .zux-listItem-handle), [role=list]';

/** One row of a list. The list itself listens for what the user does to it. */
export const listItem: Renderer<HTMLElement> = {
  create: withUpkeep(createListItem, {
    arrange(item, node) {
      arrangeChildren(item, node, undefined, item.querySelector(HANDLE));
      leadByArrow(item, node.getId());
    },
    /** When the list is no longer edited. */
    refresh(item, node) {
      if (drawnInEditing.has(item)) {
        node.rerenderNode();
      } else {
        item.querySelector(HANDLE)?.remove();
        assignRole(item);
      }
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
    drawnInEditing.add(item);
  }
  return item;
}

/** The row may have just been drawn with one, together with what is around the list. */
export function addHandle(item: HTMLElement, id: string): void {
  if (item.querySelector(HANDLE)) {
    return;
  }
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
  assignRole(item);
}

/** What is in a button doesn't exist for some screen readers: where the row holds controls, the arrow is what leads on. */
function leadByArrow(item: HTMLElement, id: string): void {
  const arrow = item.querySelector(ARROW);
  const hasControls = item.querySelector(CONTROLS) !== null;
  if (!arrow || arrow.hasAttribute('role') === hasControls) {
    return;
  }
  const isThere = document.activeElement === arrow;
  for (const [name, value] of Object.entries({ role: 'button', 'aria-labelledby': id, tabindex: '0' })) {
    if (hasControls) {
      arrow.setAttribute(name, value);
    } else {
      arrow.removeAttribute(name);
    }
  }
  assignRole(item);
  if (isThere) {
    focusInto(item);
  }
}

function assignRole(item: HTMLElement): void {
  if (item.querySelector(`${HANDLE}, ${ARROW}[role]`)) {
    item.setAttribute('role', 'listitem');
    item.removeAttribute('tabindex');
  } else {
    item.setAttribute('role', item.querySelector(ARROW) ? 'button listitem' : 'listitem');
    item.tabIndex = 0;
  }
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
