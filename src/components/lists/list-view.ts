import { findPart, getData, make } from '../../platform/dom';
import {
  arrangeChildren,
  enableSwipe,
  enableTapHold,
  getMaxRows,
  hasCollection,
  hasOwnRows,
  isEqual,
  isValueTrue,
  isWaitingForRows,
  listBound,
  noteRecords,
  type Renderer,
  readPresent,
  refreshInPlace,
  renderAndStart,
  requestUpdate,
  updateRows,
  visitRows,
  withUpkeep,
  type ZuxAttributeChange,
  type ZuxNode,
  ZuxNodeChangeResult,
  ZuxNodeStates,
} from '../../runtime';
import { getGrouping } from './dividers';
import { addHandle, findList, markSelected } from './list-item';
import { installListTapHandler, LIST } from './list-taps';
import { _handleMoreRowsAction, initPaging } from './paging';
import {
  appendRows,
  arrangeRows,
  isOfferOutdated,
  isRegrouped,
  isReordered,
  renderRows,
} from './render-rows';
import { enableReorderDrag } from './reorder';
import { isSelected, readClientState, writeClientState } from './view-state';

export interface ListViewRenderer extends Renderer<HTMLElement> {
  _handleMoreRowsAction(node: ZuxNode): void;
}

const { NONE, REFRESH, REPLACE, RERENDER } = ZuxNodeChangeResult;
const FACETS = ['header', 'footer'];
/** The plain children are what is repeated. */
const ROW = [null];

/** A list whose rows come from a collection, page by page, or stand in the page file. */
export const listView: ListViewRenderer = {
  createChildrenNodes(node) {
    if (!node.isAttributeDefined('value')) {
      return false;
    }
    if (!hasCollection(node)) {
      return true;
    }
    initPaging(node);
    if (node.isAttributeDefined('editMode')) {
      noteRecords(node);
    }
    const end = getMaxRows(node);
    if (isWaitingForRows(node, end)) {
      return true;
    }
    node.createStampedChildren(null, FACETS);
    updateRows(node, ROW, null, end);
    node.setState(ZuxNodeStates.ABLE_TO_RENDER);
    return true;
  },

  visitChildren(node, context, callback) {
    if (!node.isAttributeDefined('value')) {
      return node.visitStampedChildren(null, null, null, context, callback);
    }
    return (
      node.visitStampedChildren(null, FACETS, null, context, callback) ||
      visitRows(node, ROW, context, callback)
    );
  },

  create: withUpkeep(createList, {
    findScroller: (list) => list,
    arrange: arrangeList,
    refresh: refreshList,
  }),

  postDisplay(element, node) {
    const list = findPart(element, LIST) ?? element;
    const { scrollLeft, scrollTop } = readClientState(node);
    // A new list stands at 0, and setting it would cost a layout.
    if (scrollLeft || scrollTop) {
      list.scrollTo(scrollLeft ?? 0, scrollTop ?? 0);
    }
  },

  updateChildren(node, change) {
    const collapsed = 'collapsedDividers';
    if (
      change.hasChanged(collapsed) &&
      !isEqual(change.getOldValue(collapsed), node.getAttribute(collapsed))
    ) {
      // The model closes and opens them all now.
      writeClientState(node, { closed: undefined });
    }
    if (
      change.hasChanged('value') &&
      (hasOwnRows(node, listView) ||
        (change.getOldValue('value') === null) !== (node.getAttribute('value') === null))
    ) {
      // Without a collection it has no header either.
      return REPLACE;
    }
    if (change.hasChanged('value') || change.hasChanged('maxRows')) {
      const rowChange = change.hasChanged('value') ? change.getCollectionChange('value') : undefined;
      const isArranged = updateRows(node, ROW, rowChange, getMaxRows(node));
      const isOther = change
        .getChangedAttributeNames()
        .some((name) => name !== 'value' && name !== 'maxRows');
      return isOther ? RERENDER : isArranged || isRegrouped(node) || isOfferOutdated(node) ? REFRESH : NONE;
    }
    if (change.hasChanged('editMode') && change.getSize() === 1) {
      const isEdited = isValueTrue(node.getAttribute('editMode'));
      const wasEdited = isValueTrue(change.getOldValue('editMode'));
      return isEdited === wasEdited || !node.isAttributeDefined('value') ? NONE : REFRESH;
    }
    return change.hasChanged('_order') ? REFRESH : RERENDER;
  },

  refresh: refreshInPlace,

  preDestroy: ([element], node) => storeState(findPart(element, LIST) ?? element, node),

  _handleMoreRowsAction,
};

