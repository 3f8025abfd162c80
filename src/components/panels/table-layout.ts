import { make } from '../../platform/dom';
import { arrangeChildren, getTextValue, type Renderer, withUpkeep, type ZuxNode } from '../../runtime';
import { alignTo, readEnum, readInteger, readText } from './attributes';

export const tableLayout: Renderer<HTMLElement> = {
  create: withUpkeep(createTableLayout, {
    arrange: (holder, node) =>
      arrangeChildren(holder.firstElementChild!, node, (row) =>
        isAllowed(row, 'tableLayout', 'tr') ? row : null,
      ),
  }),
};

function createTableLayout(node: ZuxNode): HTMLElement {
  const halign = readEnum(node, 'halign', 'start', 'center', 'end');
  const table = make(
    'table',
    {
      border: readInteger(node, 'borderWidth', 0),
      cellpadding: readInteger(node, 'cellPadding', 0),
      cellspacing: readInteger(node, 'cellSpacing', 0),
      align: halign === 'start' ? null : alignTo(halign),
      title: readText(node, 'shortDesc'),
      summary: getTextValue(node.getAttribute('summary')),
      width: readText(node, 'width'),
    },
    ...renderOnly(node, 'tableLayout', 'tr'),
  );
  if (readEnum(node, 'layout', 'fixed', 'weighted') === 'fixed') {
    table.style.tableLayout = 'fixed';
  }
  return make('div', { class: 'zux-scrollable' }, table);
}

/** What each column gets of the width that the first row's cells leave, unless they take pixels. */
function shareOf(cells: HTMLTableCellElement[]): string {
  const taken = cells.reduce((sum, { width }) => sum + (width ? Number.parseFloat(width) : 0), 0);
  const columns = cells.reduce((sum, { width, colSpan }) => sum + (width ? 0 : colSpan), 0);
  const isShared = columns > 0 && cells.every(({ width }) => !width || width.endsWith('%'));
  return isShared ? `${(100 - taken) / columns}%` : 'auto';
}

export const rowLayout: Renderer<HTMLElement> = {
  create: (node) => make('tr', null, ...renderOnly(node, 'rowLayout', 'td, th')),
  postDisplay: followFirstRow,
};

/** The first row rules the columns, also when it or a cell of it alone has been drawn anew. */
function followFirstRow(part: HTMLElement): void {
  const table = part.closest('table');
  if (table?.rows[0] === part.closest('tr') && table?.style.tableLayout === 'fixed') {
    shareWidth(table);
  }
}

function shareWidth(table: HTMLTableElement): void {
  const cells = [...(table.rows[0]?.cells ?? [])];
  const share = shareOf(cells);
  table.style.setProperty('--zux-column', share);
  // Below a narrow cell, the share of the others would widen its column.
  const isEnough = cells.some(({ width }) => width) && cells.every(({ colSpan }) => colSpan === 1);
  table.style.setProperty('--zux-column-below', isEnough ? 'auto' : share);
}

export const cellFormat: Renderer<HTMLElement> = {
  create: withUpkeep(createCellFormat, { arrange: arrangeChildren }),
  postDisplay: followFirstRow,
};

function createCellFormat(node: ZuxNode): HTMLElement {
  const header = node.getAttribute('header');
  return make(
    header === true || header === 'true' ? 'th' : 'td',
    {
      colspan: Math.max(1, readInteger(node, 'columnSpan', 1)),
      rowspan: Math.max(1, readInteger(node, 'rowSpan', 1)),
      align: alignTo(readEnum(node, 'halign', 'start', 'center', 'end')),
      valign: readEnum(node, 'valign', 'middle', 'top', 'bottom'),
      title: readText(node, 'shortDesc'),
      width: readText(node, 'width'),
      height: readText(node, 'height'),
    },
    ...node.renderSubNodes(),
  );
}

function renderOnly(node: ZuxNode, tag: string, allowed: string): HTMLElement[] {
  return node.renderSubNodes().filter((child) => isAllowed(child, tag, allowed));
}

/** A table can't hold anything but rows, nor a row anything but cells. */
function isAllowed(child: HTMLElement, tag: string, allowed: string): boolean {
  const isFitting = child.matches(allowed);
  if (!isFitting) console.log(`Illegal child found in ${tag}: `, child);
  return isFitting;
}
