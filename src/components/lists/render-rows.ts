import { getInfoString } from '../../core/base';
import { make } from '../../platform/dom';
import {
  arrange,
  CORE_NAMESPACE,
  drawNew,
  drawNode,
  focusInto,
  getMaxRows,
  noteArrival,
  type RowStep,
  rowsOf,
  type StampKey,
  walkRows,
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

const DIVIDER = '.zux-listView-divider';
/** Not the room for a row that is being moved. */
const ROW = `:is(${DIVIDER}, .zux-listItem:not(.zux-listItem-moreRows, .zux-listItem-drop-spacer))`;
const OFFER = ':scope > .zux-listItem-moreRows';
const REST = `${OFFER}, :scope > .zux-listView-footer`;

/** Draws all rows into a new list. */
export function renderRows(node: ZuxNode, list: HTMLElement): void {
  list.append(...drawRows(node, [], drawNode));
  completeRows(node, list);
}

/** Draws only the rows that the list doesn't show yet, and puts all in their order. Answers with those that came. */
export function arrangeRows(node: ZuxNode, list: HTMLElement): HTMLElement[] {
  const find = (selector: string) => [...list.querySelectorAll<HTMLElement>(`:scope > ${selector}`)];
  const former = find(ROW);
  const start = getGrouping(node) ? 0 : countStanding(node, former);
  const rows = drawRows(node, find(DIVIDER), drawNew, start);
  const added = arrange(list, former.slice(start), rows, list.querySelector(REST));
  completeRows(node, list);
  return added;
}

/** Most often rows come at the end: those before them needn't be looked at. */
function countStanding(node: ZuxNode, former: HTMLElement[]): number {
  const keys = node.childNodes.getRowKeys();
  const stands = (key: string, place: number) => {
    const item = findListItem(node, key);
    return item?.isRendered() && item.element === former[place];
  };
  const end = keys.findIndex((key, place) => !stands(key, place));
  return end < 0 ? keys.length : end;
}

/** Whether the user has moved rows, as far as the page knows the model's order. */
export function isReordered(node: ZuxNode, list: HTMLElement): boolean {
  const shown = list.querySelectorAll(`:scope > ${ROW}`);
  const items = node.childNodes.getRowKeys().map((key) => findListItem(node, key));
  return items.filter((item) => item?.isRendered()).some((item, place) => item?.element !== shown[place]);
}

/** The same for who has asked for more rows: he goes on at the first of them. */
export function appendRows(node: ZuxNode, list: HTMLElement): void {
  const isAskedFor = list.querySelector(OFFER) === document.activeElement;
  const added = arrangeRows(node, list);
  noteArrival(added);
  if (isAskedFor) {
    // The first ones may belong to a closed divider.
    const row = added.find((each) => each.matches('.zux-listItem') && focusInto(each));
    // The update puts the page back to where it was.
    setTimeout(() => row?.scrollIntoView({ block: 'nearest' }));
  }
}

/** The list's rows from an index on, with their dividers: the former ones as far as they are the same. */
function drawRows(
  node: ZuxNode,
  dividers: HTMLElement[],
  draw: (item: ZuxNode) => HTMLElement | null,
  start = 0,
): HTMLElement[] {
  const grouping = getGrouping(node);
  const elements: HTMLElement[] = [];
  let divider: HTMLElement | undefined;
  let dividerText: string | null = null;
  const drawRow: RowStep = (key, row, index) => {
    if (index === 0 && !node.attr.has('_oldValue')) {
      // The first selection names the first row as the one before it.
      node.setAttributeResolvedValue('_oldValue', key);
    }
    const item = findListItem(node, key);
    // One that waits to hear whether it is there at all would stay empty.
    const element = item && item.getState() !== ZuxNodeStates.INITIAL ? draw(item) : null;
    if (!element) {
      return;
    }
    if (grouping) {
      // A row that is being fetched again stays where it is.
      const text = row
        ? getDividerText(grouping, row)
        : ((item?.getAttribute('_divider') ?? null) as string | null);
      item?.setAttributeResolvedValue('_divider', text);
      if (text !== dividerText) {
        const known = dividers.findIndex((former) => readDivider(former) === (text ?? ''));
        divider = known < 0 ? createDivider(grouping, text ?? '') : dividers.splice(known, 1)[0];
        elements.push(divider);
        dividerText = text;
      }
      hideRow(element, divider !== undefined && isClosed(divider));
    }
    elements.push(element);
  };
  walkRows(node, drawRow, start);
  return elements;
}

function completeRows(node: ZuxNode, list: HTMLElement): void {
  if (getGrouping(node)?.isCounted) {
    countRows(list);
  }
  offerMoreRows(list, hasMoreRows(node));
}

const hasMoreRows = (node: ZuxNode) => rowsOf(node).getTotalCount() > getMaxRows(node);

/** Rows that aren't shown may have come or gone. */
export function isOfferOutdated(node: ZuxNode): boolean {
  const list = node.getElement();
  return list !== null && (list.querySelector(OFFER) !== null) !== hasMoreRows(node);
}

/** Whether a row no longer belongs under the divider that it stands under. */
export function isRegrouped(node: ZuxNode): boolean {
  const grouping = getGrouping(node);
  return (
    grouping !== null &&
    walkRows(node, (key, row) => {
      const shown = findListItem(node, key)?.getAttribute('_divider');
      return shown !== undefined && row !== null && shown !== getDividerText(grouping, row);
    })
  );
}

/** The one child that is drawn for a row. */
function findListItem(node: ZuxNode, key: StampKey): ZuxNode | undefined {
  return node.getChildren(null, key).find(isListItem);
}

function isListItem({ tag }: ZuxNode): boolean {
  return tag.name === 'listItem' && tag.namespace === CORE_NAMESPACE;
}

function offerMoreRows(list: HTMLElement, hasMore: boolean): void {
  const item = list.querySelector(OFFER);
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
