import { byId, make } from '../../platform/dom';
import {
  applyRowUpdates,
  createRows,
  enableSwipe,
  enableTapHold,
  getMaxRows,
  hasCollection,
  isEqual,
  isShownDifferently,
  isValueTrue,
  isWaitingForRows,
  type Renderer,
  renderAndStart,
  visitRows,
  type ZuxAttributeChange,
  type ZuxNode,
  ZuxNodeChangeResult,
  ZuxNodeStates,
} from '../../runtime';
import { addHandle, findList, markSelected } from './list-item';
import { installListTapHandler } from './list-taps';
import { _handleMoreRowsAction, initPaging } from './paging';
import { appendRows, arrangeRows, getRenderedCount, isRegrouped, renderRows } from './render-rows';
import { enableReorderDrag } from './reorder';
import { getSelectedRowKey, readClientState, writeClientState } from './view-state';

export interface ListViewRenderer extends Renderer<HTMLElement> {
  _handleMoreRowsAction(node: ZuxNode): void;
}

const { NONE, REFRESH, RERENDER } = ZuxNodeChangeResult;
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
    const end = getMaxRows(node);
    if (isWaitingForRows(node, end)) {
      return true;
    }
    node.createStampedChildren(null, FACETS);
    createRows(node, ROW, 0, end);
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

  create(node) {
    const list = make('div', { role: 'list', class: 'zux-scrollable' }, createFacet(node, 'header'));
    if (node.isAttributeDefined('value')) {
      list.classList.toggle('zux-listView-editMode', isValueTrue(node.getAttribute('editMode')));
      renderRows(node, list);
    } else {
      appendStaticRows(node, list);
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
  },

  findScroller: (list) => list,

  postDisplay(list, node) {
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
    const isOnlyChange = change.getSize() === 1;
    if (change.hasChanged('value') || node.isOutdated) {
      const isRestyled = node.getAttribute('_isRestyled') === true || changesMoreThanRows(change);
      const whenMerged = isOnlyChange && !isRestyled ? REFRESH : RERENDER;
      const whenDone = isOnlyChange && !isRegrouped(node, change) ? NONE : whenMerged;
      const result = applyRowUpdates(node, ROW, change, whenDone, getMaxRows(node), whenMerged);
      // What has changed while rows are fetched is drawn with them.
      node.setAttributeResolvedValue('_isRestyled', isRestyled && node.isOutdated);
      if (result !== RERENDER) {
        return result;
      }
    }
    if (change.hasChanged('maxRows')) {
      createRows(node, ROW, Number(node.getAttribute('_oldMaxRows') ?? 0), getMaxRows(node));
      return isOnlyChange && getMaxRows(node) >= getRenderedCount(node) ? REFRESH : RERENDER;
    }
    if (change.hasChanged('editMode') && isOnlyChange) {
      const isEdited = isValueTrue(node.getAttribute('editMode'));
      return isEdited === isValueTrue(change.getOldValue('editMode')) ? NONE : isEdited ? REFRESH : RERENDER;
    }
    return RERENDER;
  },

  getDescendentChangeAction(node, changes) {
    const different = changes.getAffectedNodes().filter((below) => isShownDifferently(below, changes));
    if (different.length === 0) {
      return NONE;
    }
    return different.every((below) => isInRowOf(node, below)) ? REFRESH : RERENDER;
  },

  refresh(node, change, changes) {
    const list = byId(node.getId());
    if (!list) {
      return;
    }
    if (change.hasChanged('editMode')) {
      startEditing(node, list);
    } else if (change.hasChanged('maxRows')) {
      storeState(list, node);
      renderAndStart(() => appendRows(node, list));
    }
    if (change.hasChanged('value') || changes) {
      renderAndStart(() => arrangeRows(node, list));
    }
  },

  preDestroy: ([list], node) => storeState(list, node),

  _handleMoreRowsAction,
};

function changesMoreThanRows(change: ZuxAttributeChange): boolean {
  return change.getChangedAttributeNames().some((name) => name !== 'value' && name !== 'maxRows');
}

function isInRowOf(list: ZuxNode, node: ZuxNode): boolean {
  const { parent, key } = node;
  return parent === list ? key !== null : parent !== null && isInRowOf(list, parent);
}

/** Dividers would be wrong as soon as a row is moved. */
function startEditing(node: ZuxNode, list: HTMLElement): void {
  if (!node.isAttributeDefined('value')) {
    return;
  }
  list.classList.add('zux-listView-editMode');
  for (const child of [...list.children] as HTMLElement[]) {
    if (child.matches('.zux-listView-divider')) {
      child.remove();
    } else if (child.matches('.zux-listItem:not(.zux-listItem-moreRows)')) {
      addHandle(child, child.id);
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
function appendStaticRows(node: ZuxNode, list: HTMLElement): void {
  const selected = getSelectedRowKey(node.getId());
  node.renderSubNodes().forEach((row, index) => {
    row.setAttribute('data-listViewRk', String(index));
    markSelected(row, String(index) === selected);
    list.append(row);
  });
}

function storeState({ scrollLeft, scrollTop }: HTMLElement, node: ZuxNode): void {
  const maxRows = node.isAttributeDefined('value') ? { maxRows: getMaxRows(node) } : null;
  writeClientState(node, { scrollLeft, scrollTop, ...maxRows });
}
