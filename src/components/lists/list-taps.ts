import { getData } from '../../platform/dom';
import {
  acceptEvent,
  findComponent,
  findOnPage,
  findStampKey,
  isValueTrue,
  onTap,
  processZuxEvent,
  SelectionEvent,
  type ZuxNode,
} from '../../runtime';
import { runCommand } from '../common';
import { toggleDivider } from './dividers';
import { getRowKey, markSelected } from './list-item';
import type { ListViewRenderer } from './list-view';
import { setSelectedRowKey } from './view-state';

export const LIST = '[role=list]';
const ROW = '.zux-listItem';
const DIVIDER = '.zux-listView-divider:not(.zux-listView-nonCollapsibleDivider)';
/** What acts on a tap by itself. The runtime's own buttons and selects keep the tap from the row. */
const USED = 'a[href], summary, svg [role=button], :is(button, input, textarea, select):enabled';

/** Listens for taps on the rows and dividers of the list, and on its offer of more rows. */
export function installListTapHandler(list: HTMLElement): void {
  onTap(list, `${ROW}, ${DIVIDER}`, ({ target }, element) => {
    const node = findComponent(list);
    const tapped = getData(element, 'zuxNode');
    const row = (tapped && findOnPage(tapped)?.getElement()) ?? element;
    // A list inside a row serves its rows itself.
    if (!node || row.closest(LIST) !== list) {
      return;
    }
    if (element.matches(DIVIDER)) {
      if (acceptEvent()) {
        toggleDivider(element);
      }
      return;
    }
    if (element.matches('.zux-listItem-moreRows')) {
      (node.getTypeHandler() as ListViewRenderer)._handleMoreRowsAction(node);
    } else if (!list.classList.contains('zux-listView-editMode')) {
      // Who touches a field, a link or a bar that does something wants just that, not what the row leads to.
      const isUsed = (target as Element).closest(USED) !== null;
      if (!isValueTrue(node.getAttribute('editMode')) && !(tapped && runCommand(tapped, !isUsed))) {
        return;
      }
      selectRow(list, node, row);
    }
    if (acceptEvent()) {
      raiseSelection(node, row);
    }
  });
}

function selectRow(list: HTMLElement, node: ZuxNode, row: HTMLElement): void {
  for (const former of list.querySelectorAll('.zux-listItem-selected')) {
    if (former.closest(LIST) === list) {
      markSelected(former, false);
    }
  }
  markSelected(row, true);
  const item = getData(row, 'zuxNode') as ZuxNode;
  setSelectedRowKey(node.getId(), getRowKey(item, node), item);
}

/** The event names the row that was selected before. The offer of more rows has no key. */
function raiseSelection(list: ZuxNode, row: HTMLElement): void {
  const former = list.getAttribute('_oldValue');
  const item = getData(row, 'zuxNode');
  const place = (item && getRowKey(item, list)) ?? undefined;
  processZuxEvent(list, 'selection', undefined, undefined, () => {
    const key = item ? findStampKey(item) : null;
    return key === undefined ? undefined : new SelectionEvent(former, item ? [key ?? place] : []);
  });
  list.setAttributeResolvedValue('_oldValue', item?.getStampKey() ?? place);
}
