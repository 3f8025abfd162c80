import { make } from '../../platform/dom';
import { arrangeChildren, type Renderer, withUpkeep, type ZuxNode } from '../../runtime';
import { alignTo, readEnum } from './attributes';

export const panelGroupLayout: Renderer<HTMLElement> = {
  create: withUpkeep(createGroup, { arrange: arrangeGroup }),
};

function createGroup(node: ZuxNode): HTMLElement {
  const children = node.renderSubNodes();
  const halign = readEnum(node, 'halign', 'start', 'center', 'end');
  switch (node.getAttribute('layout')) {
    case 'horizontal':
      return createRow(node, children, halign);
    case 'wrap':
      return make('span', { class: 'zux-scrollable zux-wrap' }, ...children);
    default:
      return make(
        'div',
        { class: 'zux-scrollable', align: halign === 'start' ? null : alignTo(halign) },
        ...Array.from(children, createLine),
      );
  }
}

function arrangeGroup(group: HTMLElement, node: ZuxNode): void {
  const layout = node.getAttribute('layout');
  if (layout === 'horizontal') {
    arrangeChildren(group.querySelector('tr')!, node, (child) => createCell(node, child));
  } else {
    arrangeChildren(group, node, layout === 'wrap' ? undefined : createLine);
  }
}

const createLine = (child: HTMLElement) => make('div', null, child);

function createCell(node: ZuxNode, child: HTMLElement): HTMLElement {
  return make('td', { valign: readEnum(node, 'valign', '', 'top', 'middle', 'bottom') || null }, child);
}

function createRow(node: ZuxNode, children: HTMLElement[], halign: string): HTMLElement {
  const cells = Array.from(children, (child) => createCell(node, child));
  // Pushes the others to the end side in either text direction.
  if (halign === 'end') cells.unshift(make('td', { width: '100%' }));
  const table = make('table', { align: halign === 'center' ? halign : null }, make('tr', null, ...cells));
  return make('div', { class: 'zux-scrollable' }, table);
}