function createList(node: ZuxNode): HTMLElement {
  const list = make('div', { role: 'list', class: 'zux-scrollable' }, createFacet(node, 'header'));
  if (node.isAttributeDefined('value')) {
    list.classList.toggle('zux-listView-editMode', isValueTrue(node.getAttribute('editMode')));
    renderRows(node, list);
  } else {
    list.append(...node.renderSubNodes());
    numberStaticRows(node, list);
  }
  const footer = createFacet(node, 'footer');
  if (footer) {
    list.append(footer);
  }
  installListTapHandler(list);
  enableReorderDrag(list);
  if (!findList(node)) {
    // These serve the rows of lists inside the rows too.
    enableSwipe(list, '.zux-listItem');
    enableTapHold(list, '.zux-listItem');
  }
  return list;
}

function arrangeList(list: HTMLElement, node: ZuxNode): void {
  if (node.isAttributeDefined('value')) {
    renderAndStart(() => arrangeRows(node, list));
  } else {
    arrangeChildren(list, node, undefined, list.querySelector(':scope > .zux-listView-footer'));
    numberStaticRows(node, list);
  }
}

function refreshList(list: HTMLElement, node: ZuxNode, change: ZuxAttributeChange): void {
  if (change.hasChanged('editMode')) {
    refreshRows(list, isValueTrue(node.getAttribute('editMode')), change);
  }
  if (change.hasChanged('maxRows')) {
    storeState(list, node);
    renderAndStart(() => appendRows(node, list));
  } else if (!change.hasChanged('editMode') || getGrouping(node)) {
    renderAndStart(() => arrangeRows(node, list));
  } else if (isReordered(node, list)) {
    // The model may have taken that, and have yet to tell.
    readPresent(listBound(node, ['value'])).done(
      ([rows]) => rows !== undefined && requestUpdate(node, '_order'),
    );
  }
}

function refreshRows(list: HTMLElement, isEdited: boolean, change: ZuxAttributeChange): void {
  list.classList.toggle('zux-listView-editMode', isEdited);
  for (const child of [...list.children] as HTMLElement[]) {
    if (child.matches('.zux-listView-divider')) {
      // It would be wrong as soon as a row is moved.
      child.remove();
    } else if (child.matches('.zux-listItem.zux-node')) {
      if (isEdited) {
        addHandle(child, child.id);
      } else {
        refreshInPlace(getData(child, 'zuxNode') as ZuxNode, change);
      }
    }
  }
}

function createFacet(node: ZuxNode, name: string): HTMLElement | null {
  const content = node.renderSubNodes(name);
  return content.length === 0
    ? null
    : make(
        'div',
        { class: `zux-listView-${name}` },
        make('div', { class: `zux-listView-facet-${name}` }, ...content),
      );
}

/** Rows that stand in the page file are told apart by their place. */
function numberStaticRows(node: ZuxNode, list: HTMLElement): void {
  list.querySelectorAll(':scope > .zux-node').forEach((row, index) => {
    const item = getData(row, 'zuxNode') as ZuxNode;
    item.setAttributeResolvedValue('_place', index);
    row.setAttribute('data-listViewRk', String(index));
    markSelected(row, isSelected(item, node.getId(), String(index)));
  });
}

function storeState({ scrollLeft, scrollTop }: HTMLElement, node: ZuxNode): void {
  const maxRows = node.isAttributeDefined('value') ? { maxRows: getMaxRows(node) } : null;
  writeClientState(node, { scrollLeft, scrollTop, ...maxRows });
}
