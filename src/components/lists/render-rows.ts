import { getInfoString } from '../../core/base';
import { make } from '../../platform/dom';
import {
  arrange,
  CORE_NAMESPACE,
  drawNode,
  focusInto,
  getMaxRows,
  holdOff,
  isPointing,
  type RowStep,
  rowsOf,
  type StampKey,
  walkRows,
  walkRowsWithKeys,
  type ZuxAttributeChange,
  type ZuxNode,
  ZuxNodeStates,
} from '../../runtime';
import {
  countRows,
  createDivider,
  getDividerText,
  getGrouping,
  hideRow,
  isClosed,
  readDivider,
} from './dividers';

/** Not the room for a row that is being moved. */
const SHOWN =
  ':scope > :is(.zux-listView-divider, .zux-listItem:not(.zux-listItem-moreRows, .zux-listItem-drop-spacer))';
const REST = ':scope > .zux-listItem-moreRows, :scope > .zux-listView-footer';

/** Draws all rows that are to be shown into a new list. */
export function renderRows(node: ZuxNode, list: HTMLElement): void {
  startAnew(node);
  for (const element of drawRows(node, [], drawNode)) {
    list.appendChild(element);
  }
  completeRows(node, list);
}

/** Draws only the rows that the list doesn't show yet, and puts all in their order. */
export function arrangeRows(node: ZuxNode, list: HTMLElement): void {
  const former = [...list.querySelectorAll<HTMLElement>(SHOWN)];
  const dividers = former.filter((element) => element.matches('.zux-listView-divider'));
  const next = list.querySelector(REST);
  startAnew(node);
  const drawNew = (item: ZuxNode) =>
    item.isRendered() && item.element?.isConnected ? item.element : drawNode(item);
  arrange(list, former, drawRows(node, dividers, drawNew), next);
  completeRows(node, list);
}

function startAnew(node: ZuxNode): void {
  node.setAttributeResolvedValue('_lastIndexRendered', -1);
  node.setAttributeResolvedValue('_lastDivider', null);
}

/** Draws the rows that the list doesn't show yet, behind the others, and puts them in at once. */
export function appendRows(node: ZuxNode, list: HTMLElement): void {
  const last = [...list.querySelectorAll<HTMLElement>(':scope > .zux-listView-divider')].pop();
  const added = drawRows(node, [], drawNode, last);
  const rest = list.querySelector(REST);
  const isAskedFor = rest !== null && rest === document.activeElement;
  const rows = document.createDocumentFragment();
  rows.append(...added);
  list.insertBefore(rows, rest);
  // The first ones may belong to a closed divider.
  const goOn = () => added.find((row) => isAskedFor && row.matches('.zux-listItem') && focusInto(row));
  if (isPointing()) {
    holdOff(added, goOn);
  } else {
    const row = goOn();
    // The update puts the page back to where it was.
    setTimeout(() => row?.scrollIntoView({ block: 'nearest' }));
  }
  completeRows(node, list);
}

/**
 * The rows that are to be shown next, with their dividers: the former ones as far as they are the same. The first rows
 * may still belong under a divider that is there.
 */
function drawRows(
  node: ZuxNode,
  dividers: HTMLElement[],
  draw: (item: ZuxNode) => HTMLElement | null,
  divider?: HTMLElement,
): HTMLElement[] {
  const grouping = getGrouping(node);
  const elements: HTMLElement[] = [];
  const drawRow: RowStep = (key, row, index) => {
    const element = renderRow(node, key, index, draw);
    if (!element) {
      return;
    }
    if (grouping) {
      const text = getDividerText(grouping, row);
      findListItem(node, key)?.setAttributeResolvedValue('_divider', text);
      if (text !== node.getAttribute('_lastDivider')) {
        const known = dividers.findIndex((former) => readDivider(former) === (text ?? ''));
        divider = known < 0 ? createDivider(grouping, text ?? '') : dividers.splice(known, 1)[0];
        elements.push(divider);
        node.setAttributeResolvedValue('_lastDivider', text);
      }
      hideRow(element, divider !== undefined && isClosed(divider));
    }
    elements.push(element);
  };
  walkRows(node, drawRow, getRenderedCount(node), getMaxRows(node));
  return elements;
}

function completeRows(node: ZuxNode, list: HTMLElement): void {
  if (getGrouping(node)?.isCounted) {
    countRows(list);
  }
  offerMoreRows(list, rowsOf(node).getTotalCount() > getRenderedCount(node));
}

function renderRow(
  node: ZuxNode,
  key: StampKey,
  index: number,
  draw: (item: ZuxNode) => HTMLElement | null,
): HTMLElement | null {
  node.setAttributeResolvedValue('_lastIndexRendered', index);
  const item = findListItem(node, key);
  // One that waits to hear whether it is there at all would stay empty.
  const element = item && item.getState() !== ZuxNodeStates.INITIAL ? draw(item) : null;
  if (index === 0 && node.getChildren(null, node.getAttribute('_oldValue') as StampKey).length === 0) {
    // The first selection names the first row as the one before it.
    node.setAttributeResolvedValue('_oldValue', key);
  }
  return element;
}

/** Whether a row that has changed no longer belongs under the divider that it stands under. */
export function isRegrouped(node: ZuxNode, change: ZuxAttributeChange): boolean {
  const grouping = getGrouping(node);
  const keys = change.getCollectionChange('value')?.getUpdatedKeys() ?? [];
  return (
    grouping !== null &&
    walkRowsWithKeys(node, keys, (key, row) => {
      const shown = findListItem(node, key)?.getAttribute('_divider');
      return shown !== undefined && shown !== getDividerText(grouping, row);
    })
  );
}

/** How many rows of the collection the list has come to. */
export function getRenderedCount(node: ZuxNode): number {
  return Number(node.getAttribute('_lastIndexRendered') ?? -1) + 1;
}

/** The one child that is drawn for a row. */
function findListItem(node: ZuxNode, key: StampKey): ZuxNode | undefined {
  return node.getChildren(null, key).find(isListItem);
}

function isListItem({ tag }: ZuxNode): boolean {
  return tag.name === 'listItem' && tag.namespace === CORE_NAMESPACE;
}

function offerMoreRows(list: HTMLElement, hasMore: boolean): void {
  const item = list.querySelector(':scope > .zux-listItem-moreRows');
  if (item && !hasMore) {
    item.remove();
  } else if (hasMore && !item) {
    const text = getInfoString('ZUXInfoBundle', 'zux_listView_MSG_LOAD_MORE_ROWS');
    const offer = make(
      'div',
      { role: 'button', tabindex: 0, class: 'zux-listItem zux-listItem-moreRows' },
      make('span', { class: 'zux-outputText' }, text),
    );
    list.insertBefore(offer, list.querySelector(':scope > .zux-listView-footer'));
  }
}
